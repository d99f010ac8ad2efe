namespace Engine.Desktop;

/// <summary>Tells the application when the computer's memory becomes nearly full.</summary>
internal sealed class MemoryWatch
{
    private int _seenCollections;
    private bool _isLow;

    /// <summary>Looks again once the runtime has measured anew, which it does with each full collection.</summary>
    public void Step()
    {
        int collections = GC.CollectionCount(GC.MaxGeneration);
        if (collections == _seenCollections)
            return;
        _seenCollections = collections;
        GCMemoryInfo memory = GC.GetGCMemoryInfo();
        bool wasLow = _isLow;
        _isLow = memory.MemoryLoadBytes >= memory.HighMemoryLoadThresholdBytes;
        if (_isLow && !wasLow)
            Application.NotifyLowMemory();
    }
}
