/*
 * Checks that PlayerJoystickInput passes the axes reported by a JoystickAdapter on the same scene
 * object on to the player, and logs an error when there is no adapter.
 */
using Tessaly.Gameplay;

namespace Tessaly.Tests.Gameplay;

[Collection(ApplicationCollection.Name)]
public sealed class JoystickAdapterTests : IDisposable
{
    private readonly TestPlayer _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Each_change_of_the_axes_steers_the_player_once()
    {
        var node = new SceneObject("Stick");
        JoystickAdapter adapter = node.Add(new JoystickAdapter { Axes = ("Horizontal", "Vertical") });
        node.Add<PlayerJoystickInput>();
        var heard = new List<Vector2>();
        adapter.PositionChanged += heard.Add;
        _game.Tick();
        Input.SetPad(new Vector2(1f, 0f));
        _game.Tick(10);
        // Neither the tick at rest nor the nine further ticks with the axes held may add an event.
        Assert.Equal([Vector2.UnitX], heard);
        Assert.True(_game.Feet.Z > 1f, $"the player is at {_game.Feet}");
    }

    [Fact]
    public void A_missing_adapter_is_an_error()
    {
        LoggedErrors.Expect("JoystickAdapter not found!");
        new SceneObject("Stick").Add<PlayerJoystickInput>();
        _game.Tick();
    }
}
