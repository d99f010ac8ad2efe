using Engine.Widgets;

namespace Tessaly.UI;

/// <summary>The button of every screen: it reports clicks and presses, and can be resized with its touch box and content.</summary>
public class UIButtonAdv : Button
{
    private Color _unselectedColor = Color.White;
    private Label? _label;
    private Vector3 _initialColliderPos;
    private TouchBox? _collider;
    private ScreenAnchor? _anchor;

    /// <summary>The background, once it was set or looked for.</summary>
    public Sprite? BackgroundSprite { get; set; }

    /// <summary>The point that the button is laid out from.</summary>
    public Pivot Pivot { get; set; } = Pivot.Center;

    /// <summary>Widgets that are scaled with the button.</summary>
    public Widget?[] Content { get; set; } = [];

    /// <summary>True when the selected state tints the background.</summary>
    public bool Selectable { get; set; }

    public Color SelectedColor { get; set; } = new(0.5f, 0.5f, 0.5f);

    public string Text
    {
        get => Label.Text;
        set => Label.Text = value;
    }

    public Label Label
    {
        get => _label ??= SceneObject.GetInChildren<Label>(includeInactive: true)
            ?? throw new InvalidOperationException($"Button {SceneObject.Name} has no label.");
        set => _label = value;
    }

    /// <summary>Unless set, the first active sprite on the button or beneath it.</summary>
    public Sprite Background
    {
        get => BackgroundSprite ??= SceneObject.GetInChildren<Sprite>() ?? SceneObject.GetInChildren<Sprite>(includeInactive: true)
            ?? throw new InvalidOperationException($"Button {SceneObject.Name} has no background.");
        set => BackgroundSprite = value;
    }

    public ScreenAnchor? Anchor
    {
        get => _anchor ??= SceneObject.Get<ScreenAnchor>();
        set => _anchor = value;
    }

    public TouchBox Collider
    {
        get
        {
            if (_collider == null)
            {
                _collider = SceneObject.GetOrAdd<TouchBox>();
                _initialColliderPos = _collider.Center;
            }
            return _collider;
        }
    }

    /// <summary>Whether the button's object is active.</summary>
    public bool Enabled
    {
        get => SceneObject.IsActiveSelf;
        set => SceneObject.SetActive(value);
    }

    public Vector2 Position
    {
        get => new(SceneObject.LocalPosition.X, SceneObject.LocalPosition.Y);
        set => SceneObject.LocalPosition = new Vector3(value, 0f);
    }

    /// <summary>The size of the background. Setting it resizes the touch box and the content as well.</summary>
    public Vector2 Scale
    {
        get => Background.GetVector2Scale();
        set => Resize(value);
    }

    public Vector2 BottomLeftPos => Position - Scale * 0.5f;

    public Vector2 TopLeftPos => Position + Scale * new Vector2(-0.5f, 0.5f);

    public event Action? Clicked;

    /// <summary>True when a finger goes down on the button, false when it lifts.</summary>
    public event Action<bool>? Pressed;

    public override void OnClick()
    {
        base.OnClick();
        OnClicked();
    }

    public void OnClicked() => Clicked?.Invoke();

    public virtual void OnPressed(bool state) => Pressed?.Invoke(state);

    /// <summary>Shows another picture, with the one that belongs to it while the button is pressed.</summary>
    public void SetFace(string face)
    {
        Background.SpriteName = face;
        PressedSprite = face + "-down";
    }

    public void SetSelectedState(bool state)
    {
        if (Selectable)
            Background.Color = state ? SelectedColor : _unselectedColor;
    }

    /// <summary>Mirrors the touch box to the other side of the button, or back.</summary>
    public void InvertCollidersCenter(bool invert)
    {
        TouchBox box = Collider;
        box.Center = _initialColliderPos with { X = invert ? -_initialColliderPos.X : _initialColliderPos.X };
    }

    protected sealed override void OnCreated() => AwakeInternal();

    protected sealed override void OnFirstFrame() => StartInternal();

    protected virtual void AwakeInternal()
    {
        Collider.Pressed += OnPressed;
        _unselectedColor = Background.Color;
    }

    protected virtual void StartInternal()
    {
    }

    private void Resize(Vector2 size)
    {
        Vector2 old = Background.GetVector2Scale();
        TouchBox box = Collider;
        // Read before the background changes: a box that follows its widget would change with it.
        Vector3 oldBox = box.Size;
        float centerZ = box.Center.Z;
        Background.SetVector2Scale(size);
        var newBox = new Vector3(size.X / old.X * oldBox.X, size.Y / old.Y * oldBox.Y, 0f);
        box.Size = newBox;
        Vector2 part = Pivot switch
        {
            Pivot.TopLeft => new Vector2(0.5f, -0.5f),
            Pivot.Top => new Vector2(0f, -0.5f),
            Pivot.TopRight => new Vector2(-0.5f, -0.5f),
            Pivot.Center => Vector2.Zero,
            Pivot.BottomRight => new Vector2(-0.5f, 0.5f),
            _ => throw new ArgumentOutOfRangeException(nameof(Pivot), Pivot, null),
        };
        _initialColliderPos = box.Center = new Vector3(part.X * newBox.X, part.Y * newBox.Y, centerZ);
        foreach (Widget? widget in Content)
            if (widget != null)
                widget.SceneObject.LocalScale = new Vector3(size / old, 0f) * widget.SceneObject.LocalScale;
        SceneObject.Get<PressScale>()?.Restart();
    }
}
