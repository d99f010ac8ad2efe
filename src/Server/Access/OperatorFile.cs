namespace Server.Access;

/// <summary>A text file that the operator edits while the server runs. Lines that start with # are comments.</summary>
internal sealed class OperatorFile<T>(string path, Func<IEnumerable<string>, T> parse, ILogger log)
{
    private readonly Lock _lock = new();
    private (DateTime Written, long Length) _stamp;
    private T _content = parse([]);
    private bool _isUnreadable;

    /// <summary>What the file says now; a missing file says nothing.</summary>
    public T Read()
    {
        lock (_lock)
        {
            try
            {
                Refresh();
                _isUnreadable = false;
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                if (!_isUnreadable)
                    log.LogError("{File} can't be read, so what it said before still holds: {Reason}", Path.GetFileName(path), failure.Message);
                _isUnreadable = true;
            }
            return _content;
        }
    }

    private void Refresh()
    {
        var file = new FileInfo(path);
        // A link's own time stays the same when the file behind it is edited.
        if (file.LinkTarget is not null && file.ResolveLinkTarget(returnFinalTarget: true) is FileInfo target)
            file = target;
        (DateTime, long) stamp = file.Exists ? (file.LastWriteTimeUtc, file.Length) : default;
        if (stamp == _stamp)
            return;
        string[] lines = file.Exists ? File.ReadAllLines(path) : [];
        _content = parse(lines.Select(line => line.Trim()).Where(line => line is not ("" or ['#', ..])));
        _stamp = stamp;
    }
}
