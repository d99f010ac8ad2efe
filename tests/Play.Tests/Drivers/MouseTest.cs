using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.World;
using Xunit.Abstractions;

namespace Tessaly.Tests.Play;

/// <summary>A whole game on a meadow without animals, played with a caught mouse. It notes what is dug and built.</summary>
[Collection(ApplicationCollection.Name)]
public abstract class MouseTest(ITestOutputHelper output) : IDisposable
{
    private protected TestGame Game { get; } = new(output);

    private protected List<Vector3i> Dug { get; } = [];

    private protected int Built { get; set; }

    private protected int FramesPerSecond { get; set; } = 60;

    public void Dispose()
    {
        Game.Dispose();
        GC.SuppressFinalize(this);
    }

    private protected Vector3i? FindAimed() =>
        RayBoxCollision.Raycast(Game.Map, true, Game.Player.Camera!.ScreenPointToRay(Screen.Size / 2f));

    /// <summary>Leads the cross over points, which are seen from a cell, at so many blocks a second.</summary>
    private protected void Lead(Vector3i cell, float speed, params Vector3[] points)
    {
        for (int i = 1; i < points.Length; i++)
            for (float way = 0f, length = Vector3.Distance(points[i - 1], points[i]); way < length; way += speed / FramesPerSecond)
            {
                LookAt(cell, Vector3.Lerp(points[i - 1], points[i], way / length));
                Application.Step(1d / FramesPerSecond);
            }
    }

    private protected void LookAt(Vector3i cell, Vector3 point) =>
        Game.Player.Look(Rotations.Look(Vector3i.Map2ScenePosition(cell) + point - Game.Player.Camera!.SceneObject.Position));

    private protected void Enter(GameType type)
    {
        Game.Enter("Meadow", type);
        Pasture.All<Mob>().ForEach(static mob => mob.Dispose());
        Game.WaitFor("the ground", () => Game.Player.IsGrounded);
        Game.CatchPointer();
        Game.Step(30);
        Game.Map.BlockRemoved += (cell, _) => Dug.Add(cell);
        Game.Map.BlockAdded += (_, _) => Built++;
    }
}
