using Tessaly.Creatures;
using Tessaly.Hud;
using Tessaly.Settings;

namespace Tessaly.Gameplay;

/// <summary>Decides when the player's fingers and keys reach the world.</summary>
internal sealed class InputSwitch(Game game)
{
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
            Unlock();
        }
        else
        {
            Lock();
        }
    }

    /// <summary>Shuts the player's fingers and keys out at once.</summary>
    public void Lock()
    {
        UserInput.Enabled = false;
        Player.SetStrafingAndForward(0f, 0f);
        LetGoOfButtons();
    }

    /// <summary>Lets the player's fingers and keys in again; those of a sleeper wait for the morning.</summary>
    public void Unlock() => UserInput.Enabled = !game.Sleeping.IsAsleep;

    private void LetGoOfButtons()
    {
        Player.JumpReleased();
        Player.MoveDownReleased();
    }
}
