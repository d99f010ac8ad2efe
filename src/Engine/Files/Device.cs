namespace Engine;

/// <summary>What the game may know of the machine that it runs on.</summary>
public static class Device
{
    private const string IdFile = "device.txt";

    /// <summary>In MB.</summary>
    public static int MemorySize { get; internal set; } = (int)Math.Min(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20, int.MaxValue);

    /// <summary>The languages that the player has chosen in the system, such as "en" or "pt_BR", the favourite first.</summary>
    public static IReadOnlyList<string> Languages { get; internal set; } = [];

    /// <summary>The language that the system is set to.</summary>
    public static string LanguageCode => Languages.FirstOrDefault("en");

    /// <summary>A random text, made up on first use: it stays the same for this data folder and tells nothing about the machine.</summary>
    public static string Id => MadeUpValues.Get(IdFile,
        read: static () => File.Exists(IdPath) ? Disk.Read(() => File.ReadAllText(IdPath)).Trim() : null,
        make: static () => Guid.NewGuid().ToString("N"),
        write: static id => SafeFile.WriteAllText(IdPath, id));

    private static string IdPath => Path.Combine(Application.DataFolder, IdFile);
}
