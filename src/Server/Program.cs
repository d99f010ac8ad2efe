using System.Data.Common;
using System.Runtime.InteropServices;
using Server.Storage;

namespace Server;

internal static class Program
{
    private static async Task<int> Main(string[] args)
    {
        if (args is ["--help" or "-h"])
        {
            Console.WriteLine(ServerOptions.Usage);
            return 0;
        }
        if (ServerOptions.Parse(args) is not { } options)
        {
            Console.Error.WriteLine(ServerOptions.Usage);
            return 2;
        }
        try
        {
            await (options.RoomToRemove is { } room ? RemoveRoom(options.DataFolder, room) : Serve(options));
            return 0;
        }
        catch (ServerException failure)
        {
            Console.Error.WriteLine(failure.Message);
        }
        catch (Exception failure) when (failure is DbException or IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"The database in {options.DataFolder} can't be used: {failure.Message}");
        }
        return 1;
    }

    private static async Task Serve(ServerOptions options)
    {
        var stop = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        var ended = new TaskCompletionSource();
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
        using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, Stop);
        try
        {
            await using GameServer server = await GameServer.StartAsync(options with { Logging = LogToConsole });
            string reach = IPAddress.IsLoopback(options.Listen ?? IPAddress.Loopback)
                ? "Only this machine reaches it: to let others in, start it with --listen 0.0.0.0. "
                : "";
            Console.WriteLine($"The Tessaly server is running on port {server.Port}, web port {server.WebPort}. {reach}"
                + $"Players start the game with --server {server.Host}. Other ports than 7443 and 7080 also go into their settings.txt.");
            await Task.WhenAny(stop.Task, server.Storing);
        }
        finally
        {
            ended.SetResult();
        }

        // Windows ends the program as soon as this returns.
        void Stop(PosixSignalContext signal)
        {
            signal.Cancel = true;
            stop.TrySetResult();
            ended.Task.Wait();
        }
    }

    private static async Task RemoveRoom(string dataFolder, string name)
    {
        if (!Directory.Exists(dataFolder))
            throw new ServerException($"There is no folder {dataFolder}.");
        using var folder = DataFolder.Open(dataFolder);
        await using var database = new Database(folder.DatabasePath);
        int id = await new RoomStore(database).Remove(name) ?? throw new ServerException($"There is no room named \"{name}\".");
        File.Delete(folder.PackagePath(id));
        Console.WriteLine($"The room \"{name}\" is removed.");
    }

    private static void LogToConsole(ILoggingBuilder logging) => logging
        .AddConsole(console => console.LogToStandardErrorThreshold = LogLevel.Trace)
        .AddSimpleConsole(format => (format.SingleLine, format.TimestampFormat) = (true, "yyyy-MM-dd HH:mm:ss "));
}
