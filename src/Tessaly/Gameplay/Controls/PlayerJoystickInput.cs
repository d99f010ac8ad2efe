using Tessaly.Creatures;

namespace Tessaly.Gameplay;

/// <summary>Lets the scene's <see cref="JoystickAdapter"/> steer the player, where no <see cref="Game"/> does so.</summary>
public sealed class PlayerJoystickInput : Component
{
    protected override void OnFirstFrame()
    {
        if (Scenes.Find<JoystickAdapter>() is not { } adapter)
        {
            EngineLog.Error("JoystickAdapter not found!");
            return;
        }
        Player player = Player.Instance!;
        adapter.PositionChanged += Steer;
        AtEnd(() => adapter.PositionChanged -= Steer);

        void Steer(Vector2 position) => player.SetStrafingAndForward(position.X, position.Y);
    }
}
