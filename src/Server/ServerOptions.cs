using static System.Environment;

namespace Server;

/// <summary>Where a server listens and keeps its data.</summary>
public sealed record ServerOptions
{
    public const string Usage = """
        Options: [--data FOLDER] [--port N] [--web-port N] [--listen ADDRESS]
             or: [--data FOLDER] --remove-room NAME
        """;

    public string DataFolder { get; init; } =
        Path.Combine(GetFolderPath(SpecialFolder.LocalApplicationData, SpecialFolderOption.DoNotVerify), "tessaly-server");

    /// <summary>The game's port; 0 takes a free one.</summary>
    public int Port { get; init; } = 7443;

    /// <summary>The port for worlds and the price list; 0 takes a free one.</summary>
    public int WebPort { get; init; } = 7080;

    /// <summary>Null for this machine alone, over IPv4 and IPv6.</summary>
    public IPAddress? Listen { get; init; }

    /// <summary>Whether the server's own machine is held to the limits for an address, too. Tests meet them that way.</summary>
    public bool LimitsLoopback { get; init; }

    /// <summary>Adds where the log goes; without it nothing is written.</summary>
    public Action<ILoggingBuilder>? Logging { get; init; }

    internal string? RoomToRemove { get; init; }

    internal bool IsLimited(IPAddress address) => LimitsLoopback || !IPAddress.IsLoopback(address);

    /// <summary>Returns null if the command line makes no sense.</summary>
    internal static ServerOptions? Parse(string[] args)
    {
        ServerOptions? options = new();
        foreach (string[] pair in args.Chunk(2))
        {
            options = options is null ? null : pair switch
            {
                ["--data", { Length: > 0 } folder] => options with { DataFolder = folder },
                ["--port", var text] when ushort.TryParse(text, out ushort port) => options with { Port = port },
                ["--web-port", var text] when ushort.TryParse(text, out ushort port) => options with { WebPort = port },
                ["--listen", "localhost"] => options with { Listen = null },
                ["--listen", var text] when IPAddress.TryParse(text, out IPAddress? address) => options with { Listen = address },
                ["--loopback", "limited"] => options with { LimitsLoopback = true },
                ["--remove-room", var name] => options with { RoomToRemove = name },
                _ => null,
            };
        }
        return options;
    }
}
