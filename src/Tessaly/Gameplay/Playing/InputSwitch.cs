using Tessaly.Ads;
using Tessaly.Creatures;
using Tessaly.Hud;
using Tessaly.Settings;
using Tessaly.UI;

namespace Tessaly.Gameplay;

/// <summary>
/// Says who has the controls. Nobody takes or gives them: they follow from what is open, and from how the player is.
/// </summary>
internal sealed class InputSwitch(Game game)
{
    private HUD Hud => game.Hud;

    private Player Player => game.Player;

    private PlayerInput UserInput => game.UserInput;

    /// <summary>The player takes over, unless they left the last game dead.</summary>
    public void Start()
    {
        Hud.Enabled = UserInput.Enabled = false;
        Apply();
        WindowStack.Changed += Apply;
        game.AtEnd(() => WindowStack.Changed -= Apply);
        AdsManager.FullscreenAdDisplayed += Apply;
        game.AtEnd(() => AdsManager.FullscreenAdDisplayed -= Apply);
        AdsManager.FullscreenAdDismissed += Apply;
        game.AtEnd(() => AdsManager.FullscreenAdDismissed -= Apply);
    }

    public void Apply()
    {
        bool isHere = !Player.IsDead && !game.Departure.IsLeaving;
        bool isFree = isHere && WindowStack.Top == null && !AdsManager.IsDisplayingFullscreenAds;
        // An open inventory leaves the hotbar on, but not for those who are gone.
        if (Hud.Enabled != isFree || (Hud.Toolbox.Enabled && !isHere))
        {
            Hud.Enabled = isFree;
            TakeUpLook();
        }
        bool hasHands = isFree && !game.Sleeping.IsAsleep && !UserInput.Lock;
        if (UserInput.Enabled == hasHands)
            return;
        UserInput.Enabled = hasHands;
        Player.SetStrafingAndForward(0f, 0f);
        Player.JumpReleased();
        Player.MoveDownReleased();
    }

    /// <summary>The mouse turns the view on from where it is now.</summary>
    public void TakeUpLook()
    {
        Vector3 angles = Rotations.ToEuler(Player.Rotation);
        float pitch = angles.X > 90f ? angles.X - 360f : angles.X;
        UserInput.RotationAngle = new Vector2(angles.Y, OptionsStorage.InvertYAxis ? -pitch : pitch);
    }
}
