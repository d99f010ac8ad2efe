using Engine.Widgets;
using Tessaly.Foundation;

namespace Tessaly.UI;

/// <summary>A list of text lines over the game. Any thread may add one.</summary>
public abstract class OnScreenMessagesWndBase : Component
{
    private bool _toggleState = true;

    public required UITablePositioned LinesTable { get; init; }

    /// <summary>The template of a line.</summary>
    public required Template OnScreenMessage { get; init; }

    /// <summary>Whether the list shows. It can't be shown while the player has switched it off.</summary>
    public bool Enabled
    {
        get => IsShown;
        set
        {
            if (_toggleState)
                SetEnabled(value);
        }
    }

    protected Lock LockObject { get; } = new();

    protected SortedList<int, OnScreenMessage> MessageInUse { get; } = new(5);

    protected Stack<OnScreenMessage> MessageInCache { get; } = new(5);

    /// <summary>The next line's id.</summary>
    protected int Id { get; set; }

    protected int MaxLinesCount { get; private set; }

    protected int MaxVisibleMessagesCount { get; private set; }

    protected int MessageWith { get; private set; }

    protected Pivot MessagePivot { get; private set; }

    protected bool IsShown { get; private set; }

    public void Add(string message) => Add(message, Color.White);

    public abstract void Add(string message, Color colour);

    /// <summary>The player switches the list on or off.</summary>
    public void Toggle() => Toggle(!_toggleState);

    public void Toggle(bool state)
    {
        _toggleState = state;
        SetEnabled(state);
    }

    /// <summary>Gives all lines another width, also those that show already.</summary>
    public void SetWidth(int width)
    {
        MessageWith = width;
        foreach (OnScreenMessage line in MessageInUse.Values)
            line.Label.Width = width;
        LinesTable.RepositionNow = true;
    }

    /// <summary>Takes a line off the screen and keeps it for later.</summary>
    public void CacheChatMessage(OnScreenMessage? line)
    {
        lock (LockObject)
        {
            if (Alive(line) == null)
                return;
            if (!MessageInCache.Contains(line!))
            {
                MessageInCache.Push(line!);
                line!.Enabled = false;
            }
            MessageInUse.Remove(line!.Id);
            LinesTable.Reposition();
        }
    }

    protected void Init(int width, int maxMessagesCount, int maxLinesCount, Pivot pivot)
    {
        SetWidth(width);
        MaxVisibleMessagesCount = maxMessagesCount;
        MaxLinesCount = maxLinesCount;
        MessagePivot = pivot;
        if (maxMessagesCount < 1)
            Logger.LogError("OnScreenMessagesWnd: MaxVisibleMessagesCount < 1");
    }

    protected sealed override void OnCreated() => AwakeInternal();

    protected override void OnFirstFrame() => SceneObject.ChangeLabelFont();

    protected sealed override void OnDestroyed() => OnDestroyInternal();

    protected virtual void AwakeInternal()
    {
    }

    protected virtual void OnDestroyInternal() => MessageInUse.Clear();

    protected virtual void SetEnabled(bool value) => IsShown = value;

    /// <summary>Runs the work on the main thread, in the order of the calls.</summary>
    protected void Post(Action work)
    {
        lock (LockObject)
            ThreadProcessor.AddTask(work, ThreadProcessor.Priority.MainThread);
    }
}
