using Engine.Widgets;
using Tessaly.Ads;
using Tessaly.Gameplay;
using Tessaly.UI;

namespace Tessaly.Hud;

// What the overlay's recipe sets up.
public sealed partial class HUD
{
    public Toolbox Toolbox { get; set; } = null!;

    public Joystick Joystick { get; set; } = null!;

    public LivesUI LivesUI { get; set; } = null!;

    public HungerUI HungerUI { get; set; } = null!;

    public ArmorUI ArmorUI { get; set; } = null!;

    public PositionInfo PositionInfo { get; set; } = null!;

    public OnScreenMessagesScrollableWnd ChatWnd { get; set; } = null!;

    public OnScreenMessagesWnd SystemMessagesWnd { get; set; } = null!;

    public AdsService AdsService { get; set; } = null!;

    public Sprite Cross { get; set; } = null!;

    public TweenColor FadeObject { get; set; } = null!;

    public TweenColor DamageSprite { get; set; } = null!;

    /// <summary>Carries the windows.</summary>
    public Panel UiCameraPanel { get; set; } = null!;

    public UITablePositioned TopLeftButtons { get; set; } = null!;

    public SceneObject TopRighButtons { get; set; } = null!;

    /// <summary>Holds jump, sneak and fly in their corner.</summary>
    public ScreenAnchor BottomRightButtons { get; set; } = null!;

    public UIIconButton JumpButton { get; set; } = null!;

    /// <summary>Sneaks; in flight it descends.</summary>
    public UIStateButton SneakButton { get; set; } = null!;

    /// <summary>Gone in survival.</summary>
    public UIStateButton FlyButton { get; set; } = null!;

    public UIButtonAdv MenuButton { get; set; } = null!;

    public UIButtonAdv ChatButton { get; set; } = null!;

    public UIButtonAdv ToggleChatButton { get; set; } = null!;

    public UIButtonAdv PlayerListButton { get; set; } = null!;

    /// <summary>Health, hunger and armour, as far as the game has them.</summary>
    private IEnumerable<StatsUIBase> Rows
    {
        get
        {
            if (Alive(LivesUI) is { } lives)
                yield return lives;
            if (Alive(HungerUI) is { } hunger)
                yield return hunger;
            if (Alive(ArmorUI) is { } armor)
                yield return armor;
        }
    }
}
