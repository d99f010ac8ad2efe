namespace Tessaly.Foundation;

/// <summary>Handlers of events that outlive their listener, and that are all taken off together.</summary>
public sealed class Subscriptions
{
    private readonly Stack<Action> _undo = new();

    public void Add(Action subscribe, Action unsubscribe)
    {
        subscribe();
        _undo.Push(unsubscribe);
    }

    public void Clear()
    {
        while (_undo.TryPop(out Action? undo))
            undo();
    }
}
