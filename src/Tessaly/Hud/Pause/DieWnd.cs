/*
 * Turns the buttons of the death window into results for whoever listens to Closed. OnCreated
 * binds the buttons, decides which offers stand and leaves the window hidden; Show brings it up
 * with a fresh count and a fitted background. No button hides the window, so a listener has to
 * call Close.
 */
using Engine.Widgets;
using Tessaly.Sounds;
using Tessaly.Store;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Hud;

/// <summary>Asks the dead player how to go on. Whoever shows it hides it and does what was chosen.</summary>
public sealed class DieWnd : Component, IAnswered
{
    public enum Result
    {
        Resurrect = 0,
        Respawn = 1,
        BuyCompass = 2,
        QuitToTitle = 3,
    }

    private const int Border = 26;

    public static bool IsShowing => WindowStack.IsShowing<DieWnd>();

    /// <summary>The column of the buttons and texts.</summary>
    public required UITablePositioned Content { get; init; }

    public required Sprite WndBackground { get; init; }

    public required UIButtonAdv ResurrectBtn { get; init; }

    public required UIButtonAdv RespawnBtn { get; init; }

    public UIButtonAdv EnterButton => RespawnBtn;

    public required UIButtonAdv QuitBtn { get; init; }

    public required UIButtonAdv BuyCompassBtn { get; init; }

    /// <summary>The offer of a compass, with its hint.</summary>
    public required SceneObject CompassGroup { get; init; }

    /// <summary>Says where the player died; its text comes from the game.</summary>
    public required Label DieLbl { get; init; }

    public required Label CompassHint { get; init; }

    /// <summary>
    /// Scene object and window stack change together, because IsShowing asks the stack alone.
    /// </summary>
    public bool Visible
    {
        set
        {
            SceneObject.SetActive(value);
            WindowStack.Set(this, value);
        }
    }

    public event Action<Result>? Closed;

    public void Show()
    {
        Visible = true;
        // The count of resurrections can differ from one death to the next, so this text is set at
        // each showing and not with the others in OnCreated.
        if (ResurrectBtn.Enabled)
            ResurrectBtn.Text = string.Format(Language.Get("DieWnd_Resurrect"), Account.Instance.Resurrections);
        // Fitted at every showing, since the compass offer may have gone in the meantime and left
        // the column shorter.
        StartRoutine(WndBackground.FitTo(Content, Border));
    }

    public void Close() => Visible = false;

    protected override void OnCreated()
    {
        Bind(QuitBtn, Result.QuitToTitle);
        Bind(RespawnBtn, Result.Respawn);
        Bind(ResurrectBtn, Result.Resurrect);
        ResurrectBtn.Enabled = StoreManager.Instance.IsResurrectionsAvailable;
        // The offer stands only while the compass is both still locked and on sale; otherwise its
        // button is not even bound.
        if (Account.Instance.IsCompassUnlocked || !StoreManager.Instance.IsCompassAvailable)
        {
            CompassGroup.SetActive(false);
        }
        else
        {
            Account.Instance.CompassUnlocked += HideCompassOffer;
            // The account is shared and can outlive this window. Without this it would keep the
            // window in memory and call it after its end.
            AtEnd(() => Account.Instance.CompassUnlocked -= HideCompassOffer);
            Bind(BuyCompassBtn, Result.BuyCompass);
        }
        // Goes through the property, so that the stack also learns that the window is not showing.
        Visible = false;
        QuitBtn.Text = Language.Get("DieWnd_MainMenu");
        RespawnBtn.Text = Language.Get("DieWnd_Respawn");
        BuyCompassBtn.Text = Language.Get("DieWnd_BuyCompass");
        CompassHint.Text = Language.Get("DieWnd_CompassHint");
    }

    private void HideCompassOffer() => CompassGroup.SetActive(false);

    /// <summary>
    /// The click sounds even when nobody listens to Closed.
    /// </summary>
    private void Bind(UIButtonAdv button, Result result) => button.Clicked += () =>
    {
        Audio.PlayButtonClick();
        Closed?.Invoke(result);
    };
}
