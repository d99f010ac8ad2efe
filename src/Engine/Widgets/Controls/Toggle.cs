namespace Engine.Widgets;

/// <summary>A switch that a click turns on and off. Of those in a group only one is on.</summary>
public sealed class Toggle : Component
{
    private static readonly List<Toggle> Live = [];
    private bool _value;

    /// <summary>Shows the state by its sprite; optional.</summary>
    public Sprite? Mark { get; set; }

    public string OnSprite { get; set; } = "toggle-on";

    public string OffSprite { get; set; } = "toggle-off";

    public Label? Caption { get; set; }

    /// <summary>Toggles with the same number other than 0 take turns.</summary>
    public int Group { get; set; }

    public bool Value
    {
        get => _value;
        set
        {
            if (_value == value)
                return;
            _value = value;
            Show();
            if (value && Group != 0)
                SwitchOthersOff();
            Changed?.Invoke(value);
        }
    }

    public event Action<bool>? Changed;

    /// <summary>The player clicked, before the value changes.</summary>
    public event Action? Clicked;

    protected override void OnEnabled()
    {
        Live.Add(this);
        TouchBox box = SceneObject.GetOrAdd<TouchBox>();
        box.IsClickedOnce = true;
        box.Clicked += OnClicked;
        AtDisable(() => box.Clicked -= OnClicked);
        box.Hovered += OnHovered;
        AtDisable(() => box.Hovered -= OnHovered);
        Show();
    }

    protected override void OnDisabled() => Live.Remove(this);

    private void OnClicked()
    {
        Clicked?.Invoke();
        Value = !_value || Group != 0;
    }

    private void OnHovered(bool isHovered)
    {
        if (Mark != null)
            Mark.Tint = isHovered ? new Color(1.16f, 1.16f, 1.16f) : Color.White;
    }

    private void SwitchOthersOff()
    {
        for (int i = Live.Count - 1; i >= 0; i--)
            if (Live[i] != this && Live[i].Group == Group)
                Live[i].Value = false;
    }

    private void Show()
    {
        if (Mark != null)
            Mark.SpriteName = _value ? OnSprite : OffSprite;
    }
}
