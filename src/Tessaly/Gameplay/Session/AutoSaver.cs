using System.Diagnostics;
using Tessaly.Foundation;
using Tessaly.Saves;
using Tessaly.World;

namespace Tessaly.Gameplay;

/// <summary>Saves what changed every ten seconds: the main thread takes a snapshot, and a worker writes it.</summary>
public sealed class AutoSaver : Component
{
    private const double Period = 10d;
    private volatile WorldSnapshot? _snapshot;
    private volatile bool _saving;
    private bool _isFailing;

    /// <summary>Saves began to fail (false) or work again (true). Raised on the thread that saves.</summary>
    public event Action<bool>? WorkingChanged;

    public required ChunkProviderBase Chunks { get; init; }

    /// <summary>Whether new saves are begun; one that runs goes on.</summary>
    public bool Enabled { get; set; } = true;

    public bool Saving => _saving;

    /// <summary>The milliseconds that the last save took.</summary>
    public float SavingTime { get; private set; }

    /// <summary>Saves the world as it is now, without waiting for the period.</summary>
    public void SaveSoon()
    {
        _snapshot = TakeSnapshot();
        ThreadProcessor.AddTask(AutoSave, ThreadProcessor.Priority.BelowNormal, null, ThreadProcessor.TaskType.AutoSave);
    }

    /// <summary>Returns when the world as it is now is on the disk, unless that fails.</summary>
    public void SaveNow() => Write(TakeSnapshot());

    /// <summary>Writes the newest snapshot. What a failed save could not write is part of the next one.</summary>
    public void AutoSave()
    {
        if (Interlocked.Exchange(ref _snapshot, null) is { } snapshot)
            Write(snapshot);
    }

    protected override void OnEnabled() => StartRoutine(SaveNowAndThen());

    private WorldSnapshot TakeSnapshot() =>
        FileProcessor.Instance.TakeSnapshot(Chunks.LiveChunks.Where(static chunk => chunk.NeedsSaving));

    private void Write(WorldSnapshot snapshot)
    {
        _saving = true;
        Logger.Log(Logger.LogComponents.IO, "AUTOSAVING!");
        long start = Stopwatch.GetTimestamp();
        try
        {
            FileProcessor.Instance.Write(snapshot);
            SavingTime = (float)Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            Logger.Log(Logger.LogComponents.IO, $"Autosaved {SavingTime:0} ms");
            Report(isFailing: false);
        }
        catch (Exception error)
        {
            EngineLog.Exception(error);
            Report(isFailing: true);
        }
        finally
        {
            _saving = false;
        }
    }

    private void Report(bool isFailing)
    {
        if (_isFailing == isFailing)
            return;
        _isFailing = isFailing;
        WorkingChanged?.Invoke(!isFailing);
    }

    private IEnumerator<Wait?> SaveNowAndThen()
    {
        while (true)
        {
            yield return Wait.Seconds(Period);
            // What is outdated would get into the way of what the other machine still saves.
            if (Enabled && !Saving && !FileProcessor.Instance.ChunkProcessor.IsOutdated)
                SaveSoon();
        }
    }
}
