/*
 * Runs the menu and the game scene for tests by stepping a TestApplication frame by frame. The
 * constructor registers both scenes, which has to happen before Load. Load puts the choice of a
 * world into Globals and then loads the game scene; Enter also waits until the player can act.
 * Game, Map and Player are looked up anew at each use, so they belong to whichever world is open
 * now.
 */
using System.Diagnostics;
using Tessaly.Foundation;
using Tessaly.Gameplay;
using Tessaly.Menus;
using Tessaly.Saves;
using Tessaly.World;

namespace Tessaly.Tests.Play;

/// <summary>The menu and the game scene without a window. Everything is real but the fingers and the clock.</summary>
internal sealed class TestGame : IDisposable
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);
    private readonly TestApplication _application = new();

    public TestGame(int lookRadius = 2)
    {
        OptionsStorage.ChunkletLookRadius = lookRadius;
        Scenes.Register(MenuScene.Name, MenuScene.Build);
        Scenes.Register(GameScene.Name, GameScene.Build);
    }

    public string Folder => _application.DataFolder;

    public Game Game => Scenes.FindOnly<Game>();

    public Map Map => Game.Map;

    public Player Player => Game.Player;

    /// <summary>The world stands, and the player can act.</summary>
    public static bool IsPlaying =>
        Player.Instance is { Inventory: not null } && PlayerInput.Instance is { Enabled: true } && TimeController.Instance is { Paused: false };

    public static bool IsInMenu => Scenes.ActiveName == MenuScene.Name;

    public void Step(int frames = 1) => _application.Step(frames);

    public void WaitFor(string what, Func<bool> isThere)
    {
        var clock = Stopwatch.StartNew();
        // Asked before the first frame, so what is there already costs none.
        while (!isThere())
        {
            Step();
            // The pause gives the workers real time, where stepping alone would only run through
            // frames.
            if (ThreadProcessor.Instance is { } workers && (workers.IsBusy || workers.QueuedTasksCount > 0))
                Thread.Sleep(1);
            Assert.True(clock.Elapsed < Patience, $"this never came: {what}");
        }
    }

    /// <summary>Chooses a world as the menu does, and loads the game scene.</summary>
    public void Load(string world, GameType gameType = GameType.Creative, MapType mapType = MapType.Flat)
    {
        Globals.GameType = gameType;
        Globals.MapType = mapType;
        Globals.MobType = MobType.Peaceful;
        Globals.IsMultiplayerMode = false;
        Globals.WorldName = world;
        Globals.SavedGame = new SavedGame(Path.Combine(Folder, world), world);
        Scenes.Load(GameScene.Name);
    }

    public void Enter(string world, GameType gameType = GameType.Creative, MapType mapType = MapType.Flat)
    {
        Load(world, gameType, mapType);
        WaitFor("the world", static () => IsPlaying);
    }

    /// <summary>The topmost block so many cells away from the player.</summary>
    public Vector3i FindGround(int x, int z)
    {
        // The search begins eight cells above the player and goes down: from height 70 it looks at
        // 78, 77 and so on. The answer is the top of the ground as long as that rises no more than
        // eight cells above the player.
        Vector3i cell = Player.Position3i + new Vector3i(x, 8, z);
        while (Map.GetBlockData(cell).IsEmpty)
            cell += Vector3i.Down;
        return cell;
    }

    public void SaveAndLeave()
    {
        Game.QuitToTitle();
        WaitFor("the menu", static () => IsInMenu);
        Step();
    }

    public void Dispose() => _application.Dispose();
}
