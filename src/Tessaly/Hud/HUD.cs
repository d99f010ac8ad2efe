using Tessaly.Ads;
using Tessaly.Foundation;
using Tessaly.Gameplay;
using Tessaly.Online;
using Tessaly.Settings;
using Tessaly.Store;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Hud;

/// <summary>
/// Everything that lies over the world while it is played: controls, hotbar, status rows, messages, the cursor on the aimed
/// block, and the windows. It says what the player wants; the game scene does it.
/// </summary>
public sealed partial class HUD : Component
{
    public const HUDComponents AllExceptToolbox = HUDComponents.All & ~HUDComponents.Toolbox;
    public const HUDComponents AllExceptChat = HUDComponents.All & ~HUDComponents.Chat;
    public const HUDComponents AllExceptCross = HUDComponents.All & ~HUDComponents.Cross;

    private bool _enabled;

    /// <summary>The parts that can be switched on and off.</summary>
    [Flags]
    public enum HUDComponents : ushort
    {
        None = 0,
        Toolbox = 1,
        Cross = 2,
        TopButtons = 4,
        JumpButton = 8,
        FlyButton = 16,
        Joystick = 32,
        Cursor = 64,
        Stats = 128,
        Chat = 256,
        SneakButton = 512,
        PositionInfo = 1024,
        All = 0xFFFF,
    }

    /// <summary>The template of the overlay.</summary>
    public static Template Template => HudTemplate.Instance;

    public static HUD? Instance => One<HUD>.Instance;

    /// <summary>Whether the overlay shows and takes input.</summary>
    public bool Enabled
    {
        get => _enabled;
        set
        {
            SetEnabled(HUDComponents.All, value);
            AdsService.CoverChanged -= OnBannerCoverChanged;
            if (!value)
                return;
            AdsService.CoverChanged += OnBannerCoverChanged;
            // A live banner comes and goes while the overlay is off, too.
            if (AdsService.Cover.IsShown != _isCovered)
                OnBannerCoverChanged(AdsService.Cover.IsShown, AdsService.Cover.Pivot, AdsService.Cover.Height);
            ShowAdBanner();
        }
    }

    private OverlayBanner Banner => field ??= new OverlayBanner(this);

    private static bool IsOnlyWatching => Multiplayer.Instance.IsReadOnlyGuest;

    /// <summary>Switches the parts to what the overlay isn't.</summary>
    public void SetEnabled(HUDComponents components) => SetEnabled(components, !_enabled);

    public void SetEnabled(HUDComponents components, bool value)
    {
        _enabled = value;
        if (Has(HUDComponents.Toolbox) && !IsOnlyWatching)
            Toolbox.Enabled = value;
        if (Has(HUDComponents.Stats))
            foreach (StatsUIBase row in Rows)
                row.Enabled = value;
        BottomRightButtons.SceneObject.SetActive(value);
        if (Has(HUDComponents.Cross) && OptionsStorage.IsSplitControlMode)
            Cross.SceneObject.SetActive(value);
        if (Has(HUDComponents.TopButtons))
            SetTopButtonsState(value);
        if (Has(HUDComponents.JumpButton))
            JumpButton.Enabled = value;
        if (Has(HUDComponents.FlyButton) && Alive(FlyButton) is { } fly)
            fly.Enabled = value;
        if (Has(HUDComponents.SneakButton))
            SneakButton.Enabled = value;
        if (Has(HUDComponents.Joystick))
            Joystick.Enabled = value;
        if (!Account.Instance.IsCompassUnlocked)
            PositionInfo.Enabled = false;
        else if (Has(HUDComponents.PositionInfo))
            PositionInfo.Enabled = value;
        if (Has(HUDComponents.Chat))
        {
            ChatWnd.Enabled = value && OptionsStorage.EnableChat;
            TopLeftButtons.Reposition();
            SystemMessagesWnd.Enabled = value;
        }

        bool Has(HUDComponents part) => (components & part) != 0;
    }

    /// <summary>Changes between turning the view with the mouse and dragging the world with the pointer.</summary>
    public void SwitchMouseLook()
    {
        OptionsStorage.IsSplitControlMode = !OptionsStorage.IsSplitControlMode;
        Cross.SceneObject.SetActive(OptionsStorage.IsSplitControlMode);
        HideHighlightBlock(null, default);
        TellOfFreeMouse();
    }

    public void SetTopButtonsState(bool value)
    {
        if (Globals.IsMultiplayerMode)
        {
            ChatButton.Enabled = ToggleChatButton.Enabled = value && OptionsStorage.EnableChat;
            TopLeftButtons.Reposition();
            PlayerListButton.Enabled = value;
        }
        else
        {
            TopLeftButtons.SceneObject.SetActive(false);
        }
        MenuButton.Enabled = value;
    }

    /// <summary>Opens a window of the toolbox, or closes it; the rest of the overlay makes room for it.</summary>
    public void ShowToolboxWindow(Toolbox.WindowType type)
    {
        SetEnabled(AllExceptToolbox, type == Toolbox.WindowType.None);
        Toolbox.ShowToolboxWindow(type);
        if (type == Toolbox.WindowType.None)
            ShowAdBanner();
    }

    /// <summary>Places the banner of this screen. There is none while the ads have no configuration.</summary>
    public void ShowAdBanner() => Banner.Show(_hotbarsTopY, Globals.IsMultiplayerMode && Multiplayer.Instance is { IsReadOnly: true });

    public void HideBanner() => AdsManager.HideAllBannerAds(false);

    protected override void OnCreated()
    {
        One.Claim(this, "Duplicate HUD object!");
        AtEnd(() => AdsService.CoverChanged -= OnBannerCoverChanged);
        FadeObject.SceneObject.SetActive(true);
        CubeCursor.Enabled = false;
        AtEnd(() => Alive(CubeCursor)?.SceneObject.Destroy());
        if (ProgressBar.Instance == null)
            ProgressBarTemplate.Instance.Clone();
    }

    protected override void OnFirstFrame()
    {
        if (!OptionsStorage.IsSplitControlMode)
            Cross.SceneObject.SetActive(false);
        ShrinkControls();
        AdsService.RemoveAdsBtnClick += OnRemoveAdsBtnClick;
        AtEnd(() => AdsService.RemoveAdsBtnClick -= OnRemoveAdsBtnClick);
        Screen.Resized += OnScreenResized;
        AtEnd(() => Screen.Resized -= OnScreenResized);
    }

    /// <summary>One press too many frees the mouse for all games to come, and nothing else says why the view stands still.</summary>
    private void TellOfFreeMouse()
    {
        string notice = Language.Format("HUD_MOUSE_FREE", Input.GetName(Key.M));
        SystemMessagesWnd.End(notice);
        if (!OptionsStorage.IsSplitControlMode)
            SystemMessagesWnd.Add(notice);
    }
}
