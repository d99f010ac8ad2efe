using System.Text;

namespace Tessaly.Ads;

/// <summary>A file of lines that never outgrows its limit: when it is full, the older half goes. Any thread may append.</summary>
internal sealed class CappedFile(string path)
{
    public const int MaxBytes = 1 << 20;

    private readonly Lock _gate = new();
    private bool _hasFailed;

    // A virus scanner may hold the file, and nobody shall wait for it.
    private byte[] _waiting = [];

    /// <summary>Never throws. Only the first failure is logged.</summary>
    public void Append(string line)
    {
        lock (_gate)
        {
            byte[] bytes = [.. _waiting, .. Encoding.UTF8.GetBytes(line + '\n')];
            if (bytes.Length > MaxBytes / 2)
                return;
            try
            {
                if (new FileInfo(path) is { Exists: true } file && file.Length + bytes.Length > MaxBytes)
                    DropOlderHalf();
                File.AppendAllBytes(path, bytes);
                _waiting = [];
            }
            catch (Exception error) when (Disk.IsFailure(error))
            {
                if (!_hasFailed)
                    EngineLog.Warning($"{Path.GetFileName(path)} can't be written: {error.Message}");
                _hasFailed = true;
                _waiting = bytes.Length < MaxBytes / 4 ? bytes : [];
            }
        }
    }

    private void DropOlderHalf()
    {
        byte[] all = File.ReadAllBytes(path);
        int lineEnd = Array.IndexOf(all, (byte)'\n', Math.Max(0, all.Length - MaxBytes / 2));
        File.WriteAllBytes(path, lineEnd < 0 ? [] : all[(lineEnd + 1)..]);
    }
}
