using System.Net.Sockets;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Hosting;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;
using Server.Access;
using Server.Connections;
using Server.Rooms;
using Server.Storage;
using Server.Web;

namespace Server;

/// <summary>A running server. Disposing it closes all connections and stores what is left to store.</summary>
public sealed class GameServer : IAsyncDisposable
{
    private readonly List<Socket> _sockets = [];
    private readonly DataFolder _folder;
    private Database? _database;
    private WebApplication? _host;

    private GameServer(ServerOptions options) => (_folder, Host) = (DataFolder.Open(options.DataFolder), Ports.NameForPlayers(options.Listen));

    /// <summary>The name or address under which players find the server.</summary>
    public string Host { get; }

    public int Port { get; private set; }

    public int WebPort { get; private set; }

    /// <summary>Ends when nothing can be stored any more, as on a full disk. Playing on would then lose all that is built.</summary>
    public Task Storing => _database!.Completion;

    /// <exception cref="ServerException">A port or the folder can't be used.</exception>
    public static async Task<GameServer> StartAsync(ServerOptions options)
    {
        var server = new GameServer(options);
        try
        {
            await server.Start(options).ConfigureAwait(false);
            return server;
        }
        catch
        {
            await server.DisposeAsync().ConfigureAwait(false);
            throw;
        }
    }

    public async ValueTask DisposeAsync()
    {
        using DataFolder folder = _folder;
        if (Interlocked.Exchange(ref _host, null) is { } host)
        {
            await host.StopAsync().ConfigureAwait(false);
            await host.DisposeAsync().ConfigureAwait(false);
        }
        _sockets.ForEach(socket => socket.Dispose());
        if (_database is not null)
            await _database.DisposeAsync().ConfigureAwait(false);
    }

    private async Task Start(ServerOptions options)
    {
        Port = Open(options.Listen, options.Port);
        WebPort = Open(options.Listen, options.WebPort);
        _database = new Database(_folder.DatabasePath);

        WebApplicationBuilder builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions { ContentRootPath = AppContext.BaseDirectory });
        builder.Logging.AddFilter("Microsoft", LogLevel.Warning);
        options.Logging?.Invoke(builder.Logging);
        AddServices(builder.Services, options, _database);
        AddKestrel(builder.WebHost, new AddressCap(Limits.ConnectionsPerAddress, options), new AddressCap(Limits.ConnectionsPerAddress, options));
        _host = builder.Build();

        _host.Services.GetRequiredService<WebEndpoints>().Map(_host);
        await _host.Services.GetRequiredService<Lobby>().Load().ConfigureAwait(false);
        await _host.StartAsync().ConfigureAwait(false);
    }

    private int Open(IPAddress? address, int port)
    {
        _sockets.AddRange(Ports.Open(address, port));
        return Ports.PortOf(_sockets[^1]);
    }

    private void AddServices(IServiceCollection services, ServerOptions options, Database database) => services
        .AddRoutingCore()
        .Configure<HostOptions>(host => host.ShutdownTimeout = TimeSpan.FromSeconds(3))
        .AddSingleton<IHostLifetime, OwnedLifetime>()
        .AddSingleton(options)
        .AddSingleton(_folder)
        .AddSingleton(database)
        .AddSingleton<RoomStore>()
        .AddSingleton<PlayerStore>()
        .AddSingleton<Words>()
        .AddSingleton<Bans>()
        .AddSingleton<Doorman>()
        .AddSingleton<HourlyCaps>()
        .AddSingleton<Lobby>()
        .AddSingleton<WebEndpoints>()
        .AddSingleton<GameConnections>()
        .AddHostedService<Housekeeping>();

    private void AddKestrel(IWebHostBuilder web, AddressCap players, AddressCap transfers) => web
        .UseKestrelCore()
        .UseSockets(transport =>
        {
            transport.CreateBoundListenSocket = endPoint => _sockets.Single(socket => endPoint.Equals(socket.LocalEndPoint));
            // A reset throws away what is unread in a connection's pipe, and a client resets right after its last request.
            // With next to no buffer the socket is read again only when all before has been handled.
            transport.MaxReadBufferSize = 2;
        })
        .ConfigureKestrel(kestrel =>
        {
            kestrel.AddServerHeader = false;
            kestrel.Limits.MaxConcurrentConnections = Limits.Connections;
            kestrel.Limits.MaxRequestBodySize = Limits.PackageBytes + Limits.FrameBytes;
            foreach (Socket socket in _sockets)
            {
                if (Ports.PortOf(socket) == Port)
                    kestrel.Listen(socket.LocalEndPoint!, game => Limit(game, players).UseConnectionHandler<GameConnections>());
                else
                    kestrel.Listen(socket.LocalEndPoint!, web => Limit(web, transfers));
            }
        });

    /// <summary>Closes what an address opens beyond its share, before anything is read.</summary>
    private static IConnectionBuilder Limit(IConnectionBuilder port, AddressCap cap) => port.Use(next => async connection =>
    {
        IPAddress address = Addresses.Normalize(((IPEndPoint)connection.RemoteEndPoint!).Address);
        if (!cap.TryTake(address))
            return;
        try
        {
            await next(connection);
        }
        finally
        {
            cap.Release(address);
        }
    });

    /// <summary>Leaves the process's signals to whoever started the server.</summary>
    private sealed class OwnedLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellation) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellation) => Task.CompletedTask;
    }
}
