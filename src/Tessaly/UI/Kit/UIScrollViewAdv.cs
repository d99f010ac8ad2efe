using Engine.Widgets;
using Tessaly.Foundation;

namespace Tessaly.UI;

/// <summary>A scroll view that tells which way the player moved it, and when it shows the end or was pulled past an edge.</summary>
public sealed class UIScrollViewAdv : ScrollView
{
    private const float LookDelay = 0.04f;
    private const float SmallestMove = 0.05f;
    private const float SmallestOffset = 0.001f;
    private const float NearEnd = 1f;
    private Vector3 _oldPosition;
    private double _lookAt;
    private bool _wasAtEnd = true;

    public event Action? BottomReached;

    public event Action? TopReached;

    public event Action? LeftReached;

    public event Action? RightReached;

    public event Action? MovedLeft;

    public event Action? MovedRight;

    public event Action? MovedBottom;

    public event Action? MovedTop;

    public override void Drag(Vector2 delta)
    {
        NotePosition();
        base.Drag(delta);
        LookLater();
    }

    public override void Scroll(float delta)
    {
        NotePosition();
        base.Scroll(delta);
        LookLater();
    }

    /// <summary>Compares the view with the last look, and its content with the panel's edges.</summary>
    public void ProcessDrag()
    {
        ReportMove();
        Bounds content = ContentBounds;
        Vector2 offset = Panel.GetConstrainOffset(
            new Vector2(content.Min.X, content.Min.Y), new Vector2(content.Max.X, content.Max.Y));
        if (offset.Length() <= SmallestOffset)
            return;
        if (offset.Y < 0f)
            OnBottomReached();
        else if (offset.Y > 0f)
            OnTopReached();
        else if (offset.X < 0f)
            OnLeftReached();
        else
            OnRightReached();
    }

    public void OnBottomReached() => BottomReached?.Invoke();

    public void OnTopReached() => TopReached?.Invoke();

    public void OnLeftReached() => LeftReached?.Invoke();

    public void OnRightReached() => RightReached?.Invoke();

    public void OnMovedLeft() => MovedLeft?.Invoke();

    public void OnMovedRight() => MovedRight?.Invoke();

    public void OnMovedBottom() => MovedBottom?.Invoke();

    public void OnMovedTop() => MovedTop?.Invoke();

    // The bar and the keys stop at the end, so they never pull the content past it.
    protected override void OnLateFrame()
    {
        base.OnLateFrame();
        bool isAtEnd = ContentBounds.Min.Y > Panel.ClipRect.Y - NearEnd;
        if (isAtEnd && !_wasAtEnd)
            OnBottomReached();
        _wasAtEnd = isAtEnd;
    }

    /// <summary>New content moves the view too, and only what the player does from here on is a move.</summary>
    private void NotePosition()
    {
        if (Time.Now > _lookAt)
            _oldPosition = SceneObject.Position;
    }

    private void LookLater()
    {
        if (!IsLive)
            return;
        _lookAt = Time.Now + LookDelay;
        this.DelayedStart(ProcessDrag, LookDelay);
    }

    private void ReportMove()
    {
        Vector3 position = SceneObject.Position;
        if (MathF.Abs(position.X - _oldPosition.X) > SmallestMove)
        {
            bool isLeft = position.X > _oldPosition.X;
            _oldPosition = position;
            if (isLeft)
                OnMovedLeft();
            else
                OnMovedRight();
        }
        position = SceneObject.Position;
        if (MathF.Abs(position.Y - _oldPosition.Y) > SmallestMove)
        {
            bool isTop = position.Y > _oldPosition.Y;
            _oldPosition = position;
            if (isTop)
                OnMovedTop();
            else
                OnMovedBottom();
        }
    }
}
