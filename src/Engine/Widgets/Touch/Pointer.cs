namespace Engine.Widgets;

/// <summary>The one pointer of the interface: what it hovers over, holds and has selected.</summary>
public static class Pointer
{
    /// <summary>Slow hands move the mouse by so many units while they click; that is no drag yet.</summary>
    private const float Slip = 16f;

    /// <summary>Whoever clicks in passing moves it farther, but neither off the thing nor for long. A stroke throws the list on.</summary>
    private const double LongestClick = 0.2;
    private const float PassingSlip = 48f;

    private static readonly List<TouchBox> Boxes = [];
    private static readonly List<ScrollView> Views = [];
    private static TouchBox? _hovered;
    private static TouchBox? _held;
    private static TouchBox? _selected;
    private static Vector2 _point;
    private static Vector2 _start;
    private static double _pressedAt;
    private static Clicks _clicks = new();

    /// <summary>The box under the pointer.</summary>
    public static TouchBox? Hovered => Component.Alive(_hovered);

    /// <summary>The box on which the pointer went down, while it is held.</summary>
    public static TouchBox? Held => Component.Alive(_held);

    /// <summary>The box that was pressed last. Text fields write while they are selected.</summary>
    public static TouchBox? Selected
    {
        get => Component.Alive(_selected);
        set
        {
            if (_selected == value)
                return;
            TouchBox? last = _selected;
            _selected = value;
            last?.Select(false);
            value?.Select(true);
        }
    }

    /// <summary>What is held was moved farther than a click may slip.</summary>
    public static bool IsDragging { get; private set; }

    /// <summary>The place of the pointer in the interface.</summary>
    public static Vector3 Position => Interface.FromScreen(_point);

    /// <summary>True while the wheel belongs to the interface and not to the game behind it. A list that shows all doesn't need it.</summary>
    public static bool TakesWheel => FindView() is { } view && view.ContentBounds.Size.Y > view.Panel.ClipRect.Height;

    /// <summary>The topmost touch box at a screen point, or null.</summary>
    public static TouchBox? Find(Vector2 point, bool seesThroughGlass = false)
    {
        Panel.BeginPass();
        Vector3 position = Interface.FromScreen(point);
        TouchBox? top = null;
        long topKey = 0;
        for (int i = 0; i < Boxes.Count; i++)
        {
            TouchBox box = Boxes[i];
            if (!box.Contains(position) || IsClipped(box.Panel, point) || (seesThroughGlass && box.IsGlass))
                continue;
            long key = box.SortKey;
            if (top != null && (key < topKey || (key == topKey && box.Id < top.Id)))
                continue;
            top = box;
            topKey = key;
        }
        return top;
    }

    /// <summary>A button of the newest question, or null.</summary>
    internal static TouchBox? Answer => Boxes.FindLast(static box => box.IsAnswer);

    /// <summary>What a click at a screen point is meant to press; null for the world, and where nothing takes clicks.</summary>
    internal static TouchBox? FindButton(Vector2 point) =>
        !Input.IsPointerCaptured && Find(point, seesThroughGlass: true) is { TakesClicks: true } box ? box : null;

    internal static void Add(TouchBox box) => Boxes.Add(box);

    internal static void Remove(TouchBox box)
    {
        Boxes.Remove(box);
        if (_hovered == box)
        {
            // Or it would still be lit when its window opens again.
            _hovered = null;
            box.Hover(false);
        }
        if (_held == box)
            _held = null;
        if (_selected == box)
            Selected = null;
    }

    internal static void Add(ScrollView view) => Views.Add(view);

    internal static void Remove(ScrollView view) => Views.Remove(view);

    internal static void Reset()
    {
        _hovered = _held = _selected = null;
        _clicks = new Clicks();
        _point = Vector2.Zero;
    }

    internal static void Press(Vector2 point)
    {
        _point = _start = point;
        _pressedAt = Time.Now;
        IsDragging = false;
        _held = Find(point);
        _clicks.Press(_held);
        Selected = _held;
        _held?.Press(true);
    }

    internal static void Move(Vector2 point)
    {
        Vector2 delta = (point - _point) * Interface.Ratio;
        _point = point;
        float way = Vector2.Distance(point, _start) * Interface.Ratio;
        IsDragging |= way > PassingSlip || (way > Slip && !MayBeClick(point));
        Held?.Drag(delta);
    }

    internal static void Release(Vector2 point)
    {
        _point = point;
        if (Held is not { } box)
            return;
        _held = null;
        box.Press(false);
        bool wasDragged = IsDragging && box.TakesDrags;
        // A click that slips over the edge still means the box on which it began.
        if (wasDragged || !box.IsLive || Find(IsDragging ? point : _start) != box)
            return;
        _clicks.Release();
        if (!box.IsClickedOnce || _clicks.Count != 2)
            box.Click();
    }

    /// <summary>Lets go of what is held without clicking it: another window took the focus.</summary>
    internal static void LetGo()
    {
        TouchBox? box = Held;
        _held = null;
        box?.Press(false);
    }

    /// <summary>Follows the mouse between presses and turns the wheel.</summary>
    internal static void Step()
    {
        if (!Fingers.IsDown(Fingers.Main))
            _point = Input.PointerPosition;
        TouchBox? found = Input.IsPointerCaptured ? null : FindFree(_point);
        if (found != _hovered)
        {
            Hovered?.Hover(false);
            _hovered = found;
            found?.Hover(true);
        }
        if (Input.Wheel != 0f)
            FindView()?.Scroll(Input.Wheel);
    }

    private static bool MayBeClick(Vector2 point) =>
        Time.Now < _pressedAt + LongestClick && Held is { TakesClicks: true } box && Find(point) == box;

    /// <summary>What is held keeps the pointer to itself.</summary>
    private static TouchBox? FindFree(Vector2 point)
    {
        TouchBox? found = Find(point);
        return Held == null || found == Held ? found : null;
    }

    /// <summary>The scroll view that the wheel turned: that of the box under the pointer, else the foremost there.</summary>
    private static ScrollView? FindView()
    {
        if (Input.IsPointerCaptured)
            return null;
        Vector2 point = Input.WheelPosition;
        if (FindFree(point) is { } box)
            return box.SceneObject.GetInParents<DragRelay>()?.ScrollView;
        Panel.BeginPass();
        ScrollView? top = null;
        foreach (ScrollView view in Views)
            if (!IsClipped(view.Panel, point) && (top == null || view.Panel.Depth >= top.Panel.Depth))
                top = view;
        return top;
    }

    private static bool IsClipped(Panel? panel, Vector2 point) =>
        panel?.ScreenClip is { } clip
        && (point.X < clip.X || point.X > clip.XMax || point.Y < clip.Y || point.Y > clip.YMax);
}
