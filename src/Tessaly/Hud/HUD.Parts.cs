using Engine.Widgets;
using Tessaly.Ads;
using Tessaly.Gameplay;
using Tessaly.UI;

namespace Tessaly.Hud;

// What the overlay's template sets up.
public sealed partial class HUD
{
    public required Toolbox Toolbox { get; init; }

    public required Joystick Joystick { get; init; }

    public required LivesUI LivesUI { get; init; }

    public required HungerUI HungerUI { get; init; }

    public required ArmorUI ArmorUI { get; init; }

    public required PositionInfo PositionInfo { get; init; }

    public required OnScreenMessagesScrollableWnd ChatWnd { get; init; }

    /// <summary>Holds the chat below what stands in the top left corner.</summary>
    public required ScreenAnchor ChatAnchor { get; init; }

    public required OnScreenMessagesWnd SystemMessagesWnd { get; init; }

    public required AdsService AdsService { get; init; }

    public required Sprite Cross { get; init; }

    public required TweenColor FadeObject { get; init; }

    public required TweenColor DamageSprite { get; init; }

    /// <summary>Carries the windows.</summary>
    public required Panel UiCameraPanel { get; init; }

    public required UITablePositioned TopLeftButtons { get; init; }

    public required SceneObject TopRighButtons { get; init; }

    /// <summary>Holds jump, sneak and fly in their corner.</summary>
    public required ScreenAnchor BottomRightButtons { get; init; }

    public required UIIconButton JumpButton { get; init; }

    /// <summary>Sneaks; in flight it descends.</summary>
    public required UIStateButton SneakButton { get; init; }

    /// <summary>Gone in survival.</summary>
    public required UIStateButton FlyButton { get; init; }

    public required UIButtonAdv MenuButton { get; init; }

    public required UIButtonAdv ChatButton { get; init; }

    public required UIButtonAdv ToggleChatButton { get; init; }

    public required UIButtonAdv PlayerListButton { get; init; }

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
