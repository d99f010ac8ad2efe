using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Hud;

namespace Tessaly.Gameplay;

/// <summary>Looking, walking, jumping, sneaking and flying.</summary>
internal sealed class Steering(Game game)
{
    private HUD Hud => game.Hud;

    private Player Player => game.Player;

    private PlayerInput UserInput => game.UserInput;

    public void Subscribe()
    {
        UserInput.Look += OnLook;
        Hud.Joystick.JumpButtonPressed += OnJumpPressed;
        Hud.JumpBtnPress += OnJumpPressed;
        Hud.SneakBtnClick += OnSneakClicked;
        Hud.SneakBtnPress += SetCrouching;
        Hud.FlyBtnClick += OnFlyClicked;
    }

    /// <summary>The pad and the keys both speak through the axes.</summary>
    public void Step()
    {
        if (UserInput.Enabled && Component.Alive(Player) is { Inventory: not null } player)
            player.SetStrafingAndForward(Input.GetAxis("Vertical"), -Input.GetAxis("Horizontal"));
    }

    private void OnLook(Quaternion rotation, int finger)
    {
        if (finger != Hud.Joystick.WorkingFinger)
            Player.Look(rotation);
    }

    private void OnJumpPressed(bool isPressed) => Player.IsJumping = isPressed;

    private void OnFlyClicked()
    {
        Player.IsGravity = !Player.IsGravity;
        Hud.IsFlyMode = !Player.IsGravity;
    }

    private void OnSneakClicked() => SetCrouching(!Player.IsSneaking);

    private void SetCrouching(bool isCrouching)
    {
        if (!Player.IsGravity)
            Player.IsMoveDown = isCrouching;
        else if (isCrouching)
            Player.Crouch();
        else
            Player.CrouchReleased();
    }
}
