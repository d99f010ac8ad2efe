/*
 * Turns input on the overlay's buttons into events for the game, and keeps the jump and sneak
 * buttons in step with flight. A click or press reaches its event through a public On method,
 * which other code can also call directly, past the _enabled check. LayOut calls SubscribeButtons
 * after its first waits, when survival has already given up its fly button. _isFlyMode decides
 * whether the sneak button is toggled or held, and SetBorders reads it to find the upper button.
 */
using Engine.Widgets;
using Tessaly.Foundation;
using Tessaly.Settings;
using Tessaly.Sounds;
using Tessaly.UI;

namespace Tessaly.Hud;

// The buttons of the overlay, and what they look like while the player flies or sneaks.
public sealed partial class HUD
{
    private const string ArrowSprite = "JoystickArrow2";
    private bool _isFlyMode;
    private bool _isSneakMode;
    /// <summary>
    /// Where the sneak button stands on the ground, without the left-hand shift. ShrinkControls
    /// records it, and LayOut halves its Y in survival.
    /// </summary>
    private Vector3 _topButtonPosition;
    private Vector3 _bottomButtonPosition;

    public event Action? ChatBtnClick;

    public event Action? FlyBtnClick;

    public event Action<bool>? JumpBtnPress;

    public event Action? SneakBtnClick;

    /// <summary>The sneak button goes down or up while the player flies.</summary>
    public event Action<bool>? SneakBtnPress;

    public event Action? ReportAbuseBtnClick;

    public event Action? MenuBtnClick;

    public event Action? HelpBtnClick;

    public event Action? StoreBtnClick;

    public event Action? RemoveAdsBtnClick;

    public event Action? PlayersListBtnClick;

    /// <summary>In flight the upper button ascends and the lower one descends.</summary>
    public bool IsFlyMode
    {
        get => _isFlyMode;
        set
        {
            if (Alive(FlyButton) is { } fly)
                fly.Active = value;
            // Sneaking has to end before _isFlyMode is set below: SneakBtnOnClick returns early in
            // flight, and the toggle would be lost.
            if (value && _isSneakMode)
                SneakBtnOnClick();
            // _isFlyMode still holds the old value here, so setting false twice resets the icons
            // only once.
            if (value)
                ShowFlightArrows();
            else if (_isFlyMode)
                HideFlightArrows();
            _isFlyMode = value;
            PlaceFlightButtons();
        }
    }

    public void OnChatBtnClick() => Click(ChatBtnClick);

    public void OnFlyBtnClick() => FlyBtnClick?.Invoke();

    public void OnJumpBtnPress(bool isPressed) => JumpBtnPress?.Invoke(isPressed);

    public void OnSneakBtnClick() => SneakBtnClick?.Invoke();

    public void OnSneakBtnPress(bool isPressed) => SneakBtnPress?.Invoke(isPressed);

    public void OnReportAbuseBtnClick() => Click(ReportAbuseBtnClick);

    public void OnMenuBtnClick() => Click(MenuBtnClick);

    public void OnHelpBtnClick() => Click(HelpBtnClick);

    public void OnStoreBtnClick() => Click(StoreBtnClick);

    public void OnRemoveAdsBtnClick() => Click(RemoveAdsBtnClick);

    public void OnPlayerListBtnClick() => PlayersListBtnClick?.Invoke();

    private static void Click(Action? clicked)
    {
        Audio.PlayButtonClick();
        clicked?.Invoke();
    }

    private void SubscribeButtons()
    {
        if (Globals.IsMultiplayerMode)
        {
            ChatButton.Clicked += IfEnabled(OnChatBtnClick);
            ToggleChatButton.Clicked += IfEnabled(ToggleChatButtonOnClick);
            PlayerListButton.Clicked += OnPlayerListBtnClick;
            foreach (UIButtonAdv button in new[] { ChatButton, ToggleChatButton, PlayerListButton })
                button.SceneObject.DestroyComponentRecursively<ScreenAnchor>();
        }
        else
        {
            ChatButton.SceneObject.Destroy();
            ToggleChatButton.SceneObject.Destroy();
            PlayerListButton.SceneObject.Destroy();
        }
        ToggleChatButton.Collider.IsClickedOnce = SneakButton.Collider.IsClickedOnce = true;
        JumpButton.Pressed += JumpBtnOnPress;
        SneakButton.Clicked += SneakBtnOnClick;
        SneakButton.Pressed += SneakBtnOnPress;
        MenuButton.Clicked += IfEnabled(OnMenuBtnClick);
        // In survival LayOut has destroyed the fly button, so there is nothing to wire.
        if (Alive(FlyButton) is not { } fly)
            return;
        fly.Collider.IsClickedOnce = true;
        fly.Clicked += IfEnabled(OnFlyBtnClick);
    }

    /// <summary>
    /// The check runs at each click, not when the handler is attached, so one subscription follows
    /// later changes of _enabled.
    /// </summary>
    private Action IfEnabled(Action handler) => () =>
    {
        if (_enabled)
            handler();
    };

    private void JumpBtnOnPress(bool isPressed)
    {
        if (_enabled)
            OnJumpBtnPress(isPressed);
    }

    /// <summary>
    /// Holding counts only in flight; on the ground the same button works by clicks, through
    /// SneakBtnOnClick.
    /// </summary>
    private void SneakBtnOnPress(bool isPressed)
    {
        if (_enabled && _isFlyMode)
            OnSneakBtnPress(isPressed);
    }

    private void SneakBtnOnClick()
    {
        if (!_enabled || _isFlyMode)
            return;
        _isSneakMode = !_isSneakMode;
        SneakButton.Active = _isSneakMode;
        OnSneakBtnClick();
    }

    private void ToggleChatButtonOnClick()
    {
        Audio.PlayButtonClick();
        ChatWnd.Toggle();
        // Read after Toggle, so the arrow shows the new state: turned over by 180 degrees while
        // the chat is on.
        ToggleChatButton.SceneObject.Find("ArrowSprite")!.LocalEulerAngles = new Vector3(ChatWnd.Enabled ? 180f : 0f, 0f, 0f);
    }

    private void ShowFlightArrows()
    {
        ShowArrow(JumpButton);
        ShowArrow(SneakButton);
        // Both buttons share one arrow sprite, and half a turn makes this one point the opposite
        // way.
        SneakButton.Icon.SceneObject.LocalEulerAngles = new Vector3(0f, 0f, 180f);
    }

    private static void ShowArrow(UIIconButton button)
    {
        // The offsets count from the middle of the background: -37 to 37 and -32 to 32 give a
        // centred icon of 74 by 64 units.
        SceneObject back = button.Background.SceneObject;
        button.SetIconSprite(ArrowSprite, new EdgeAnchor(back, 0.5f, -37), new EdgeAnchor(back, 0.5f, 37),
            new EdgeAnchor(back, 0.5f, -32), new EdgeAnchor(back, 0.5f, 32));
    }

    private void HideFlightArrows()
    {
        JumpButton.Reset();
        SneakButton.Reset();
        SneakButton.Icon.SceneObject.LocalRotation = Quaternion.Identity;
    }

    /// <summary>
    /// The two buttons swap places: jump is the lower one on the ground and the upper one in
    /// flight. AtHand shifts a copy, so for the left hand a stored X of 0 gives 80 however often
    /// this runs.
    /// </summary>
    private void PlaceFlightButtons()
    {
        JumpButton.SceneObject.LocalPosition = AtHand(_isFlyMode ? _topButtonPosition : _bottomButtonPosition);
        SneakButton.SceneObject.LocalPosition = AtHand(_isFlyMode ? _bottomButtonPosition : _topButtonPosition);
    }

    /// <summary>The left-handed buttons lie on the other side of their corner.</summary>
    private static Vector3 AtHand(Vector3 position) =>
        OptionsStorage.IsLeftHandedMode ? position with { X = position.X + LeftHandedShift } : position;
}
