using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Hud;
using Tessaly.Settings;

namespace Tessaly.Gameplay;

/// <summary>Decides when the player's fingers and keys reach the world.</summary>
internal sealed class InputSwitch(Game game)
{
    private int _locks;

    private HUD Hud => game.Hud;

    private Player Player => game.Player;

    private PlayerInput UserInput => game.UserInput;

    /// <summary>Turns the overlay and the player's input on or off together.</summary>
    public void Set(bool state)
    {
        Hud.Enabled = state;
        if (state)
        {
            Vector3 angles = Rotations.ToEuler(Player.Rotation);
            float pitch = angles.X > 90f ? angles.X - 360f : angles.X;
            UserInput.RotationAngle = new Vector2(angles.Y, OptionsStorage.InvertYAxis ? -pitch : pitch);
            LetGoOfButtons();
            Unlock(0.01f);
        }
        else
        {
            Lock();
        }
    }

    /// <summary>Shuts the player's fingers and keys out at once.</summary>
    public void Lock()
    {
        _locks++;
        UserInput.Enabled = false;
        Player.SetStrafingAndForward(0f, 0f);
        LetGoOfButtons();
    }

    /// <summary>Lets the player's fingers and keys in again after a moment, unless they were shut out anew by then.</summary>
    public void Unlock(float delay)
    {
        int locks = _locks;
        game.DelayedStart(
            () =>
            {
                if (locks == _locks && !game.Sleeping.IsAsleep)
                    UserInput.Enabled = true;
            },
            delay);
    }

    private void LetGoOfButtons()
    {
        Player.JumpReleased();
        Player.MoveDownReleased();
    }
}
