/*
 * Runs the server executable from the tests' output folder as a child process. Start waits for its
 * first line of output, which names the ports in use, and only then hands the server over.
 * Meanwhile the log is collected from standard error.
 */
using System.Diagnostics;
using System.Text.RegularExpressions;

namespace Server.Tests;

/// <summary>The server as an operator runs it. Disposing it kills it.</summary>
public sealed class ServerProcess : IDisposable
{
    public ServerProcess(params string[] arguments)
    {
        Process = Process.Start(new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "Server"), arguments)
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        // Reading starts at once, since a full pipe would block the server. The task completes
        // when the stream ends.
        Log = Process.StandardError.ReadToEndAsync();
    }

    public Process Process { get; }

    /// <summary>All of the log, once the process has ended.</summary>
    public Task<string> Log { get; }

    public int Port { get; private set; }

    public int WebPort { get; private set; }

    public static async Task<ServerProcess> Start(string folder, int port = 0, int webPort = 0)
    {
        var server = new ServerProcess("--data", folder, "--port", $"{port}", "--web-port", $"{webPort}");
        try
        {
            // No line at all means that the output has ended, so the log becomes the exception's
            // message.
            string line = await server.Process.StandardOutput.ReadLineAsync().WaitAsync(Peer.Patience)
                ?? throw new IOException(await server.Log);
            Match ports = Regex.Match(line, @"port (\d+), web port (\d+)");
            (server.Port, server.WebPort) = (int.Parse(ports.Groups[1].Value), int.Parse(ports.Groups[2].Value));
            return server;
        }
        catch
        {
            server.Dispose();
            throw;
        }
    }

    public async Task<int> ExitCode()
    {
        await Process.WaitForExitAsync().WaitAsync(Peer.Patience);
        return Process.ExitCode;
    }

    public void Dispose()
    {
        Process.Kill();
        // Kill doesn't wait for the end; after this line the process no longer holds its files and
        // ports.
        Process.WaitForExit();
    }
}
