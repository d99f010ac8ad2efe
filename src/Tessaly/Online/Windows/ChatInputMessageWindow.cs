using Engine.Widgets;
using Tessaly.Settings;
using Tessaly.UI;

namespace Tessaly.Online;

public enum WindowButtonType
{
    OkButton,
    CancelButton,
}

/// <summary>Where a line of chat is typed and its colour is chosen.</summary>
public sealed class ChatInputMessageWindow : Component
{
    /// <summary>The overlay shows this window at four fifths. Its parts make up for that, and are as large as those of any other.</summary>
    internal const float ContentScale = 1.25f;

    private Color _color = Color.White;
    private bool _isSettingSliders;

    /// <summary>After the window has hidden itself, with what was typed.</summary>
    public event Action<string, WindowButtonType>? Closed;

    public required Slider RedSlider { get; init; }

    public required Slider GreenSlider { get; init; }

    public required Slider BlueSlider { get; init; }

    /// <summary>Shows the colour; a click picks one at random.</summary>
    public required Sprite ColorPreviewSpite { get; init; }

    public required UIButtonAdv OkButton { get; init; }

    public required UIButtonAdv CancelButton { get; init; }

    public required TextField Input { get; init; }

    public required Sprite Background { get; init; }

    /// <summary>Whether the window shows.</summary>
    public bool Enable
    {
        get => SceneObject.IsActiveSelf;
        set
        {
            WindowStack.Set(this, value, () => Close(WindowButtonType.CancelButton));
            SceneObject.SetActive(value);
        }
    }

    public Vector3 Position { get => SceneObject.LocalPosition; set => SceneObject.LocalPosition = value; }

    public Vector3 Scale { get => SceneObject.LocalScale; set => SceneObject.LocalScale = value; }

    public int Height => (int)(Background.Height * ContentScale * Scale.X);

    /// <summary>The tag that gives a line the chosen colour.</summary>
    public string ColorHex => $"[{(int)(_color.R * 255f):X2}{(int)(_color.G * 255f):X2}{(int)(_color.B * 255f):X2}]";

    public void Show(string inputText, int maxChars)
    {
        Enable = true;
        Input.Value = "";
        Input.Placeholder = inputText;
        Input.CharacterLimit = maxChars;
    }

    public void Close(WindowButtonType button)
    {
        if (!Enable)
            return;
        Enable = false;
        Closed?.Invoke(Input.Value, button);
    }

    public void SetColor(Color color)
    {
        ColorPreviewSpite.Color = Input.TextColor = _color = color;
        _isSettingSliders = true;
        (RedSlider.Value, GreenSlider.Value, BlueSlider.Value) = (color.R, color.G, color.B);
        _isSettingSliders = false;
        OptionsStorage.ChatColorHex = ColorHex;
    }

    protected override void OnCreated()
    {
        OkButton.Clicked += OnSubmit;
        Input.AddSubmit(OnSubmit);
        CancelButton.Clicked += () => Close(WindowButtonType.CancelButton);
        ColorPreviewSpite.SceneObject.Add<TouchBox>().Clicked += PickAnyColor;
        foreach (Slider slider in (Slider[])[RedSlider, GreenSlider, BlueSlider])
            slider.Changed += OnSliderChanged;
        SetColor(HexStringToColor(OptionsStorage.ChatColorHex) ?? Color.White);
    }

    /// <summary>
    /// Whatever was clicked, the next letter belongs to the line: a builder's last click often comes after the key. That key itself is
    /// no letter of it, so the field is chosen late.
    /// </summary>
    protected override void OnLateFrame() => Input.IsSelected = true;

    private static Color? HexStringToColor(string text) =>
        string.Concat(text.Where(char.IsAsciiHexDigit)) is { Length: 6 } digits && Convert.FromHexString(digits) is var bytes
            ? new Color(bytes[0] / 255f, bytes[1] / 255f, bytes[2] / 255f)
            : null;

    private void OnSubmit() => Close(WindowButtonType.OkButton);

    private void OnSliderChanged(float value)
    {
        if (!_isSettingSliders)
            SetColor(new Color(RedSlider.Value, GreenSlider.Value, BlueSlider.Value));
    }

    private void PickAnyColor() => SetColor(new Color(Chance.Source.NextSingle(), Chance.Source.NextSingle(), Chance.Source.NextSingle()));
}
