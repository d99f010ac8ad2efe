namespace Server.Access;

/// <summary>A text file that the operator edits while the server runs. Lines that start with # are comments.</summary>
internal sealed class OperatorFile<T>(string path, Func<IEnumerable<string>, T> parse, ILogger log)
{
    private readonly Lock _lock = new();
    private (DateTime Written, long Length) _stamp;
    private T _content = parse([]);

    /// <summary>What the file says now; a missing file says nothing.</summary>
    public T Read()
    {
        var file = new FileInfo(path);
        (DateTime, long) stamp = file.Exists ? (file.LastWriteTimeUtc, file.Length) : default;
        lock (_lock)
        {
            if (stamp == _stamp)
                return _content;
            _stamp = stamp;
            try
            {
                string[] lines = file.Exists ? File.ReadAllLines(path) : [];
                _content = parse(lines.Select(line => line.Trim()).Where(line => line is not ("" or ['#', ..])));
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                log.LogError("{File} can't be read, so what it said before still holds: {Reason}", file.Name, failure.Message);
            }
            return _content;
        }
    }
}
