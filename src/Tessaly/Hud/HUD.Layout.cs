using Engine.Widgets;
using Tessaly.Ads;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Gameplay;
using Tessaly.Settings;
using Tessaly.Store;
using Tessaly.UI;

namespace Tessaly.Hud;

// Puts the overlay in order once the world stands, and again when the window or the hand changes.
public sealed partial class HUD
{
    private const float ScaleGeneral = 1.25f;

    /// <summary>A message takes as many rows as it needs, which is one in the chat of a wide window. No player may fill the screen.</summary>
    private const int MostRows = 6;

    private const float LeftHandedShift = 80f;
    private const float ControlsMargin = 8f;
    private const float RowsReach = 274f;
    private const float CompassAtTop = -30f;
    private const float CompassBelowRows = -124f;
    private const float NoticesAtTop = -80f;
    private const float NoticesBelowCompass = -150f;
    private bool _toolboxInitialized;
    private bool _isCovered;
    private float _hotbarsTopY;
    private Vector3 _defaultButtonScale = Vector3.One;

    /// <summary>The overlay is laid out and can be used.</summary>
    public event Action? Initialized;

    /// <summary>False while the world is still being built.</summary>
    public bool IsLaidOut { get; private set; }

    /// <summary>The height of the menu button in screen pixels.</summary>
    public int MenuButtonHeight =>
        (int)MathF.Ceiling(MenuButton.SceneObject.Scale.X * MenuButton.Background.Height / Tools.Ratio);

    private static int NoticesWidth => (int)MathF.Floor(Tools.Resolution.X * 0.34f);

    /// <summary>Begins the layout; <see cref="Initialized"/> tells when it is done.</summary>
    public void Init()
    {
        Toolbox.Initialized += top =>
        {
            _hotbarsTopY = top;
            _toolboxInitialized = true;
        };
        Account.Instance.CompassUnlocked += OnCompassUnlocked;
        AtEnd(() => Account.Instance.CompassUnlocked -= OnCompassUnlocked);
        StartRoutine(LayOut());
    }

    /// <summary>Applies the chosen hand.</summary>
    public void SetLeftRightHandedMode() => StartRoutine(ChangeHand(OptionsStorage.IsLeftHandedMode));

    /// <summary>Puts the chat below the status rows. Who may only watch a room has no hotbar.</summary>
    public void InitChatWindow()
    {
        ChatAnchor.IsEnabled = true;
        if (Globals.IsMultiplayerMode)
        {
            if (!IsOnlyWatching)
                return;
            Toolbox.Enabled = false;
            Player.Instance!.Inventory.CurrentItem = null;
            Player.Instance.Model.ItemGo!.ItemStack = null;
            return;
        }
        if (Globals.IsSurvival)
            ChatAnchor.Container = ArmorUI.Enabled ? ArmorUI.FirstSprite : HungerUI.FirstSprite;
        else
            ChatAnchor.Side = Side.TopLeft;
        if (Globals.IsSurvival && Banner.AdvertisementParent == Parent.Stats)
            ShowAdBanner();
        this.DelayedStart(() => ChatAnchor.IsEnabled = false, 0.5f);
    }

    private void ShrinkControls()
    {
        _defaultButtonScale = BottomRightButtons.SceneObject.LocalScale / ScaleGeneral;
        BottomRightButtons.SceneObject.LocalScale = _defaultButtonScale;
        TopLeftButtons.SceneObject.LocalScale /= ScaleGeneral;
        TopRighButtons.LocalScale /= ScaleGeneral;
        foreach (StatsUIBase row in Rows)
            row.Scale /= ScaleGeneral;
        Toolbox.SceneObject.LocalScale /= ScaleGeneral;
        Joystick.SetScale(Joystick.SceneObject.LocalScale / ScaleGeneral);
        _topButtonPosition = SneakButton.SceneObject.LocalPosition;
        _bottomButtonPosition = JumpButton.SceneObject.LocalPosition;
    }

    private IEnumerator<Wait?> LayOut()
    {
        if (Globals.IsSurvival)
        {
            FlyButton.SceneObject.Destroy();
            _topButtonPosition.Y *= 0.5f;
            SneakButton.SceneObject.LocalPosition = _topButtonPosition;
        }
        yield return null;
        yield return Wait.EndOfFrame;

        SubscribeButtons();
        Toolbox.Init();
        while (!_toolboxInitialized && !IsOnlyWatching)
            yield return Wait.EndOfFrame;

        // The chat comes first: its area belongs to the borders that the hand sets.
        InitChat();
        yield return StartRoutine(ChangeHand(OptionsStorage.IsLeftHandedMode));

        SystemMessagesWnd.Init(NoticesWidth, 4, MostRows, 5, Pivot.Right);
        TellOfFreeMouse();
        if (!Globals.IsSurvival)
            foreach (StatsUIBase row in Rows)
                row.SceneObject.Destroy();
        IsLaidOut = true;
        Initialized?.Invoke();
    }

    /// <summary>In a window too narrow for all of them side by side, the controls stand above the hotbar.</summary>
    private void LiftControls()
    {
        Hotkeys strip = Toolbox.Hotkeys;
        float scale = strip.SceneObject.Scale.X;
        bool isCrowded = strip.Reach * scale + MathF.Max(Joystick.Size.X, JumpButton.Scale.X) > Tools.Resolution.X * 0.5f;
        float lift = isCrowded ? strip.BackOuter.Height * scale + ControlsMargin : 0f;
        BottomRightButtons.PixelOffset = new Vector2(0f, ControlsMargin + lift);
        Joystick.SetLift(lift);
    }

    /// <summary>
    /// Where the rows of health, hunger and armour reach too far into the middle, the compass stands below them, and the notices
    /// below the compass.
    /// </summary>
    private void PlaceCompass()
    {
        float room = (Tools.Resolution.X - PositionInfo.Background.Width) * 0.5f;
        bool isCrowded = Globals.IsSurvival && room < RowsReach;
        Lower(PositionInfo, isCrowded ? CompassBelowRows : CompassAtTop);
        Lower(SystemMessagesWnd, isCrowded && Account.Instance.IsCompassUnlocked ? NoticesBelowCompass : NoticesAtTop);

        static void Lower(Component part, float y)
        {
            ScreenAnchor anchor = part.SceneObject.Get<ScreenAnchor>()!;
            anchor.PixelOffset = anchor.PixelOffset with { Y = y };
        }
    }

    private void InitChat()
    {
        ChatAnchor.Place();
        // It ends above the cross.
        ChatWnd.Init(
            (int)(Tools.Resolution.X / 2f), (int)(Tools.Resolution.Y / 3f), Constants.MaxVisibleChatMessagesCount, MostRows, Pivot.Left);
        // Nobody chats alone, so the world keeps that part of the screen.
        if (!Globals.IsMultiplayerMode)
            ChatWnd.CollidersRect = default;
    }

    private IEnumerator<Wait?> ChangeHand(bool isLeftHand)
    {
        LiftControls();
        PlaceCompass();
        BottomRightButtons.Side = isLeftHand ? Side.TopLeft : Side.TopRight;
        BottomRightButtons.RelativeOffset = new Vector2(isLeftHand ? 0.005f : -0.005f, 0.02f);
        foreach (UIButtonAdv button in new UIButtonAdv[] { JumpButton, SneakButton, FlyButton })
            if (Alive(button) != null)
                button.SceneObject.LocalPosition = button.SceneObject.LocalPosition with { X = isLeftHand ? LeftHandedShift : 0f };
        yield return null;
        Joystick.IsLeftHandedMode = isLeftHand;
        SetBorders(isLeftHand);
    }

    /// <summary>Tells the input which parts of the screen belong to the overlay.</summary>
    private void SetBorders(bool isLeftHand)
    {
        // While the overlay is off, its anchors don't follow a resize by themselves.
        BottomRightButtons.Place();
        float ratio = Tools.Ratio;
        Sprite upper = _isFlyMode ? JumpButton.Background : SneakButton.Background;
        Vector2 corner = Interface.ToScreen(upper.SceneObject.Position);
        var topRight = new Vector2(corner.X, corner.Y + upper.Height / ratio);
        Vector2 topLeft;
        if (isLeftHand)
        {
            topLeft = new Vector2(Screen.Width - Joystick.StartLimit.X, Joystick.StartLimit.Y);
        }
        else
        {
            topLeft = new Vector2(corner.X - upper.Width / ratio, corner.Y + upper.Height / ratio);
            topRight = Joystick.StartLimit;
        }
        PlayerInput.Instance?.SetBorders(topRight, _hotbarsTopY, topLeft, Screen.Height - MenuButton.Background.Height / ratio, [ChatWnd.CollidersRect]);
    }

    /// <summary>Everything finds its place again.</summary>
    private void OnScreenResized()
    {
        if (!IsLaidOut || !SceneObject.IsActive)
            return;
        Toolbox.SetHotbarPosition();
        Toolbox.UpdatePosition();
        SystemMessagesWnd.SetWidth(NoticesWidth);
        StartRoutine(MeasureAgain());
    }

    private IEnumerator<Wait?> MeasureAgain()
    {
        // The edges that everything hangs from move only late in the frame.
        yield return Wait.EndOfFrame;
        InitChat();
        SetLeftRightHandedMode();
    }

    private void OnCompassUnlocked()
    {
        PlaceCompass();
        if (Globals.IsSurvival && _enabled)
            PositionInfo.Enabled = true;
    }

    private void OnBannerCoverChanged(bool isShown, AdPivot pivot, int height)
    {
        _isCovered = isShown;
        BottomRightButtons.SceneObject.LocalScale = isShown ? _defaultButtonScale * Joystick.ShowBannerScale : _defaultButtonScale;
        Joystick.OnBannerCoverChanged(isShown, pivot, height);
        this.DelayedStart(() =>
        {
            Toolbox.UpdatePosition();
            StartRoutine(ChangeHand(OptionsStorage.IsLeftHandedMode));
        }, 0.1f);
    }
}
