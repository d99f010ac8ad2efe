using System.Diagnostics;
using Tessaly.Foundation;
using Tessaly.Gameplay;
using Tessaly.Online;
using Tessaly.Saves;
using Tessaly.Settings;
using Xunit.Abstractions;

namespace Tessaly.Tests;

/// <summary>The menu and the game without a window, with a scripted server on loopback.</summary>
public abstract class OnlineTest : TestMenu
{
    private protected OnlineTest(ITestOutputHelper output)
        : base(output)
    {
        OptionsStorage.PlayerName = "Ann";
        OptionsStorage.EulaAccepted = OptionsStorage.EnableChat = true;
        UseServer(Server.Port, webPort: 1);
    }

    private protected static Multiplayer Client => Multiplayer.Instance;

    private protected ScriptedServer Server { get; } = new();

    public override void Dispose()
    {
        Server.Dispose();
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    private protected void UseServer(int port, int webPort) =>
        WriteSettings($"GameServerHost = 127.0.0.1\nGameServerPort = {port}\nWorldWebPort = {webPort}\n");

    /// <summary>The real clock keeps its true pace here, or a busy machine would look like a dead server. Game time hurries.</summary>
    private protected static void WaitFor(string what, Func<bool> isThere)
    {
        var clock = Stopwatch.StartNew();
        while (!isThere())
        {
            Time.Scale = TestGame.IsPlaying ? 1f : 10f;
            Application.Step(0.002);
            Thread.Sleep(1);
            Assert.True(clock.Elapsed.TotalMinutes < 1, $"this never came: {what}");
        }
        Time.Scale = 1f;
    }

    /// <summary>Lets so many seconds go by in one frame.</summary>
    private protected static void Pass(double seconds) => Application.Step(seconds);

    /// <summary>Returns when all that either side has sent so far has been handled.</summary>
    private protected static void Settle()
    {
        bool isAnswered = false;
        Action note = () => isAnswered = true;
        Client.CheckVersionOk += note;
        Client.CheckVersion("", Constants.BuildNumber);
        WaitFor("the server's answer", () => isAnswered);
        Client.CheckVersionOk -= note;
    }

    /// <summary>Returns when a game that has come into its room knows what has changed there, and has sent what waited for that.</summary>
    private protected void CatchUp()
    {
        // Two answers to moves, and then the edits.
        for (int i = 0; i < 3; i++)
        {
            Game.Step(3);
            Settle();
        }
    }

    private protected void Receive(params byte[][] frames)
    {
        Server.Send(frames);
        Settle();
    }

    private protected static void LogIn()
    {
        Client.Greet(connected: Client.LoginWithProfile);
        WaitFor("the login", static () => Client.IsLoggedIn);
        Settle();
    }

    /// <summary>Stands in a world as a guest of the scripted server's room "Keep".</summary>
    /// <param name="changeWorld">Gets the world's folder before it is opened.</param>
    private protected void EnterRoom(Action<string>? changeWorld = null, MapType mapType = MapType.Flat)
    {
        Game.Enter("Room", mapType: mapType);
        Game.SaveAndLeave();
        string room = Path.Combine(Directory.CreateDirectory(Path.Combine(Game.Folder, "Downloaded")).FullName, "1");
        Directory.Move(Path.Combine(Game.Folder, "Room"), room);
        changeWorld?.Invoke(room);
        LogIn();
        Client.JoinRoom("Keep", "secret");
        Settle();
        Client.ProcessEvents = false;
        (Globals.SavedGame, Globals.IsMultiplayerMode) = (new SavedGame(room, "Keep"), true);
        Scenes.Load(GameScene.Name);
        WaitFor("the room", static () => (TestGame.IsPlaying || Message != null) && Client.IsInRoom);

        // The player drops the last bit to the ground, and tells of it.
        for (int i = 0; i < 2; i++)
        {
            Game.Step(30);
            Settle();
        }
    }
}
