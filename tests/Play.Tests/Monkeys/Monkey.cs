/*
 * Starts a game server and the program, drives the program with random input, and checks on the
 * way that nothing breaks or gets lost. An outing is a Visit: FindWay tries signposts until the
 * place is reached, Paws rages there for a number of frames, and GoHome leads back and compares
 * the saved worlds with those known before. Frames pass in Step, which deals the input, runs the
 * frame, looks around and starts the program again after it has quit. LookAround collects the
 * worlds and questions that GoHome judges by. EnterEveryWorld opens the worlds on that list, so it
 * belongs after MakeOutings.
 */
using System.Diagnostics;
using Engine.Desktop;
using Engine.Widgets;
using Server;
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Gameplay;
using Tessaly.Hud;
using Tessaly.Menus;
using Tessaly.Online;
using Tessaly.Saves;
using Tessaly.Settings;
using Tessaly.Texts;
using Tessaly.UI;
using Tessaly.World;

namespace Tessaly.Tests.Play;

/// <summary>
/// Plays the whole game badly, without a window and beside a real server. Each outing leads to one part of the game, rages
/// there, and has to find home again. "dotnet run --project tests/Play.Tests -- SEED FRAMES" makes a long run.
/// </summary>
internal sealed class Monkey : IDisposable
{
    /// <summary>
    /// FindWay gives up when this many frames and the Patience below have both run out. Frames
    /// alone would be spent too soon on a fast computer that waits for the server, and time alone
    /// on a slow one.
    /// </summary>
    private const int PatientFrames = 20_000;
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);

    private readonly DirectoryInfo _serverFolder = Directory.CreateTempSubdirectory("tessaly-monkey-");
    private readonly GameServer _server;
    private readonly TestApplication _application;
    private readonly Random _luck;
    private readonly Paws _paws;
    /// <summary>
    /// Texts of the dialogs seen since the last homecoming. They excuse the loss of a world that
    /// they name.
    /// </summary>
    private readonly HashSet<string> _questions = [];
    private List<SavedGame> _worlds = [];

    public Monkey(int seed)
    {
        // Task.Run keeps the start off a synchronization context that the blocking Result would
        // hold up. The server comes first because the settings below need the ports that it really
        // got.
        _server = Task.Run(() => GameServer.StartAsync(new ServerOptions { DataFolder = _serverFolder.FullName, Port = 0, WebPort = 0 })).Result;
        _application = new TestApplication(seed: seed);
        _luck = new Random(seed);
        // Shares the one Random, so a draw added anywhere shifts all that follows for the same
        // seed.
        _paws = new Paws(_luck);
        File.WriteAllText(Path.Combine(_application.DataFolder, "settings.txt"), $"""
            GameServerHost = 127.0.0.1
            GameServerPort = {_server.Port}
            WorldWebPort = {_server.WebPort}
            PicturesFolder = {_serverFolder.FullName}
            """);
        OptionsStorage.ChunkletLookRadius = 2;
        StartProgram();
    }

    public int Frames { get; private set; }

    /// <summary>The windows that it has seen, and how often it has raged in each kind of game.</summary>
    public SortedDictionary<string, int> Seen { get; } = [];

    /// <summary>The megabytes in use each time it came home.</summary>
    public List<int> Memory { get; } = [];

    private static bool IsAtHome => WindowStack.Top is HomePage && Scenes.Find<Loader>() == null;

    /// <summary>
    /// Stricter than TestGame.IsPlaying: a window over the game means no.
    /// </summary>
    private static bool IsPlaying => TestGame.IsPlaying && WindowStack.Top == null;

    /// <summary>One outing to each part of the game.</summary>
    public void MakeOutings(int rageFrames)
    {
        Visit("the menus", static () => true, []);
        Visit("survival", static () => IsPlaying && Globals.IsSurvival, ["MainMenu_NEWGAME", "Front_SURVIVAL", "Front_START"]);
        Visit("the store", static () => WindowStack.IsShowing<Tessaly.Store.StoreWnd>(), ["Front_STORE"]);
        // A room is made of a creative world, and the monkey may have deleted its own.
        do
            Visit("creative", static () => IsPlaying && !Globals.IsSurvival, ["MainMenu_NEWGAME", "Front_CREATIVE", "Front_START"]);
        while (!_worlds.Exists(static world => world.GameType == GameType.Creative));
        // It would take for ever to hit upon the profile after the server has refused what it wrote there.
        Visit("a room", static () => IsPlaying && Globals.IsMultiplayerMode,
            ["MainMenu_MULTIPLAYER", "EulaWnd_ACCEPT", "MultiPlayerWnd_UPLOAD", "CreateRoomWnd_START"], forgetsName: true);

        void Visit(string place, Func<bool> isThere, string[] signposts, bool forgetsName = false)
        {
            FindWay(place, isThere, () =>
            {
                if (forgetsName && IsAtHome)
                    OptionsStorage.SetPlayerName("");
                FollowSignposts(signposts);
            });
            // Counted on arrival. LookAround enters windows in the same dictionary with 0, which
            // is how Main tells places from windows when it prints.
            Seen[place] = Seen.GetValueOrDefault(place) + 1;
            // A deed is followed by 1 to 11 frames, so the rage may run up to 10 frames over its
            // end.
            for (int end = Frames + rageFrames; Frames < end; Step(_luck.Next(1, 12)))
                if (_luck.Next(40) == 0)
                    MeetFate();
                else
                    _paws.DoAnything();
            // One outing in five ends with the program closed, and the way home then begins in a
            // fresh run.
            if (_luck.Next(5) == 0)
                CloseWindow();
            GoHome();
        }
    }

    /// <summary>Every world that is listed opens, and has nothing to complain of.</summary>
    public void EnterEveryWorld()
    {
        // A copy, because LookAround may add to the list while a world is opening, which would
        // break the loop.
        foreach (SavedGame world in _worlds.ToArray())
        {
            (Globals.SavedGame, Globals.IsMultiplayerMode) = (world, false);
            Scenes.Load(GameScene.Name);
            // Nothing is tried on the way: the world has to open by itself. The window of death
            // counts as open too, for a world may have been left with its player dead.
            FindWay(world.GameName, static () => IsPlaying || DieWnd.IsShowing, static () => { });
        }
    }

    public void Dispose()
    {
        try
        {
            _application.Dispose();
        }
        finally
        {
            // The server has to stop before its data folder can go, and both happen even if the
            // application fails to close.
            Task.Run(() => _server.DisposeAsync().AsTask()).Wait();
            _serverFolder.Delete(recursive: true);
        }
    }

    private static void Main(string[] arguments)
    {
        using var monkey = new Monkey(int.Parse(arguments[0]));
        // The limit is looked at between rounds, so a run ends somewhat above it. With 0 frames
        // there is no round, and no world to enter either.
        while (monkey.Frames < int.Parse(arguments[1]))
            monkey.MakeOutings(rageFrames: 2500);
        monkey.EnterEveryWorld();
        Console.WriteLine($"{monkey.Frames} frames\nseen: {string.Join(", ", monkey.Seen.Select(static seen => seen.Value > 0 ? $"{seen.Key} x {seen.Value}" : seen.Key))}\nMB at home: {string.Join(' ', monkey.Memory)}");
    }

    /// <summary>
    /// The keys are those of the language table, so signposts hold in whatever language is set. The
    /// whole text of a label has to match.
    /// </summary>
    private static bool Says(TouchBox box, IEnumerable<string> keys) =>
        box.SceneObject.GetAllInChildren<Label>().Exists(label => keys.Any(key => label.Text == Language.Get(key)));

    /// <summary>
    /// The same data folder at each start lets settings and worlds outlive a restart.
    /// </summary>
    private void StartProgram() => Tessaly.Program.Start(StartOptions.Parse("Tessaly", ["--data", _application.DataFolder]));

    private void Step(int frames)
    {
        for (int i = 0; i < frames; i++, Frames++)
        {
            // Once a frame and before it: the paws count their own frames here, and what they have
            // queued is meant for the frame that follows.
            _paws.Deal();
            _application.Step();
            // Workers and the server live by the real clock.
            if (ThreadProcessor.Instance is { IsBusy: true } || Multiplayer.Instance.IsConnected)
                Thread.Sleep(1);
            LookAround();
            // The monkey may hit upon a quit button at any time. Starting again inside the loop
            // spares the callers from knowing, and the remaining frames go to the new run.
            if (!Application.IsQuitting)
                continue;
            _application.Restart();
            StartProgram();
        }
    }

    private void LookAround()
    {
        LoggedErrors.FailNow(() => _paws.Diary);
        // TryAdd leaves a count that is already there alone.
        if (WindowStack.Top is { } window)
            Seen.TryAdd(window.SceneObject.Name, 0);
        if (WindowStack.Top is DialogWnd { Message.Text: { } question })
            _questions.Add(question);
        // Worlds of a server stay off the list, since GoHome expects what is on it among the saved
        // games.
        if (IsPlaying && !Globals.IsMultiplayerMode && !_worlds.Contains(Globals.SavedGame!))
            _worlds.Add(Globals.SavedGame!);
    }

    private void FindWay(string place, Func<bool> isThere, Action tryOn)
    {
        var clock = Stopwatch.StartNew();
        for (int end = Frames + PatientFrames; !isThere(); Step(10))
        {
            if (Frames > end && clock.Elapsed > Patience)
                Assert.Fail($"No way to {place} from: {string.Join(" | ", Scenes.FindAll<Label>().Select(static label => label.Text))}\n{_paws.Diary}");
            // Tries in one pass out of three and leaves the game 20 more frames to answer. From
            // frame 1234 it tries at once (123 % 3 is 0), waits at 1244 and 1254, and tries again
            // at 1264.
            if (Frames / 10 % 3 == 0)
                tryOn();
        }
    }

    private void FollowSignposts(string[] signposts)
    {
        // Loading needs patience, not clicks, unless a window has opened over the loader and wants
        // an answer.
        if (ProgressBar.Instance is { Enabled: true } || (Scenes.Find<Loader>() != null && WindowStack.Top == null))
            return;
        // Signposts stand in the menus, so any other scene has to be left first. The small odds
        // for Escape and for a random control lead out of windows where a signpost is missing or
        // goes in circles.
        if (Scenes.ActiveName != MenuScene.Name)
            TryToGetOut();
        else if (Input.IsTextFocused && _luck.Next(2) == 0)
            _paws.WriteName();
        else if (_luck.Next(12) == 0)
            _paws.Press(Key.Escape);
        else if (_luck.Next(6) == 0 || !_paws.ClickSomethingNew(box => Says(box, signposts)))
            _paws.ClickSomethingNew();
    }

    private void TryToGetOut()
    {
        // In play the pointer is captured and this click fails, so Escape is pressed below. A
        // later try then finds the button in the window that Escape has opened.
        if (_paws.ClickSomethingNew(static box => box.SceneObject.Name.EndsWith("Quit")))
            return;
        // Between scenes there is nothing to leave yet.
        if (Scenes.ActiveName != MenuScene.Name && WindowStack.Top == null && !TestGame.IsPlaying)
            return;
        _paws.Press(Key.Escape);
    }

    /// <summary>Escape and the buttons that say "leave" have to be enough, wherever the monkey is.</summary>
    private void GoHome()
    {
        FindWay("the home page", static () => IsAtHome, TryToGetOut);
        List<SavedGame> worlds = FileHelper.Instance!.GetSavedGames(onlyCreative: false);
        Assert.DoesNotContain(worlds, static world => world.IsCorrupt);
        Assert.Empty(Directory.GetDirectories(_application.DataFolder, Salvage.FolderName, SearchOption.AllDirectories));
        // A world may vanish if a dialog since the last homecoming had its name in the text, as a
        // question about deleting it would.
        foreach (SavedGame gone in _worlds.Except(worlds))
            Assert.True(_questions.Any(question => question.Contains(gone.GameName)), $"{gone} is gone, and nobody was asked.");
        _worlds = worlds;
        // Forgotten together with the old list, or an old question would excuse a later loss.
        _questions.Clear();
        // A full collection first, so that the number shows what is still held and not what waits
        // to be freed. Shifting by 20 bits turns bytes into megabytes.
        Memory.Add((int)(GC.GetTotalMemory(forceFullCollection: true) >> 20));
    }

    /// <summary>What a few minutes of play would seldom bring: things to hold, the night, and death.</summary>
    private void MeetFate()
    {
        if (!IsPlaying || !Globals.IsSurvival)
            return;
        Player player = Player.Instance!;
        Item[] items = [.. ItemSet.Instance];
        // Four draws out of six end in the default, which hands over four random items.
        switch (_luck.Next(6))
        {
            case 0: player.DamageEntity(100, null); break;
            case 1: TimeController.Instance!.Ticks += TimeController.NightStart; break;
            default:
                for (int i = 0; i < 4; i++)
                    player.Inventory.AddItemStackToInventory(new ItemStack(items[_luck.Next(items.Length)].Id, 1));
                break;
        }
    }

    private void CloseWindow()
    {
        // Read before quitting, so that FindWay can tell the next run from this one.
        int runs = _application.Runs;
        // A handler that returns true has taken the matter over. Without a handler, or with
        // another answer, the program quits directly.
        if (Application.QuitRequested?.Invoke() != true)
            Application.Quit();
        FindWay("the end of the program", () => _application.Runs > runs, static () => { });
    }
}
