/*
 * Runs a GameServer inside the test process for each test, with a temporary folder, ports chosen
 * by the system and a logger that keeps its lines in memory. xUnit calls InitializeAsync before
 * the test and DisposeAsync after it, so Port and WebPort can't be read in a constructor. LogIn
 * builds on Connect, and Host and Guest build on LogIn; Connect records its peers for the
 * clean-up.
 */
using System.Collections.Concurrent;
using Microsoft.Extensions.Logging;

namespace Server.Tests;

/// <summary>Gives each test a server of its own, and fails it if that logs an error.</summary>
/// <param name="limitsLoopback">Whether the limits for an address hold for this machine, too.</param>
public abstract class ServerTest(bool limitsLoopback = false) : IAsyncLifetime
{
    protected const string NoOtherMachine = "127.0.0.1 is the only loopback address here.";

    protected static readonly IPAddress OtherMachine = IPAddress.Parse("127.0.0.2");

    private readonly List<Peer> _peers = [];
    private readonly LogLines _log = new();
    private GameServer? _server;

    protected string Folder { get; } = Directory.CreateTempSubdirectory("tessaly-server-").FullName;

    protected int Port => _server!.Port;

    protected int WebPort => _server!.WebPort;

    protected string Log => string.Join('\n', _log.Lines);

    public async Task InitializeAsync() =>
        _server = await GameServer.StartAsync(
            new ServerOptions { DataFolder = Folder, Port = 0, WebPort = 0, LimitsLoopback = limitsLoopback, Logging = to => to.AddProvider(_log) });

    public async Task DisposeAsync()
    {
        // The server stops first, so that it has let go of the folder before that is deleted, and
        // has logged its last lines. The check of the log comes last, because a failure there
        // would skip any clean-up after it.
        await _server!.DisposeAsync();
        _peers.ForEach(peer => peer.Dispose());
        Directory.Delete(Folder, recursive: true);
        Assert.DoesNotContain(_log.Lines, line => line.StartsWith("Error") || line.StartsWith("Critical"));
    }

    protected static IEnumerable<BlockInfo> BlocksIn(IEnumerable<ClientGameEvent> messages) => messages.SelectMany(message => message switch
    {
        SetBlockTypeEvent one => [one.BlockInfo],
        ModifiedBlocksEvent page => page.Blocks.Blocks,
        _ => [],
    });

    /// <summary>
    /// Asks again every 50 ms. Once Peer.Patience has passed, the delay throws and fails the test;
    /// a call of isSo that is under way isn't interrupted.
    /// </summary>
    protected static async Task Eventually(Func<Task<bool>> isSo)
    {
        using var patience = new CancellationTokenSource(Peer.Patience);
        while (!await isSo())
            await Task.Delay(50, patience.Token);
    }

    protected Peer Connect(IPAddress? from = null)
    {
        _peers.Add(new Peer(Port, from));
        return _peers[^1];
    }

    protected async Task<Peer> LogIn(string name, IPAddress? from = null)
    {
        Peer peer = Connect(from);
        Assert.Equal(0, (await peer.LogIn(name)).Error);
        return peer;
    }

    /// <summary>A player who has created a room and stands in it.</summary>
    protected async Task<Peer> Host(string name, string room, string password = "", bool isReadOnly = false)
    {
        Peer host = await LogIn(name);
        await host.Host(WebPort, room, password, isReadOnly);
        return host;
    }

    /// <summary>
    /// A player who has joined an existing room without a password, and has already read what it
    /// tells a newcomer.
    /// </summary>
    protected async Task<Peer> Guest(string name, string room)
    {
        Peer guest = await LogIn(name);
        Assert.Equal(0, (await guest.Join(room)).Error);
        await guest.Arrive();
        return guest;
    }

    protected Task<HttpResponseMessage> Get(string path) => Packages.Web.GetAsync($"http://127.0.0.1:{WebPort}{path}");

    protected void WriteFile(string name, string text) => File.WriteAllText(Path.Combine(Folder, name), text);

    private sealed class LogLines : ILoggerProvider, ILogger
    {
        /// <summary>
        /// A concurrent queue, as the server may log from several threads at once.
        /// </summary>
        public ConcurrentQueue<string> Lines { get; } = new();

        public ILogger CreateLogger(string categoryName) => this;

        public IDisposable? BeginScope<TState>(TState state) where TState : notnull => null;

        public bool IsEnabled(LogLevel logLevel) => true;

        /// <summary>
        /// The level has to come first, since DisposeAsync finds errors by how an entry starts.
        /// </summary>
        public void Log<TState>(
            LogLevel logLevel, EventId eventId, TState state, Exception? exception, Func<TState, Exception?, string> formatter) =>
            Lines.Enqueue($"{logLevel}: {formatter(state, exception)} {exception}");

        /// <summary>
        /// The lines are kept, as DisposeAsync reads them after the server's end.
        /// </summary>
        public void Dispose()
        {
        }
    }
}
