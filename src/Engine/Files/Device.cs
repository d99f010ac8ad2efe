namespace Engine;

/// <summary>What the game may know of the machine that it runs on.</summary>
public static class Device
{
    private const string IdFile = "device.txt";

    /// <summary>In MB.</summary>
    public static int MemorySize { get; internal set; } = (int)Math.Min(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20, int.MaxValue);

    /// <summary>A random text, made up on first use: it stays the same for this data folder and tells nothing about the machine.</summary>
    public static string Id
    {
        get
        {
            string path = Path.Combine(Application.DataFolder, IdFile);
            if (File.Exists(path) && File.ReadAllText(path) is { Length: > 0 } id)
                return id;
            id = Guid.NewGuid().ToString("N");
            SafeFile.WriteAllText(path, id);
            return id;
        }
    }
}
