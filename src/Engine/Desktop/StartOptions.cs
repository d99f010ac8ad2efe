namespace Engine.Desktop;

/// <summary>What the command line asks for.</summary>
/// <param name="DataFolder">Where the player's games and settings lie (--data FOLDER).</param>
/// <param name="Shot">Save a picture of the window here after some frames, then leave (--shot FILE.png).</param>
/// <param name="Frames">After how many frames (--frames N).</param>
/// <param name="Rest">All that is no option.</param>
public sealed record StartOptions(string DataFolder, string? Shot, int Frames, IReadOnlyList<string> Rest)
{
    private const int UsualFrames = 60;

    /// <summary>The game server's host for this run (--server HOST), or null for that of the settings.</summary>
    public string? Server { get; init; }

    /// <summary>Reads the arguments. Anything wrong with them ends in an <see cref="ArgumentException"/> to show to the player.</summary>
    public static StartOptions Parse(string gameName, string[] arguments)
    {
        string? data = null;
        string? shot = null;
        string? server = null;
        int frames = UsualFrames;
        var rest = new List<string>();
        for (int i = 0; i < arguments.Length; i++)
        {
            switch (arguments[i])
            {
                case "--data":
                    data = GetValue(arguments, ref i);
                    break;
                case "--server":
                    server = GetValue(arguments, ref i);
                    if (Uri.CheckHostName(server) == UriHostNameType.Unknown)
                        throw new ArgumentException("--server needs the name or the address of a host. Its ports are set in settings.txt.");
                    break;
                case "--shot":
                    shot = GetValue(arguments, ref i);
                    break;
                case "--frames":
                    if (!int.TryParse(GetValue(arguments, ref i), out frames) || frames < 1)
                        throw new ArgumentException("--frames needs a number of frames.");
                    break;
                case ['-', '-', ..] unknown:
                    throw new ArgumentException($"There is no option {unknown}. Known are --data FOLDER, --server HOST, --shot FILE.png and --frames N.");
                default:
                    rest.Add(arguments[i]);
                    break;
            }
        }
        return new StartOptions(Path.GetFullPath(data ?? GetUsualFolder(gameName)), shot, frames, rest) { Server = server };
    }

    private static string GetValue(string[] arguments, ref int index) =>
        ++index < arguments.Length ? arguments[index] : throw new ArgumentException($"{arguments[index - 1]} needs a value.");

    private static string GetUsualFolder(string gameName)
    {
        string folder = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
        return Path.Combine(folder, OperatingSystem.IsLinux() ? gameName.ToLowerInvariant() : gameName);
    }
}
