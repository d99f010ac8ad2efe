using Engine.Widgets;
using Tessaly.Foundation;

namespace Tessaly.UI;

/// <summary>
/// The chat: a column of lines that can be scrolled back. New lines scroll into view unless the player is reading older ones.
/// </summary>
public sealed class OnScreenMessagesScrollableWnd : OnScreenMessagesWndBase
{
    /// <summary>After so many seconds the player has read enough, and new lines scroll into view again.</summary>
    private const float ReadingSeconds = 60f;

    private bool _initialized;
    private bool _isAutoScrollEnabled = true;
    private int _backgroundMaxHeight;
    private TouchBox? _boxCollider;
    private double _autoScrollDisablingTime;
    private bool _newMessageArrived;
    private bool _maxHeightReached;

    /// <summary>Backs the list and grows with it.</summary>
    public required Sprite Background { get; init; }

    /// <summary>Holds the table of lines, and clips it.</summary>
    public required UIScrollViewAdv ScrollView { get; init; }

    /// <summary>The touch area in screen pixels; touches in it belong to the list, not to the game.</summary>
    public Rect CollidersRect { get; set; }

    /// <summary>True when new lines should scroll into view.</summary>
    public bool IsNeedToResetPosition => _isAutoScrollEnabled || Time.Now - _autoScrollDisablingTime > ReadingSeconds;

    public void Init(int width, int panelHeight, int maxMessagesCount, int maxLinesCount, Pivot pivot)
    {
        ScrollView.Panel.Clips = true;
        ScrollView.Panel.ClipCenter = new Vector2(width * 0.5f, -panelHeight * 0.5f);
        ScrollView.Panel.ClipSize = new Vector2(width, panelHeight);
        _backgroundMaxHeight = panelHeight;
        Init((int)MathF.Floor(width - LinesTable.SceneObject.LocalPosition.X), maxMessagesCount, maxLinesCount, pivot);
        Background.ClearAnchors();
        Background.SetSize(width, 0);
        Background.SceneObject.SetActive(false);
        // The window may have been resized with lines in the list.
        if (MessageInUse.Count > 0)
        {
            LinesTable.Reposition();
            FitBackground();
        }
        if (_boxCollider != null)
        {
            _boxCollider.Size = new Vector3(width, panelHeight, 0f);
            _boxCollider.Center = new Vector3(width * 0.5f, -panelHeight * 0.5f, 0f);
            Vector2 corner = Interface.ToScreen(Background.SceneObject.Position);
            CollidersRect = new Rect(corner.X, corner.Y, _boxCollider.Size.X / Tools.Ratio, -panelHeight / Tools.Ratio);
        }
        _initialized = true;
    }

    public override void Add(string message, Color colour)
    {
        if (_initialized)
            Post(() => AddLine(message, colour));
    }

    public void Clear()
    {
        foreach (OnScreenMessage line in MessageInUse.Values.ToArray())
            CacheChatMessage(line);
        Background.SceneObject.SetActive(false);
        Background.Height = 0;
        ScrollView.Panel.SceneObject.LocalPosition = Vector3.Zero;
        ScrollView.Panel.ClipOffset = Vector2.Zero;
        _isAutoScrollEnabled = true;
        Id = 0;
        ScrollView.ResetPosition();
    }

    public void Scroll(float val)
    {
        if (SceneObject.IsActive)
            ScrollView.Scroll(val);
    }

    protected override void AwakeInternal()
    {
        ScrollView.BottomReached += ScrollViewOnBottomReached;
        ScrollView.MovedBottom += ScrollViewOnMovedBottom;
        _boxCollider = Background.SceneObject.Get<TouchBox>();
    }

    /// <summary>The background is as wide as the lines that show, wherever the list was scrolled to.</summary>
    protected override void OnLateFrame()
    {
        float widest = 0f;
        foreach (OnScreenMessage line in MessageInUse.Values)
            if (ScrollView.Panel.IsVisible(line.Label))
                widest = MathF.Max(widest, line.Label.PrintedSize.X);
        Background.Width = (int)MathF.Ceiling(widest + 2f * LinesTable.SceneObject.LocalPosition.X);
    }

    protected override void SetEnabled(bool value)
    {
        base.SetEnabled(value);
        SceneObject.SetActive(value);
        if (!value || !_newMessageArrived)
            return;
        _newMessageArrived = false;
        LinesTable.Reposition();
        if (_maxHeightReached && IsNeedToResetPosition)
            ScrollView.ResetPosition();
    }

    private void ScrollViewOnBottomReached() => _isAutoScrollEnabled = true;

    private void ScrollViewOnMovedBottom()
    {
        _isAutoScrollEnabled = false;
        _autoScrollDisablingTime = Time.Now;
    }

    private void AddLine(string message, Color colour)
    {
        if (Alive(this) == null)
            return;
        // Hidden lines have no size, so they are laid out again when the list shows.
        _newMessageArrived |= !IsShown;
        OnScreenMessage line = TakeLine(out bool isRecycled);
        line.Init(message, Id++, isEnabled: true, colour, MessagePivot, MessageWith, MaxLinesCount, LinesTable.SceneObject, withBackground: false);
        PlaceLine(line, isRecycled);
        ScrollView.UpdateScrollbars();
        MessageInUse.Add(line.Id, line);
        FitBackground();
    }

    private OnScreenMessage TakeLine(out bool isRecycled)
    {
        isRecycled = MessageInUse.Count >= MaxVisibleMessagesCount;
        if (!isRecycled)
            return MessageInCache.TryPop(out OnScreenMessage? idle) ? idle : OnScreenMessage.Clone<OnScreenMessage>(SceneObject);
        // Ids count up, so the oldest has the smallest.
        OnScreenMessage oldest = MessageInUse.Values[0];
        MessageInUse.RemoveAt(0);
        return oldest;
    }

    /// <summary>A layout moves all lines, so it waits while the player reads and none of what is seen has to go.</summary>
    private void PlaceLine(OnScreenMessage line, bool isRecycled)
    {
        if (!isRecycled || _isAutoScrollEnabled)
        {
            LinesTable.Reposition();
        }
        else if (ScrollView.Panel.IsVisible(MessageInUse.Values[0].Label))
        {
            LinesTable.Reposition();
            if (ScrollView.VerticalBar is { } bar)
                bar.Value = 0f;
        }
        else
        {
            line.SetAfter(MessageInUse.Values[^1]);
        }
    }

    private void FitBackground()
    {
        float height = MessageInUse.Values.Sum(static line => line.Size.Y);
        _maxHeightReached = height > _backgroundMaxHeight || Background.Height == _backgroundMaxHeight;
        bool isFull = _maxHeightReached || height + MessageInUse.Values[^1].Size.Y > _backgroundMaxHeight;
        Background.SceneObject.SetActive(true);
        Background.Height = isFull ? _backgroundMaxHeight : (int)height;
        if (_maxHeightReached && IsNeedToResetPosition)
            ScrollView.ResetPosition();
    }
}
