using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Gameplay;
using Tessaly.Menus;
using Tessaly.Saves;
using Tessaly.Settings;
using Tessaly.World;
using Xunit.Abstractions;

namespace Tessaly.Tests;

/// <summary>The menu and the game scene without a window. Everything is real but the fingers and the clock.</summary>
internal sealed class TestGame : IDisposable
{
    private readonly TestApplication _application;
    private readonly InputQueue _queue = new();

    /// <param name="hasScenes">False leaves it to the program's own start to register them.</param>
    public TestGame(ITestOutputHelper output, int lookRadius = 2, bool hasScenes = true)
    {
        _application = new TestApplication(output);
        OptionsStorage.ChunkletLookRadius = lookRadius;
        if (hasScenes)
            RegisterScenes();
    }

    public string Folder => _application.DataFolder;

    public Game Game => Scenes.FindOnly<Game>();

    public Map Map => Game.Map;

    public Player Player => Game.Player;

    /// <summary>The world stands, and the player can act.</summary>
    public static bool IsPlaying =>
        Player.Instance is { Inventory: not null } && PlayerInput.Instance is { Enabled: true }
            && TimeController.Instance is { Paused: false };

    public static bool IsInMenu => Scenes.ActiveName == MenuScene.Name;

    /// <summary>Ends the program and starts it again, with no scene loaded.</summary>
    public void Restart()
    {
        _application.Restart();
        RegisterScenes();
    }

    public void Step(int frames = 1) => _application.Step(frames);

    public void WaitFor(string what, Func<bool> isThere) => _application.WaitFor(what, isThere);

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
        Vector3i cell = Player.Position3i + new Vector3i(x, 8, z);
        while (Map.GetBlockData(cell).IsEmpty)
            cell += Vector3i.Down;
        return cell;
    }

    public void Place(byte id, Vector3i cell) => Map.SetBlockAndRecompute(new BlockData(id, 0, 0, 0), cell, invokeEvent: true);

    /// <summary>Turns the player so that the middle of the screen lies on the upper side of a cell.</summary>
    public void LookAt(Vector3i cell) => Player.Look(Rotations.Look(
        Vector3i.Map2ScenePosition(cell) + new Vector3(0f, 0.49f, 0f) - Player.Camera!.SceneObject.Position));

    /// <summary>Rests a finger on the middle of the screen until something is true.</summary>
    public void Hold(string what, Func<bool> isThere)
    {
        Fingers.Press(Fingers.Main, Screen.Size / 2f);
        WaitFor(what, isThere);
        Fingers.Lift(Fingers.Main);
        Step(3);
    }

    public void Tap()
    {
        Fingers.Press(Fingers.Main, Screen.Size / 2f);
        Fingers.Lift(Fingers.Main);
        Step(3);
    }

    /// <summary>Turns the mouse look on, as a new player finds it.</summary>
    public void CatchPointer()
    {
        OptionsStorage.IsSplitControlMode = true;
        WaitFor("the pointer to be caught", static () => Input.IsPointerCaptured);
    }

    /// <summary>Holds a button of the mouse for so many frames.</summary>
    public void Click(MouseButton button, int frames = 1)
    {
        Input.Press(button);
        Step(frames);
        Input.Release(button);
        Step(4);
    }

    /// <summary>Presses a key or a button again and again, on the road that a real window's events take.</summary>
    public void Hurry(InputEvent press, int times = 2, int frames = 12, int held = 5)
    {
        for (int frame = 0; frame < times * frames; frame++)
        {
            if (frame % frames == 0)
                _queue.Add(press);
            if (frame % frames == held)
                _queue.Add(press with { Kind = press.Kind == InputKind.KeyDown ? InputKind.KeyUp : InputKind.LeftUp });
            _queue.Deal();
            Step();
        }
    }

    public void SaveAndLeave()
    {
        Game.QuitToTitle();
        WaitFor("the menu", static () => IsInMenu);
        Step();
    }

    public void Dispose() => _application.Dispose();

    private static void RegisterScenes()
    {
        Scenes.Register(MenuScene.Name, MenuScene.Build);
        Scenes.Register(GameScene.Name, GameScene.Build);
        Scenes.Register(EmptyScene.Name, EmptyScene.Build);
    }
}
