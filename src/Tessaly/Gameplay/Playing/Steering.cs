using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Hud;
using Tessaly.World;

namespace Tessaly.Gameplay;

/// <summary>Looking, walking, jumping, sneaking and flying.</summary>
internal sealed class Steering(Game game)
{
    private readonly Axis _horizontal = new("Horizontal");
    private readonly Axis _vertical = new("Vertical");

    private HUD Hud => game.Hud;

    private Player Player => game.Player;

    private PlayerInput UserInput => game.UserInput;

    public void Subscribe()
    {
        UserInput.Look += OnLook;
        UserInput.Move += Walk;
        UserInput.Jump += () => Player.IsJumping = true;
        if (!Globals.IsSurvival)
            UserInput.MoveModeChanged += SetFlying;
        Hud.Joystick.JumpButtonPressed += OnJumpPressed;
        Hud.JumpBtnPress += OnJumpPressed;
        Hud.SneakBtnClick += OnSneakClicked;
        Hud.SneakBtnPress += isPressed => Player.IsMoveDown = isPressed;
        Hud.FlyBtnClick += () => SetFlying(Player.IsGravity);
    }

    /// <summary>The pad and the keys both speak through the axes.</summary>
    public void Step()
    {
        if (UserInput.Enabled && Component.Alive(Player) is { Inventory: not null })
            Walk(new Vector2(_horizontal.Read(), _vertical.Read()));
    }

    private void Walk(Vector2 way) => Player.SetStrafingAndForward(way.Y, -way.X);

    private void OnLook(Quaternion rotation, int finger)
    {
        if (finger != Hud.Joystick.WorkingFinger)
            Player.Look(rotation);
    }

    /// <summary>A sleeper has no weight, and a jump would be a flight.</summary>
    private void OnJumpPressed(bool isPressed) => Player.IsJumping = isPressed && UserInput.Enabled;

    private void SetFlying(bool isFlying)
    {
        Hud.IsFlyMode = isFlying;
        Player.IsGravity = !isFlying;
        Player.MoveDownReleased();
    }

    /// <summary>The body follows the button, whatever else has happened to it since the last click.</summary>
    private void OnSneakClicked()
    {
        if (Hud.SneakButton.Active)
            Player.Crouch();
        else
            Player.CrouchReleased();
    }

    /// <summary>The body looks at its way once a tick, and a tap of a key can be shorter. So a press counts until one tick has seen it.</summary>
    private sealed class Axis(string name)
    {
        private float _last;
        private long _pressedAt;

        public float Read()
        {
            float now = Input.GetAxis(name);
            long tick = TimeController.Instance!.Ticks;
            if (now == 0f && tick == _pressedAt)
                return _last;
            if (now != 0f && MathF.Sign(now) != MathF.Sign(_last))
                _pressedAt = tick;
            return _last = now;
        }
    }
}
