using Engine.Widgets;
using Tessaly.Foundation;
using Tessaly.Sounds;

namespace Tessaly.UI;

/// <summary>Asks for a text.</summary>
public class InputWnd : DialogWnd
{
    private const int RaisedDepth = 100;
    private const float CoveredScale = 0.8f;
    private string _prevText = "";
    private Panel? _uiPanel;
    private int _initialPanelDepth;

    public required TextField Input { get; init; }

    /// <summary>The fonts of the text, by the last argument of <see cref="Show(string, string, string, bool, string, string, int, KeyboardKind, bool, bool, bool, bool, bool)"/>.</summary>
    public Font? BitmapFont { get; set; }

    public Font? TrueTypeFont { get; set; }

    /// <summary>
    /// Once for each time the window is closed, with what was typed. Only a password keeps the blanks around it. The base event stays
    /// silent.
    /// </summary>
    public new event Action<Result, string>? Closed;

    /// <param name="message">Stands above the field; none hides it.</param>
    /// <param name="inputText">Put into the field when <paramref name="showText"/> is set.</param>
    /// <param name="maxChars">0 or less sets no limit.</param>
    /// <param name="focus">The player can write at once.</param>
    /// <param name="changePanelDepth">Raises the field over everything else while the window shows.</param>
    public virtual void Show(string wndName, string? message, string inputText, bool showText, string? leftBtn, string? rightBtn,
        int maxChars, KeyboardKind type, bool isPassword, bool focus, bool multiLine, bool changePanelDepth, bool trueTypeFont)
    {
        FindPanel();
        if (changePanelDepth && _uiPanel != null)
            _uiPanel.Depth = RaisedDepth;
        Input.Label.Font = (trueTypeFont ? TrueTypeFont : BitmapFont) ?? Font.Default;
        Input.IsMultiLine = multiLine && !isPassword;
        Input.Keyboard = type;
        Message?.SceneObject.SetActive(!string.IsNullOrEmpty(message));
        Input.CharacterLimit = maxChars;
        Input.IsPassword = isPassword;
        Input.Value = showText ? inputText : "";
        Show(wndName, message, leftBtn, rightBtn, 1f);
        SetFocusOnInput(focus);
        OnBannerCoverShowenChanged();
    }

    /// <summary>
    /// Lets the player write from the next frame on: the key that opened the window is no letter of the text, and neither are the
    /// keys of a player whom the window surprised.
    /// </summary>
    public void SetFocusOnInput(bool focus) => this.DelayedStart(() =>
    {
        Input.IsTouchable = true;
        if (!focus)
            return;
        Input.IsSelected = true;
        Input.SelectAll();
    }, Wait.Until(static () => !FirstLook.IsOn));

    /// <summary>Puts back what the field held when the window was closed, for a second try.</summary>
    public void SetPrevText() => Input.Value = _prevText;

    public void SubscribeOnVirtualSubmit()
    {
        Input.AddSubmit(OnSubmit);
        SetFocusOnInput(true);
    }

    public virtual void OnSubmit() => PlayerInputOnReturnBtnPressed();

    public virtual void OnInputSelect(bool state)
    {
    }

    public override void Hide()
    {
        Input.RemoveSubmit(OnSubmit);
        base.Hide();
        if (_uiPanel != null)
            _uiPanel.Depth = _initialPanelDepth;
    }

    protected override void OnClosed(Result result)
    {
        Audio.PlayButtonClick();
        string text = Input.IsPassword ? Input.Value : Input.Value.Trim();
        if (result == Result.LeftButton && text.Length == 0)
            Logger.LogWarning(Logger.LogComponents.GUI, "Input is empty");
        if (HideOnClose)
            Hide();
        _prevText = text;
        Closed?.Invoke(result, text);
    }

    protected override void ChangePosition()
    {
        base.ChangePosition();
        if (Background != null)
            Position = Position with { Y = 0f };
        Input.AddSubmit(OnSubmit);
    }

    protected override void OnCreated()
    {
        BannerCover.Changed += OnBannerCoverShowenChanged;
        AtEnd(() => BannerCover.Changed -= OnBannerCoverShowenChanged);
        Input.SelectionChanged += OnInputSelect;
        base.OnCreated();
    }

    private void OnBannerCoverShowenChanged() => SceneObject.LocalScale = new Vector3(BannerCover.IsShown ? CoveredScale : 1f);

    private void FindPanel()
    {
        if (_uiPanel != null)
            return;
        _uiPanel = Input.Label.SceneObject.GetInParents<Panel>() ?? SceneObject.Add<Panel>();
        _initialPanelDepth = _uiPanel.Depth;
    }
}
