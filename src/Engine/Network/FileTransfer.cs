using System.Net;
using System.Text;

namespace Engine;

/// <summary>
/// One file on its way to or from the game server. It travels in the background; the main thread looks how far it is.
/// It goes past the machine's proxy, which often reaches no server in the same network or on the machine itself.
/// </summary>
public sealed class FileTransfer
{
    public const int BlockSize = 4096;

    private const int LongestAnswer = 4096;

    /// <summary>A transfer that makes no progress for so long has failed.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    private static readonly Lazy<HttpClient> Client = new(static () =>
        new HttpClient(new SocketsHttpHandler { UseProxy = false })
        {
            Timeout = Timeout.InfiniteTimeSpan,
            MaxResponseContentBufferSize = LongestAnswer,
        });

    private readonly CancellationTokenSource _end = new(Patience);
    private readonly Task _work;
    private long _moved;
    private long _length;

    private FileTransfer(Func<FileTransfer, Task> work) => _work = Task.Run(async () =>
    {
        try
        {
            await work(this);
        }
        catch (Exception error)
        {
            Error = error.Message;
            IsUnanswered = error is OperationCanceledException or HttpRequestException { StatusCode: null };
        }
    });

    public bool IsDone => _work.IsCompleted;

    /// <summary>The bytes of the file that have travelled.</summary>
    public long Moved => Volatile.Read(ref _moved);

    /// <summary>The bytes of the whole file; 0 while that is unknown.</summary>
    public long Length => Volatile.Read(ref _length);

    /// <summary>What the server answered to an upload.</summary>
    public string Answer { get; private set; } = "";

    /// <summary>Why the transfer failed, or null. Any status but 2xx is a failure.</summary>
    public string? Error { get; private set; }

    /// <summary>The transfer failed because nobody answered, not even with a refusal.</summary>
    public bool IsUnanswered { get; private set; }

    /// <summary>Fetches an address into a file. One that is longer than allowed fails.</summary>
    public static FileTransfer Download(string address, string path, long maxBytes) => new(transfer => transfer.Get(address, path, maxBytes));

    /// <summary>Posts a form: its fields, then the file under its bare name.</summary>
    public static FileTransfer Upload(string address, string path, string paramName, string contentType, IReadOnlyDictionary<string, string> fields)
    {
        string boundary = new string('-', 27) + DateTime.Now.Ticks.ToString("x");
        string part = $"\r\n--{boundary}\r\nContent-Disposition: form-data; name=";
        string head = string.Concat(fields.Select(field => $"{part}\"{field.Key}\"\r\n\r\n{field.Value}"))
            + $"{part}\"{paramName}\"; filename=\"{Path.GetFileName(path)}\"\r\nContent-Type: {contentType}\r\n\r\n";
        return new FileTransfer(transfer => transfer.Post(address, path, head, boundary));
    }

    public void Cancel() => _end.Cancel();

    private async Task Get(string address, string path, long maxBytes)
    {
        using HttpResponseMessage response = await Client.Value.GetAsync(address, HttpCompletionOption.ResponseHeadersRead, _end.Token);
        Volatile.Write(ref _length, response.EnsureSuccessStatusCode().Content.Headers.ContentLength ?? 0);
        if (Length > maxBytes)
            throw new InvalidDataException("The file is too large.");
        await using FileStream file = File.Create(path);
        await Copy(await response.Content.ReadAsStreamAsync(_end.Token), file, maxBytes);
    }

    private async Task Post(string address, string path, string head, string boundary)
    {
        await using FileStream file = Disk.Read(() => File.OpenRead(path));
        Volatile.Write(ref _length, file.Length);
        using var form = new Form(this, Encoding.UTF8.GetBytes(head), file, Encoding.ASCII.GetBytes($"\r\n--{boundary}--\r\n"));
        form.Headers.TryAddWithoutValidation("Content-Type", $"multipart/form-data; boundary={boundary}");
        using HttpResponseMessage response = await Client.Value.PostAsync(address, form, _end.Token);
        Answer = await response.EnsureSuccessStatusCode().Content.ReadAsStringAsync(_end.Token);
    }

    private async Task Copy(Stream from, Stream to, long maxBytes)
    {
        byte[] block = new byte[BlockSize];
        for (int count; (count = await from.ReadAsync(block, _end.Token)) > 0;)
        {
            if (Moved + count > maxBytes)
                throw new InvalidDataException("The file is too large.");
            await to.WriteAsync(block.AsMemory(0, count), _end.Token);
            Interlocked.Add(ref _moved, count);
            _end.CancelAfter(Patience);
        }
    }

    private sealed class Form(FileTransfer transfer, byte[] head, FileStream file, byte[] tail) : HttpContent
    {
        protected override async Task SerializeToStreamAsync(Stream stream, TransportContext? context)
        {
            await stream.WriteAsync(head);
            await transfer.Copy(file, stream, transfer.Length);
            await stream.WriteAsync(tail);
        }

        protected override bool TryComputeLength(out long length)
        {
            length = head.Length + transfer.Length + tail.Length;
            return true;
        }
    }
}
