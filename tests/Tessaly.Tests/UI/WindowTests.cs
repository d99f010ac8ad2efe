/*
 * Opens the message, dialog and input windows and the loading panel, closes them by button, key or
 * code, and checks the answers, sounds and sizes that follow. Make clones a window from its
 * template in a hidden state, Show opens it, and Closed delivers the result. Open windows, Escape,
 * sounds and banners run through static members, so a test must leave nothing open or subscribed
 * behind it.
 */
using Engine.Widgets;
using Tessaly.Ads;
using Tessaly.Gameplay;
using Tessaly.Settings;
using Tessaly.Sounds;
using Tessaly.UI;

namespace Tessaly.Tests.UI;

/// <summary>
/// Classes of one xUnit collection don't run in parallel, which the static state used here depends
/// on.
/// </summary>
[Collection(ApplicationCollection.Name)]
public sealed class WindowTests : IDisposable
{
    private readonly TestApplication _application = new();
    private readonly SceneObject _root = new("UI");
    private readonly List<string> _sounds = [];

    public WindowTests()
    {
        OptionsStorage.Init();
        new SceneObject("Audio").Add<Audio>();
        Audio.Played += _sounds.Add;
    }

    /// <summary>
    /// Audio.Played is static and would keep this list alive and filling after the test. A delegate
    /// for the same list and method equals the one from the constructor, so it is found and
    /// removed.
    /// </summary>
    public void Dispose()
    {
        Audio.Played -= _sounds.Add;
        _application.Dispose();
    }

    [Fact]
    public void The_hint_of_an_empty_field_does_not_look_typed()
    {
        DialogWnd window = Make<DialogWnd>(WindowTemplates.Dialog);
        TextField field = Look.Field(window.SceneObject, "Password", "If you want one", 0f, 0f);
        window.Show("Title", "Message", 1f);
        _application.Step(3);
        // What is seen is the product of colour and tint, so neither of them alone would tell the
        // hint from typed text.
        Assert.Equal(field.PlaceholderColor, field.Label.Color * field.Label.Tint);

        field.Value = "typed";
        Assert.Equal(field.TextColor, field.Label.Color * field.Label.Tint);
    }

    [Theory]
    [InlineData("ok", DefaultWnd.Result.LeftButton)]
    [InlineData("cancel", DefaultWnd.Result.RightButton)]
    [InlineData("escape", DefaultWnd.Result.RightButton)]
    [InlineData("code", DefaultWnd.Result.MiddleButton)]
    public void Each_way_to_close_gives_one_click_and_one_answer(string way, DefaultWnd.Result expected)
    {
        DialogWnd window = Make<DialogWnd>(WindowTemplates.Dialog);
        var answers = new List<(DefaultWnd.Result, bool WasShown)>();
        // Notes whether the window was still enabled when the answer came: it must be hidden
        // first, so that a listener can open the next one.
        window.Closed += answer => answers.Add((answer, window.Enabled));
        window.Show("Title", "Message", 1f);
        // Showing an open window again must not lead to a second answer.
        window.Show("Title", "Message", 1f);
        _application.Step(3);
        Assert.True(DefaultWnd.IsShowing);

        switch (way)
        {
            case "ok":
                Click(window.OkButton);
                break;
            case "cancel":
                Click(window.CancelButton!);
                break;
            case "escape":
                Input.Press(Key.Escape);
                _application.Step();
                break;
            default:
                // Closing by code passes the given result on and plays the click as well.
                window.Close(expected);
                break;
        }
        // One Escape too many: the window is closed, so neither an answer nor a sound may be
        // added.
        PlayerInput.OnEscapePressed();

        Assert.Equal([(expected, false)], answers);
        Assert.Equal([AudioContainer.ButtonClick.Name], _sounds);
        Assert.False(DefaultWnd.IsShowing);
    }

    [Fact]
    public void Escape_closes_one_window_after_the_other_from_the_top()
    {
        MessageWnd first = Make<MessageWnd>(WindowTemplates.Message);
        DialogWnd second = Make<DialogWnd>(WindowTemplates.Dialog);
        var closed = new List<string>();
        first.Closed += _ => closed.Add("first");
        second.Closed += _ => closed.Add("second");
        first.Show("A", "a");
        second.Show("B", null, 1f);
        Assert.False(first.CancelButton?.Enabled ?? false);
        // A null message switches its label off, so no empty space is left for it.
        Assert.False(second.Message!.SceneObject.IsActiveSelf);

        // The window shown last is on top and goes first; each Escape closes only one.
        PlayerInput.OnEscapePressed();
        Assert.Equal(["second"], closed);
        Assert.True(DefaultWnd.IsShowing);
        PlayerInput.OnEscapePressed();
        Assert.Equal(["second", "first"], closed);
        Assert.False(DefaultWnd.IsShowing);
    }

    [Fact]
    public void A_prompt_lies_over_the_window_before_it_every_time()
    {
        MessageWnd below = Make<MessageWnd>(WindowTemplates.Message);
        InputWnd prompt = Make<InputWnd>(WindowTemplates.Input);
        below.Show("A", "a");
        // The second round matters: the prompt must rise above the window again after it has been
        // hidden, not only when it is first shown.
        for (int i = 0; i < 2; i++)
        {
            prompt.Show("B", null, "", false, "OK", "Cancel", 0, KeyboardKind.Default, false, true, false, false, false);
            Assert.True(prompt.SceneObject.Get<Panel>()!.Depth > below.SceneObject.Get<Panel>()!.Depth);
            prompt.Hide();
        }
    }

    [Fact]
    public void The_background_is_as_high_as_the_content_and_its_border()
    {
        DialogWnd window = Make<DialogWnd>(WindowTemplates.Dialog);
        window.Show("Title", string.Join(' ', Enumerable.Repeat("words that need many lines", 12)), 1f);
        _application.Step(3);
        // The cast cuts the fraction off, as the window's own height is a whole number.
        Assert.Equal((int)(WidgetBounds.Measure(window.Content!.SceneObject).Size.Y + window.Border), window.Background!.Height);
        // Makes sure that the 60 words really stretched the window, as the check before would also
        // hold for a small one.
        Assert.True(window.Background.Height > 250);
    }

    [Fact]
    public void An_input_window_answers_with_what_was_written()
    {
        InputWnd window = Make<InputWnd>(WindowTemplates.Input);
        var answers = new List<(DefaultWnd.Result, string)>();
        window.Closed += (answer, text) => answers.Add((answer, text));
        // The 5 is the character limit, which cuts "seven letters" down to "seven".
        void Show() => window.Show("Title", "", "", false, "OK", "Cancel", 5, KeyboardKind.Default, false, true, false, true, false);
        Show();
        Panel panel = window.Input.Label.SceneObject.GetInParents<Panel>()!;
        // An open window lifts the panel of its field to 100, and closing puts it back to the
        // depth of the template.
        Assert.Equal(100, panel.Depth);
        Click(window.OkButton);
        Assert.Equal(WindowTemplates.PanelDepth, panel.Depth);

        Show();
        // The field gets the keys some frames after Show, and typing before that would be lost.
        _application.Step(10);
        Assert.True(Input.IsTextFocused);
        Input.Type("seven letters");
        _application.Step();
        Input.Press(Key.Enter);
        _application.Step();
        Assert.Equal([(DefaultWnd.Result.LeftButton, ""), (DefaultWnd.Result.LeftButton, "seven")], answers);
        Assert.False(Input.IsTextFocused);

        Show();
        Assert.Equal("", window.Input.Value);
        // The field opens empty; the last answer returns only on request.
        window.SetPrevText();
        Assert.Equal("seven", window.Input.Value);
    }

    [Fact]
    public void An_input_window_makes_room_for_a_banner()
    {
        AdsService service = new SceneObject("Ads").Add<AdsService>();
        InputWnd window = Make<InputWnd>(WindowTemplates.Input);
        window.ChangeSize = true;
        // The banner is there before the window, so Show itself has to shrink it to 0.8. Hiding
        // the banner then has to restore an open window.
        AdsManager.OnShowBannerCover(AdProvider.Appodeal, AdPivot.BottomCentered, 50);
        window.Show("Title", "", "", false, "OK", "Cancel", 0, KeyboardKind.Default, false, true, false, false, false);
        Assert.Equal(0.8f, window.SceneObject.LocalScale.X);
        AdsManager.OnBannerAdHide(true);
        Assert.Equal(1f, window.SceneObject.LocalScale.X);
        service.SceneObject.DestroyNow();
    }

    [Fact]
    public void The_loading_panel_shows_percentages_and_can_be_left_while_it_shows()
    {
        _root.Add<LoadingBanner>();
        ProgressBar panel = ProgressBarTemplate.Instance.Clone<ProgressBar>(_root);
        var cancelled = 0;
        panel.CancelButtonClicked += () => cancelled++;
        panel.SetProgress(20, "A");
        // An empty title changes the number alone and keeps "A".
        panel.SetProgress(40, "");
        Label percent = panel.SceneObject.Find("Slider/PercentageLabel")!.Get<Label>()!;
        Assert.Equal(("A", "40%", 40), (panel.TitleLabel, percent.Text, panel.Progress));
        // A label without progress hides the percentage.
        panel.SetLabel("B");
        Assert.False(percent.SceneObject.IsActive);

        // A hidden panel ignores Escape and keeps its progress.
        panel.Enabled = false;
        PlayerInput.OnEscapePressed();
        Assert.Equal((0, 40), (cancelled, panel.Progress));

        panel.SetProgress(50, null);
        // While a fullscreen ad is showing, Escape does not cancel the loading. The flag is static
        // and is reset before the next check.
        AdsManager.IsDisplayingFullscreenAds = true;
        PlayerInput.OnEscapePressed();
        AdsManager.IsDisplayingFullscreenAds = false;
        Assert.Equal(0, cancelled);
        PlayerInput.OnEscapePressed();
        Assert.Equal((1, 0, false), (cancelled, panel.Progress, panel.Enabled));
        Assert.Single(_sounds);

        // There is one panel at a time: a second clone destroys itself and the first stays the
        // instance.
        SceneObject another = ProgressBarTemplate.Instance.Clone(_root);
        Assert.True(another.IsDestroyed);
        Assert.Same(panel, ProgressBar.Instance);
    }

    /// <summary>
    /// The clone starts inactive, so it is Show that brings the window up.
    /// </summary>
    private T Make<T>(Template template) where T : Component => template.Clone<T>(_root, isActive: false);

    private static void Click(UIButtonAdv button) => button.OnClick();
}
