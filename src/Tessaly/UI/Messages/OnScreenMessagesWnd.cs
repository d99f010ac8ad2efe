using Engine.Widgets;
using Tessaly.Foundation;

namespace Tessaly.UI;

/// <summary>A few short notices that vanish by themselves.</summary>
public sealed class OnScreenMessagesWnd : OnScreenMessagesWndBase
{
    private readonly List<(string Message, Color Colour, Wait End)> _early = [];
    private int _showTimeInSecs = 5;

    public void Init(int width, int maxMessagesCount, int maxLinesCount, int showTimeInSecs, Pivot pivot)
    {
        Init(width, maxMessagesCount, maxLinesCount, pivot);
        _showTimeInSecs = showTimeInSecs;
        for (int i = 0; i < maxMessagesCount; i++)
        {
            OnScreenMessage line = OnScreenMessage.Clone<OnScreenMessage>(SceneObject);
            line.Pivot = pivot;
            line.SceneObject.Parent = LinesTable.SceneObject;
            CacheChatMessage(line);
        }
        _early.ForEach(notice => AddLine(notice.Message, notice.Colour, notice.End));
        _early.Clear();
    }

    public override void Add(string message, Color colour) => Post(() => AddLine(message, colour, Wait.Seconds(_showTimeInSecs)));

    /// <summary>Adds a notice that shows for as long as it is true.</summary>
    public void Add(string message, Wait end) => Post(() => AddLine(message, Color.White, end));

    /// <summary>Takes away a notice that isn't true any more.</summary>
    public void End(string message) => Post(() => CacheChatMessage(MessageInUse.Values.FirstOrDefault(line => line.Text == message)));

    protected override void SetEnabled(bool value)
    {
        base.SetEnabled(value);
        foreach (OnScreenMessage line in MessageInUse.Values)
            line.Enabled = value;
        if (value)
            LinesTable.Reposition();
    }

    protected override void OnDestroyInternal()
    {
        base.OnDestroyInternal();
        MessageInCache.Clear();
    }

    private void AddLine(string message, Color colour, Wait end)
    {
        if (Alive(this) == null)
            return;
        if (MaxVisibleMessagesCount == 0)
        {
            // In a room somebody may come, or the line break, while the overlay is being laid out.
            _early.Add((message, colour, end));
            return;
        }
        OnScreenMessage line;
        if (MessageInUse.Count >= MaxVisibleMessagesCount)
        {
            // Ids count down, so the oldest has the largest.
            line = MessageInUse.Values[^1];
            MessageInUse.RemoveAt(MessageInUse.Count - 1);
        }
        else
        {
            line = MessageInCache.Pop();
        }
        // The table goes by the names, where 0 would come after all negative ids.
        line.Init(message, --Id, IsShown, colour, MessagePivot, MessageWith, MaxLinesCount, LinesTable.SceneObject, withBackground: true);
        MessageInUse.Add(line.Id, line);
        if (!SceneObject.IsActive)
            return;
        StartRoutine(Expire(line, end));
        this.DelayedStart(LinesTable.Reposition, Wait.EndOfFrame);
    }

    /// <summary>What has been read may not be true any more when the list shows again, so its time goes on behind a window.</summary>
    private IEnumerator<Wait?> Expire(OnScreenMessage line, Wait end)
    {
        int id = line.Id;
        yield return Wait.Until(() => IsShown);
        yield return end;
        // By now the line may show a newer message.
        if (line.Id == id)
            CacheChatMessage(line);
    }
}
