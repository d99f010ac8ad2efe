using Engine.Widgets;
using Tessaly.Sounds;
using Tessaly.Store;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Hud;

/// <summary>Asks the dead player how to go on. Whoever shows it hides it and does what was chosen.</summary>
public sealed class DieWnd : Component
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
    public UITablePositioned Content { get; set; } = null!;

    public Sprite WndBackground { get; set; } = null!;

    public UIButtonAdv ResurrectBtn { get; set; } = null!;

    public UIButtonAdv RespawnBtn { get; set; } = null!;

    public UIButtonAdv QuitBtn { get; set; } = null!;

    public UIButtonAdv BuyCompassBtn { get; set; } = null!;

    /// <summary>The offer of a compass, with its hint.</summary>
    public SceneObject CompassGroup { get; set; } = null!;

    /// <summary>Says where the player died; its text comes from the game.</summary>
    public Label DieLbl { get; set; } = null!;

    public Label CompassHint { get; set; } = null!;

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
        if (ResurrectBtn.Enabled)
            ResurrectBtn.Text = string.Format(Language.Get("DieWnd_Resurrect"), Account.Instance.Resurrections);
        StartRoutine(WndBackground.FitTo(Content, Border));
    }

    public void Close() => Visible = false;

    protected override void OnCreated()
    {
        Bind(QuitBtn, Result.QuitToTitle);
        Bind(RespawnBtn, Result.Respawn);
        Bind(ResurrectBtn, Result.Resurrect);
        ResurrectBtn.Enabled = StoreManager.Instance.IsResurrectionsAvailable;
        if (Account.Instance.IsCompassUnlocked || !StoreManager.Instance.IsCompassAvailable)
        {
            CompassGroup.SetActive(false);
        }
        else
        {
            Account.Instance.CompassUnlocked += HideCompassOffer;
            AtEnd(() => Account.Instance.CompassUnlocked -= HideCompassOffer);
            Bind(BuyCompassBtn, Result.BuyCompass);
        }
        Visible = false;
        QuitBtn.Text = Language.Get("DieWnd_MainMenu");
        RespawnBtn.Text = Language.Get("DieWnd_Respawn");
        BuyCompassBtn.Text = Language.Get("DieWnd_BuyCompass");
        CompassHint.Text = Language.Get("DieWnd_CompassHint");
    }

    private void HideCompassOffer()
    {
        Account.Instance.CompassUnlocked -= HideCompassOffer;
        CompassGroup.SetActive(false);
    }

    private void Bind(UIButtonAdv button, Result result) => button.Clicked += () =>
    {
        Audio.PlayButtonClick();
        Closed?.Invoke(result);
    };
}
