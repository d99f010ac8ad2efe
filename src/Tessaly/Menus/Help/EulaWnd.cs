/*
 * Shows the agreement and reports how the player leaves it. Both buttons go through Close, which
 * hides the page and then raises Closed with the result; Back hides it and raises Left, so leaving
 * counts as no answer. OnCreated fills in the text that OnFirstFrame measures for the scroll bar.
 */
using Engine.Widgets;
using Tessaly.Sounds;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>The rules for playing together, to be accepted or declined.</summary>
public sealed class EulaWnd : MenuPage
{
    public enum Result
    {
        Accept,
        Decline,
    }

    public event Action<Result>? Closed;

    /// <summary>The player went back with the escape key, without an answer.</summary>
    public event Action? Left;

    public required UIButtonAdv AcceptButton { get; init; }

    public required UIButtonAdv DeclineButton { get; init; }

    public required UIScrollViewAdv ScrollView { get; init; }

    public required Label Label { get; init; }

    public void OnClosed() => Close(DeclineButton, Result.Decline);

    protected override void OnCreated()
    {
        if (Language.Find("eula") is { } text)
            Label.Text = text;
        else
            EngineLog.Error("Did not load EULA text!");
        DefaultButton = AcceptButton;
        Back = () =>
        {
            Enabled = false;
            Left?.Invoke();
        };
        AcceptButton.Clicked += () => Close(AcceptButton, Result.Accept);
        DeclineButton.Clicked += OnClosed;
    }

    protected override void OnFirstFrame()
    {
        ScrollView.ResetPosition();
        ScrollView.VerticalBar!.SceneObject.SetActive(Label.Height > ScrollView.Panel.ClipSize.Y);
    }

    // The text holds no control that the keys could move to.
    protected override void OnFrame()
    {
        // Up and Down together cancel out.
        if (Input.WasRepeated(Key.Up) != Input.WasRepeated(Key.Down))
            ScrollView.Scroll(Input.WasRepeated(Key.Up) ? 1f : -1f);
    }

    private void Close(UIButtonAdv button, Result result)
    {
        // Drops the answer when its button is not active, as OnClosed can also be called from
        // outside.
        if (!button.SceneObject.IsActive)
            return;
        Audio.PlayButtonClick();
        // Hidden before the event, so that a handler may show the page again at once.
        Enabled = false;
        Closed?.Invoke(result);
    }
}
