using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Gameplay;
using Tessaly.Meshing;
using Tessaly.Settings;
using Tessaly.World;

namespace Tessaly.Tests;

/// <summary>A player who stands on the stone of a small world, with a clock that the test moves on by ticks.</summary>
internal sealed class TestPlayer : IDisposable
{
    public TestPlayer(GameType gameType = GameType.Survival)
    {
        World = new TestWorld();
        // The same luck each time: these tests are about rules, and some chances are slim.
        Chance.Source = new Random(7);
        Globals.GameType = gameType;
        var scene = new SceneObject("Test player");
        scene.Add<TimeController>().Init(1000);
        AddBlankAtlases(scene);
        scene.Add<EntityList>();
        Player = GameScene.BuildPlayer();
        Player.InitInventory(null, null, null);
        Player.SetPosition(new Vector3(0f, TestWorld.GroundHeight - 0.5f, 0f));
        Tick(2);
    }

    public TestWorld World { get; }

    public Player Player { get; }

    public Vector3 Feet => Player.NextPosition;

    /// <summary>Lets so many ticks pass, one a frame.</summary>
    public void Tick(int ticks = 1) => World.Step(ticks, seconds: 0.05);

    public void Dispose() => World.Dispose();

    /// <summary>Pictures cost time to read, and nobody looks at them here.</summary>
    private static void AddBlankAtlases(SceneObject scene)
    {
        Atlas[] blank = [new Atlas(static () => new Material(Shaders.Opaque, new Texture(16, 16)), AtlasTypeEnum.Classic)];
        var node = new SceneObject("Atlases", scene, isActive: false);
        node.Add(new AtlasResources { BlockAtlases = blank, ItemAtlases = blank });
        node.SetActive(true);
    }
}
