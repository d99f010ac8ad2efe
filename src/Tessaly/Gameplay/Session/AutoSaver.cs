using System.Diagnostics;
using Tessaly.Foundation;
using Tessaly.Saves;
using Tessaly.World;

namespace Tessaly.Gameplay;

/// <summary>Saves what changed every ten seconds, on a worker.</summary>
public sealed class AutoSaver : Component
{
    private const double Period = 10d;
    private volatile bool _saving;

    /// <summary>Whether new saves are begun; one that runs goes on.</summary>
    public bool Enabled { get; set; }

    public bool Saving => _saving;

    public void AutoSave()
    {
        _saving = true;
        Logger.Log(Logger.LogComponents.IO, "AUTOSAVING!");
        try
        {
            long start = Stopwatch.GetTimestamp();
            var changed = new List<Chunk>();
            foreach (Chunk? chunk in Map.Instance!)
                if (chunk is { IsStub: false, WasChanged: true })
                    changed.Add(chunk);
            FileProcessor.Instance.Save(changed);
            Logger.Log(Logger.LogComponents.IO, $"Autosaved {Stopwatch.GetElapsedTime(start).TotalMilliseconds:0} ms");
        }
        finally
        {
            _saving = false;
        }
    }

    protected override void OnEnabled()
    {
        Enabled = true;
        StartRoutine(SaveNowAndThen());
    }

    private IEnumerator<Wait?> SaveNowAndThen()
    {
        while (true)
        {
            yield return Wait.Seconds(Period);
            if (!Enabled || Saving)
                continue;
            FileProcessor.Instance.CopyState();
            ThreadProcessor.AddTask(AutoSave, ThreadProcessor.Priority.BelowNormal, null, ThreadProcessor.TaskType.AutoSave);
        }
    }
}
