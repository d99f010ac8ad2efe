/*
 * Drives the game from outside its own loop, one Step at a time, through a script of phases. Enter
 * and Leave load and quit a world; between them each phase goes through PlayWhile, which acts on
 * the player, lets the FrameLog measure a Step, and rests until the next frame is due. Each phase
 * ends with a Print, so its figures stand alone. The online script uses the same loop against a
 * BusyRoom, and waits for the client's events before it measures.
 */
using System.Diagnostics;
using Engine.Desktop;
using Engine.Widgets;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Gameplay;
using Tessaly.Menus;
using Tessaly.Online;
using Tessaly.Saves;
using Tessaly.Settings;
using Tessaly.World;

namespace Bench;

/// <summary>
/// Plays the real game scene and prints what its frames cost the main thread: entering, standing, turning, digging, flying,
/// a long walk, and a night with creatures ("--night" plays only that). "--room" plays online instead.
/// It draws without a driver; "--window" opens a window as well, and "--driver" draws in it.
/// </summary>
internal sealed class GameRun : IDisposable
{
    private const double FrameSeconds = 1d / 60d;
    private const int Seed = 5;
    private readonly FrameLog _log = new();
    private readonly Worlds _worlds;
    private readonly GameWindow? _window;
    /// <summary>
    /// Game seconds per real second. At 2, a frame advances the game by 16.7 ms but is due 8.3 ms
    /// after the one before.
    /// </summary>
    private readonly double _pace;
    private readonly Stopwatch _clock = Stopwatch.StartNew();
    /// <summary>
    /// When the next frame may begin, in seconds of _clock. It is carried from frame to frame, so
    /// short and long ones even out.
    /// </summary>
    private double _due;

    private GameRun(string[] options)
    {
        // Worlds starts the application and its options, so it comes before the option, window and
        // renderers below.
        _worlds = new Worlds(options.Read("--radius", 6));
        OptionsStorage.Autojump = true;
        if (options.Contains("--window") || options.Contains("--driver"))
            _window = new GameWindow("Tessaly bench") { KeepsPace = false };
        // A window keeps real time, and so does a server.
        _pace = _window == null && !options.Contains("--room") ? options.Read("--pace", 2f) : 1f;
        // Without a driver the GL functions must be replaced before the renderers below are made.
        if (!options.Contains("--driver"))
            Gl.LoadNothing();
        // No window is there to draw, so the scene and then the interface are drawn from here.
        if (_window == null)
        {
            var textures = new TextureStore();
            var scene = new SceneRenderer(textures);
            var canvas = new CanvasRenderer(textures);
            Application.Draw = () =>
            {
                scene.DrawAll();
                Interface.Draw(canvas);
            };
        }
        // The old action is held in a local, so the new one calls it and not itself. Drawing then
        // shows up as a part of its own among a frame's causes.
        if (Application.Draw is { } draw)
            Application.Draw = () => Watch("drawing", draw);
    }

    public static int Start(string[] options)
    {
        using var run = new GameRun(options);
        if (options.Contains("--room"))
        {
            run.PlayOnline();
            return 0;
        }
        if (!options.Contains("--night"))
            run.PlayDay(options);
        run.Enter("Night", GameType.Survival);
        run.Night();
        run.Leave();
        return 0;
    }

    /// <summary>
    /// The window closes first; after that, Worlds stops the application and deletes the folder
    /// with the saved worlds.
    /// </summary>
    public void Dispose()
    {
        _window?.Dispose();
        _worlds.Dispose();
    }

    private void PlayDay(string[] options)
    {
        Enter("New creative world", GameType.Creative);
        Play("Standing still", 5f, static _ => { });
        Leave();
        Enter("New survival world", GameType.Survival);
        Play("Settling", 4f, static _ => { });
        Play("Standing still", 5f, static _ => { });
        Play("Turning", 5f, static time => Player.Instance!.Look(Rotations.FromEuler(10f, time * 90f, 0f)));
        Dig(5f);
        Walk(options.Read("--blocks", 500f));
        Fly(8f);
        Leave();
    }

    /// <summary>Joins a room before and after 100,000 of its cells were changed, and stands among 19 others.</summary>
    private void PlayOnline()
    {
        // Entering and leaving once puts a saved world on disk, which the room is then opened
        // with.
        Enter("Room", GameType.Creative);
        Leave();
        using BusyRoom room = BusyRoom.Open(Path.Combine(_worlds.Folder, "server"), Globals.SavedGame!.Path.FullName).Result;
        Join(room, "Joining for the first time", isChanged: false);
        Join(room, "Joining an unchanged room", isChanged: false);
        // The builders send at most 1,900 edits each, so 53 of them come one after the other. No
        // frame runs here meanwhile.
        room.Change(100_000).Wait();
        Join(room, "Joining a room with 100,000 changed cells", isChanged: true);

        Player.Instance!.Look(Quaternion.Identity);
        Player.Instance.GetCurrentPositionAndRotation(out Vector3 place, out _);
        Play("Alone in the room", 5f, static _ => { });
        // Waits only until all 19 have arrived; they go on playing in the background. Their circle
        // spans 7 to 17 blocks from this place along Z.
        room.Fill(19, place).Wait();
        Play("19 others, settling", 5f, static _ => { });
        Play($"{Multiplayer.Instance.Enemies.Count} others who move and build", 20f, static _ => { });
    }

    /// <summary>From the download's end until all changes are in the meshes.</summary>
    private void Join(BusyRoom room, string title, bool isChanged)
    {
        Scenes.Load(MenuScene.Name);
        Step();
        Multiplayer client = Multiplayer.Instance;
        // Where no changes are expected, this is true from the start, and the wait below doesn't
        // depend on the event.
        bool isJoined = false, hasChanges = !isChanged;
        client.RoomJoined += () => isJoined = true;
        client.ModifiedBlocks += _ => hasChanges = true;
        client.Connect("localhost", room.Port, recvTimeout: 2000, _ => client.Login("Bench", 0, Multiplayer.ClientVersion, "bench"));
        // These frames go unmeasured. The rest between them gives the server real time to answer.
        while (!client.IsLoggedIn)
            StepAndRest();
        client.JoinRoom(BusyRoom.Name, null);
        while (!isJoined)
            StepAndRest();

        long start = Stopwatch.GetTimestamp();
        Globals.IsMultiplayerMode = true;
        Scenes.Load(GameScene.Name);
        int idleFrames = 0;
        // Ends after three idle frames in a row. A busy one sets the count back to 0, so a short
        // gap between two jobs of the workers doesn't pass for the end.
        PlayWhile(title, _ => idleFrames < 3, _ => idleFrames =
            hasChanges && client.IsInRoom && ThreadProcessor.Instance is { IsIdle: true } ? idleFrames + 1 : 0);
        // The rests between the frames are part of this time.
        Console.WriteLine($"{title}: {Stopwatch.GetElapsedTime(start).TotalMilliseconds:0} ms");

        void StepAndRest()
        {
            Step();
            Rest();
        }
    }

    /// <summary>Starts a world of a fixed seed and steps without a rest, so that the game's own waits take no time.</summary>
    private void Enter(string title, GameType type)
    {
        // Choose sets the globals that WriteLevel reads, and the level must be saved before the
        // scene loads.
        _worlds.Choose(title, type, MapType.Random);
        WriteLevel();
        long start = Stopwatch.GetTimestamp();
        Scenes.Load(GameScene.Name);
        // The condition also holds while there is no TimeController yet, so this steps on until
        // the scene has one and it isn't paused.
        do
            _log.Measure(Step);
        while (TimeController.Instance is not { Paused: false });
        string remark = _window == null ? "" : ", the game's own waits included";
        Console.WriteLine($"{title}: entered in {Stopwatch.GetElapsedTime(start).TotalMilliseconds:0} ms{remark}");
        _log.Print("Entering");
        // No rests were taken above, so the due time lies far back. Without this, the next phase
        // would begin with hurried frames to catch up.
        _due = _clock.Elapsed.TotalSeconds;
    }

    /// <summary>Back to a menu that is empty here, with everything saved.</summary>
    private void Leave()
    {
        Scenes.FindOnly<Game>().QuitToTitle();
        // Steps without a rest, as in Enter, until the menu is the active scene.
        do
            _log.Measure(Step);
        while (Scenes.ActiveName != MenuScene.Name);
        _log.Print("Leaving");
    }

    /// <summary>A world with a level file begins with its seed instead of a random one.</summary>
    private static void WriteLevel()
    {
        // The level sits on a node of its own only for saving, and the node is destroyed before
        // the game scene loads.
        var node = new SceneObject("Level");
        FileBase.Init(Globals.SavedGame!);
        Level level = node.Add<Level>();
        level.Seed = Seed;
        level.MapType = Globals.MapType;
        level.GameType = Globals.GameType;
        level.MobType = MobType.Normal;
        level.PlayerPosition = new Vector3(-58f, 80f, 68f);
        level.SpawnWorldPosition = new Vector3i(58, 80, 68);
        level.SpawnBedPosition = PlayerEntity.NoBed;
        level.IsGravity = true;
        level.Time = 1000;
        Directory.CreateDirectory(Globals.SavedGame!.Path.FullName);
        level.Save();
        node.DestroyNow();
        Globals.SavedGame.Init();
    }

    /// <summary>Frames at the chosen pace: the workers have no more time than in a real game, or less.</summary>
    private void Play(string title, float seconds, Action<float> act) => PlayWhile(title, time => time < seconds, act);

    /// <summary>
    /// Time is counted in frames and not by the clock, so 5 seconds are 300 frames on any machine.
    /// The action runs before the measuring starts: only what it brings about within Step is
    /// counted.
    /// </summary>
    private void PlayWhile(string title, Func<float, bool> goesOn, Action<float> act)
    {
        for (int frame = 0; goesOn((float)(frame * FrameSeconds)); frame++)
        {
            act((float)(frame * FrameSeconds));
            _log.Measure(Step);
            Rest();
        }
        _log.Print(title);
    }

    private void Walk(float blocks)
    {
        Player player = Player.Instance!;
        Vector3 last = player.Position;
        Vector3 mark = last;
        float walked = 0f;
        float turn = 0f;
        int frame = 0;
        // The key stays down until the component is destroyed after the walk, so each phase that
        // adds one must also destroy it.
        HeldKey forward = player.SceneObject.Add(new HeldKey(Key.W));
        // Gives up after 36,000 frames, ten minutes of game time, if the distance isn't reached.
        PlayWhile($"Walking {blocks:0} blocks", _ => walked < blocks && frame < 60 * 60 * 10, _ =>
        {
            // A traveller who doesn't tire, and looks for another way where the straight one ends.
            player.Health = player.FoodLevel = 20;
            // Only the way along the ground counts, so jumps and falls add nothing.
            walked += new Vector2(player.Position.X - last.X, player.Position.Z - last.Z).Length();
            last = player.Position;
            if (++frame % 60 == 0)
            {
                // Once a second: less than 1.5 blocks from the last mark means stuck, and the
                // player turns by 75 degrees more. Otherwise the turn is halved, back towards the
                // first direction. Stuck twice and then free gives 75, 150, 75, 37.5.
                turn = Vector3.Distance(last, mark) < 1.5f ? turn + 75f : turn * 0.5f;
                mark = last;
            }
            player.Look(Rotations.FromEuler(5f, turn, 0f));
            player.IsJumping = player.IsInWater || player.IsCollidedHorizontally;
        });
        forward.Destroy();
    }

    private void Fly(float seconds)
    {
        Player player = Player.Instance!;
        player.IsGravity = false;
        HeldKey forward = player.SceneObject.Add(new HeldKey(Key.W));
        Play("Flying", seconds, time =>
        {
            // The jump is held for the first 60 frames only; after that the flight turns by 5
            // degrees a second.
            player.IsJumping = time < 1f;
            player.Look(Rotations.FromEuler(10f, 90f + time * 5f, 0f));
        });
        forward.Destroy();
        player.IsGravity = true;
    }

    /// <summary>
    /// A night with as many monsters as may come, and animals among them, then with a crowd. All are near enough to be awake, and many
    /// hunt the player.
    /// </summary>
    private void Night()
    {
        Player player = Player.Instance!;
        player.IsAttackDisabled = true;
        TimeController.Instance!.Init(14000);
        Play("Nightfall", 4f, static _ => { });
        foreach (CreatureType type in new[] { CreatureType.Creature, CreatureType.Monster })
            Herd.Add(type, MobGenerator.GetAvailableGenerationAmount(type));
        Watch("All monsters");
        // Fills up to 500 with creatures of all types counted: with 80 there, 420 are added. A
        // negative number adds none.
        Herd.Add(CreatureType.Monster, 500 - Herd.Count);
        Watch("Crowd");

        // Within Night this hides the method of the same name that times an action.
        void Watch(string title)
        {
            Play($"{title}, settling", 5f, static _ => { });
            // The title is built after the settling, so it tells the numbers at the start of the
            // measured 20 seconds, not at the end.
            Play($"{title}: {Herd.Count} creatures, {Herd.Awake} awake", 20f, time => player.Look(Rotations.FromEuler(5f, time, 0f)));
        }
    }

    private void Dig(float seconds)
    {
        Player player = Player.Instance!;
        Game game = Scenes.FindOnly<Game>();
        int frame = 0;
        Play("Digging four blocks a second", seconds, _ =>
        {
            // Digs at frames 0, 15, 30 and so on. The counter is already one further below, but 1
            // / 15 is still 0 and 16 / 15 is 1, so the places count up without a gap.
            if (frame++ % 15 != 0)
                return;
            // The places run through a square of 5 by 5 around the player, row by row: place 7
            // lies at (0, -1).
            int place = frame / 15;
            Vector3i cell = player.Position3i + new Vector3i(place % 5 - 2, 0, place / 5 % 5 - 2);
            // Goes down from the player's height to the first block that isn't empty, and stops at
            // height 1 even if that cell is empty.
            do
                cell += new Vector3i(0, -1, 0);
            while (cell.Y > 1 && game.Map.GetBlockData(cell).IsEmpty);
            game.DigBlock(game.Map.GetBlock(cell), cell, 1f);
        });
    }

    /// <summary>
    /// Without a window each step advances the game by a fixed sixtieth of a second, however long
    /// it really took.
    /// </summary>
    private void Step()
    {
        if (_window == null)
            Application.Step(FrameSeconds);
        else
            _window.Step();
    }

    private void Rest()
    {
        // At most 0.1 seconds of delay are carried on. After a frame of half a second the next
        // ones run without sleep until that tenth is made up, not the whole half.
        _due = Math.Max(_due + FrameSeconds / _pace, _clock.Elapsed.TotalSeconds - 0.1);
        // Cut to whole milliseconds; what is cut isn't lost, since the due time keeps its
        // fraction.
        int rest = (int)((_due - _clock.Elapsed.TotalSeconds) * 1000d);
        if (rest > 0)
            Thread.Sleep(rest);
    }

    /// <summary>
    /// Must run within a measured frame, because Measure clears the noted parts when it starts.
    /// Bytes are those of this thread alone.
    /// </summary>
    private void Watch(string part, Action action)
    {
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        long start = Stopwatch.GetTimestamp();
        action();
        _log.Note(part, Stopwatch.GetTimestamp() - start, GC.GetAllocatedBytesForCurrentThread() - bytes);
    }
}
