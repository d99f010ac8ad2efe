using System.Collections.Concurrent;
using Tessaly.Foundation;

namespace Tessaly.Ads;

/// <summary>Brings what the networks report on their own threads to the main one, in the menus as well as in play.</summary>
internal sealed class MainThreadInbox : GenericSingletonClass<MainThreadInbox>
{
    private readonly ConcurrentQueue<Action> _actions = new();
    private readonly int _mainThread = Environment.CurrentManagedThreadId;

    /// <summary>At once on the main thread, else in its next frame.</summary>
    public void Run(Action action)
    {
        if (Environment.CurrentManagedThreadId == _mainThread)
            action();
        else
            Post(action);
    }

    /// <summary>In the next frame.</summary>
    public void Post(Action action) => _actions.Enqueue(action);

    protected override void OnFrame()
    {
        for (int left = _actions.Count; left > 0 && _actions.TryDequeue(out Action? action); left--)
            action();
    }
}
