using Engine.Widgets;
using Tessaly.Store;
using Tessaly.Texts;

namespace Tessaly.Menus;

/// <summary>One row of settings: an icon, a name and the value, which is a text, a slider or the player's figure.</summary>
public class OptionWndItem : Component
{
    private static readonly Color EnabledColor = Color.White;
    private static readonly Color DisabledColor = new(0.5f, 0.5f, 0.5f);
    private static readonly Color HighlightedColor = new(0.55f, 1f, 0.45f);

    public event Action? Clicked;

    public required Sprite Icon { get; init; }

    public required Label Label { get; init; }

    /// <summary>The object that shows the value.</summary>
    public required SceneObject Value { get; init; }

    /// <summary>The box with a tick beside a value that is on or off.</summary>
    public Sprite? Mark { get; init; }

    public string Name
    {
        get => Label.Text;
        set => Label.Text = value;
    }

    /// <summary>False greys the row out and lets it take no click.</summary>
    public bool Enabled
    {
        get => Collider.IsEnabled;
        set
        {
            Collider.IsEnabled = value;
            Paint(value ? EnabledColor : DisabledColor);
        }
    }

    public bool IsHighlighted
    {
        set => Paint(value ? HighlightedColor : EnabledColor);
    }

    public TouchBox Collider => SceneObject.GetOrAdd<TouchBox>();

    public Slider? Slider => Value.Get<Slider>();

    /// <summary>The number beside a slider.</summary>
    public Label? ValueLabel => SceneObject.Find("ValueLabel")?.Get<Label>();

    public void SetIcon(string sprite) => Icon.SpriteName = sprite;

    /// <summary>Shows a skin, a text, the position of a slider, or on and off.</summary>
    public virtual void SetValue(object value)
    {
        if (!IsEnabled)
            return;
        switch (value)
        {
            case short:
                Value.GetInChildren<PlayerIcon>(includeInactive: true)!.Init(true);
                break;
            case string text:
                Value.Get<Label>()!.Text = text;
                break;
            case int or float:
                Slider!.Value = Convert.ToSingle(value);
                break;
            case bool isOn:
                SetValue(Language.Get(isOn ? "OptionWndItem_ENABLED" : "OptionWndItem_DISABLED"));
                Mark?.SpriteName = isOn ? "toggle-on" : "toggle-off";
                break;
            default:
                throw new ArgumentException("Invalid type of parameter", nameof(value));
        }
    }

    protected override void OnCreated()
    {
        // A slider takes its own clicks.
        if (Slider != null)
            return;
        Sprite back = SceneObject.Get<Sprite>()!;
        Collider.IsClickedOnce = Mark != null;
        Collider.Clicked += () => Clicked?.Invoke();
        Collider.Hovered += isHovered => back.Tint = isHovered ? FrontLook.Hover : Color.White;
    }

    private void Paint(Color color)
    {
        Icon.Color = Label.Color = color;
        Value.Get<Widget>()?.Color = color;
    }
}
