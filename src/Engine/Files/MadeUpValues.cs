namespace Engine;

/// <summary>Values that are made up on first use and must stay the same from then on, even while the disk refuses them.</summary>
public static class MadeUpValues
{
    private static readonly Lock Gate = new();
    private static readonly Dictionary<string, string> Unsaved = [];

    /// <summary>
    /// Returns the stored value, or makes one and stores it. One that can't be written holds for this run, and is written when
    /// it is asked for again.
    /// </summary>
    public static string Get(string name, Func<string?> read, Func<string> make, Action<string> write)
    {
        lock (Gate)
        {
            if (read() is { Length: > 0 } stored)
                return stored;
            if (!Unsaved.Remove(name, out string? made))
                made = make();
            try
            {
                write(made);
            }
            catch (Exception error) when (Disk.IsFailure(error))
            {
                Unsaved[name] = made;
            }
            return made;
        }
    }
}
