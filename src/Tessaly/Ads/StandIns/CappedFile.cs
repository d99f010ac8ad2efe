using System.Text;

namespace Tessaly.Ads;

/// <summary>A file of lines that never outgrows its limit: when it is full, the older half goes. Any thread may append.</summary>
internal sealed class CappedFile(string path)
{
    public const int MaxBytes = 1 << 20;

    private readonly Lock _gate = new();
    private bool _hasFailed;

    /// <summary>Never throws. Only the first failure is logged.</summary>
    public void Append(string line)
    {
        byte[] bytes = Encoding.UTF8.GetBytes(line + '\n');
        if (bytes.Length > MaxBytes / 2)
            return;
        lock (_gate)
        {
            try
            {
                if (new FileInfo(path) is { Exists: true } file && file.Length + bytes.Length > MaxBytes)
                    DropOlderHalf();
                File.AppendAllBytes(path, bytes);
            }
            catch (Exception error) when (Disk.IsFailure(error))
            {
                if (!_hasFailed)
                    EngineLog.Warning($"{Path.GetFileName(path)} can't be written: {error.Message}");
                _hasFailed = true;
            }
        }
    }

    private void DropOlderHalf()
    {
        byte[] all = File.ReadAllBytes(path);
        int lineEnd = Array.IndexOf(all, (byte)'\n', Math.Max(0, all.Length - MaxBytes / 2));
        SafeFile.WriteAllBytes(path, lineEnd < 0 ? [] : all[(lineEnd + 1)..]);
    }
}
