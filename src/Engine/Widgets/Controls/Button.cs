namespace Engine.Widgets;

/// <summary>Shows on its face whether it is hovered, pressed or switched off, and reports clicks.</summary>
public class Button : Component
{
    private const float SunkUnits = 2f;
    private static readonly Color Usual = Color.White;
    private Sprite? _face;
    private string _normalSprite = "";
    private bool _isPressable = true;
    private bool _isPressed;
    private bool _isHovered;
    private bool _isSunk;

    /// <summary>The sprite that shows the state; the first one on the object or beneath it unless set.</summary>
    public Sprite? Face
    {
        get => Alive(_face) ?? (_face = SceneObject.GetInChildren<Sprite>(includeInactive: true));
        set => _face = value;
    }

    /// <summary>What the face shows while the button is pressed; nothing changes without it.</summary>
    public string PressedSprite { get; set; } = "";

    public Color HoverColor { get; set; } = new(1.16f, 1.16f, 1.16f);

    public Color PressedColor { get; set; } = new(0.86f, 0.86f, 0.86f);

    public Color DisabledColor { get; set; } = new(0.55f, 0.55f, 0.58f, 0.75f);

    /// <summary>False greys the button out and makes it ignore all input.</summary>
    public bool IsPressable
    {
        get => _isPressable;
        set
        {
            _isPressable = value;
            ShowState();
        }
    }

    /// <summary>Does what a click asks for.</summary>
    public virtual void OnClick()
    {
    }

    protected override void OnEnabled()
    {
        TouchBox box = SceneObject.GetOrAdd<TouchBox>();
        box.Hovered += OnHovered;
        AtDisable(() => box.Hovered -= OnHovered);
        box.Pressed += OnHeld;
        AtDisable(() => box.Pressed -= OnHeld);
        box.Clicked += OnTouchClicked;
        AtDisable(() => box.Clicked -= OnTouchClicked);
        ShowState();
    }

    protected override void OnDisabled()
    {
        _isHovered = _isPressed = false;
        ShowState();
    }

    private void OnHovered(bool isHovered)
    {
        _isHovered = isHovered;
        ShowState();
    }

    private void OnHeld(bool isPressed)
    {
        _isPressed = isPressed;
        ShowState();
    }

    private void OnTouchClicked()
    {
        if (_isPressable)
            OnClick();
    }

    private void ShowState()
    {
        if (SceneObject == null || Face is not { } face)
            return;
        bool isDown = _isPressed && _isPressable;
        if (PressedSprite != "")
        {
            if (face.SpriteName != PressedSprite)
                _normalSprite = face.SpriteName;
            face.SpriteName = isDown ? PressedSprite : _normalSprite;
        }
        face.Tint = !_isPressable ? DisabledColor : isDown ? PressedColor : _isHovered ? HoverColor : Usual;
        ShowStateOfContent(face.SceneObject, isDown && PressedSprite != "");
    }

    /// <summary>Captions and icons sink with the face.</summary>
    private void ShowStateOfContent(SceneObject face, bool isSunk)
    {
        float shift = isSunk == _isSunk ? 0f : isSunk ? -SunkUnits : SunkUnits;
        _isSunk = isSunk;
        for (int i = 0; i < face.Children.Count; i++)
        {
            if (face.Children[i].Get<Widget>() is not { } widget)
                continue;
            widget.Tint = _isPressable ? Usual : DisabledColor;
            if (shift != 0f)
                face.Children[i].LocalPosition += new Vector3(0f, shift, 0f);
        }
    }
}
