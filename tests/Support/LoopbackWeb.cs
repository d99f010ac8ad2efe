using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Tessaly.Tests;

/// <summary>A web server on a free loopback port. It serves the texts of <see cref="Pages"/>, and 404 for every other path.</summary>
public sealed class LoopbackWeb : IDisposable
{
    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);

    public LoopbackWeb()
    {
        _listener.Start();
        Address = $"http://{_listener.LocalEndpoint}";
        _ = Task.Run(Serve);
    }

    /// <summary>Without a slash at its end.</summary>
    public string Address { get; }

    /// <summary>By path with its query ("/prices.txt").</summary>
    public ConcurrentDictionary<string, string> Pages { get; } = new();

    /// <summary>The same for what is no text.</summary>
    public ConcurrentDictionary<string, byte[]> Files { get; } = new();

    /// <summary>Each request as it came: its first line, its headers and its body.</summary>
    public ConcurrentQueue<string> Requests { get; } = new();

    public void Dispose() => _listener.Dispose();

    private async Task Serve()
    {
        while (true)
        {
            using TcpClient client = await _listener.AcceptTcpClientAsync();
            NetworkStream stream = client.GetStream();
            string request = await Read(new StreamReader(stream));
            Requests.Enqueue(request);
            string path = request.Split(' ')[1];
            byte[]? body = Pages.TryGetValue(path, out string? page) ? Encoding.UTF8.GetBytes(page) : Files.GetValueOrDefault(path);
            string head = $"HTTP/1.1 {(body != null ? "200 OK" : "404 Not Found")}\r\nConnection: close\r\n";
            await stream.WriteAsync(Encoding.UTF8.GetBytes($"{head}Content-Length: {body?.Length ?? 0}\r\n\r\n"));
            await stream.WriteAsync(body);
        }
    }

    private static async Task<string> Read(StreamReader reader)
    {
        var request = new StringBuilder();
        char[] body = [];
        while (await reader.ReadLineAsync() is { Length: > 0 } line)
        {
            request.AppendLine(line);
            if (line.Split(": ") is ["Content-Length", var length])
                body = new char[int.Parse(length)];
        }
        if (body.Length > 0)
            await reader.ReadBlockAsync(body);
        return request.Append(body).ToString();
    }
}
