using Tessaly.Foundation;
using Tessaly.Meshing;

namespace Tessaly.Gameplay;

// How the player's fingers and keys reach the game, and when they don't.
public sealed partial class Game
{
    private int _inputLocks;

    /// <summary>Turns the overlay and the player's input on or off together.</summary>
    public void SetInputState(bool state)
    {
        _hud.Enabled = state;
        if (state)
        {
            Vector3 angles = Rotations.ToEuler(Player.Rotation);
            UserInput.RotationAngle = new Vector2(angles.Y, angles.X > 90f ? angles.X - 360f : angles.X);
            UnlockInput(0.01f);
        }
        else
        {
            LockInput();
        }
        Player.JumpReleased();
        Player.MoveDownReleased();
    }

    /// <summary>Shuts the player's fingers and keys out at once.</summary>
    private void LockInput()
    {
        _inputLocks++;
        UserInput.Enabled = false;
        Player.SetStrafingAndForward(0f, 0f);
    }

    /// <summary>Lets the player's fingers and keys in again after a moment, unless they were shut out anew by then.</summary>
    private void UnlockInput(float delay)
    {
        int locks = _inputLocks;
        this.DelayedStart(
            () =>
            {
                if (locks == _inputLocks)
                    UserInput.Enabled = true;
            },
            delay);
    }

    private void SubscribeInput()
    {
        BlockCrushParticles crumbs = BlockCrushParticles.Instance!;
        UserInput.DigStart += crumbs.OnDigStart;
        UserInput.DigStop += crumbs.OnDigStop;
        UserInput.Select += crumbs.OnSelect;
        UserInput.Build += OnBuild;
        UserInput.Dig += OnDig;
        UserInput.DigStart += OnDigStart;
        UserInput.DigStop += OnDigStop;
        UserInput.Select += OnSelect;
    }

    private void OnLook(Quaternion rotation, int finger)
    {
        if (finger != _hud.Joystick.WorkingFinger)
            Player.Look(rotation);
    }

    private void OnJumpPressed(bool isPressed) => Player.IsJumping = isPressed;

    private void OnFlyClicked()
    {
        Player.IsGravity = !Player.IsGravity;
        _hud.IsFlyMode = !Player.IsGravity;
    }

    private void OnSneakClicked() => SetCrouching(!Player.IsSneaking);

    private void OnSneakPressed(bool isPressed) => SetCrouching(isPressed);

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
