using System.Diagnostics;
using System.Reflection;

namespace Tessaly.Tests.Window;

/// <summary>
/// A second <see cref="PlayedGame"/> beside that of the test. A process holds one game and a screen one mouse, so it gets a
/// process and a virtual screen of its own. What its script asserts, and any error that its game logs, fails the test.
/// </summary>
internal sealed class OtherPlayer : IDisposable
{
    public const string Xvfb = "/usr/bin/Xvfb";

    private readonly Process _screen;
    private readonly Process _game;
    private readonly Task<string> _errors;
    private readonly Talk _talk;

    /// <param name="script">A static method or lambda: it runs in the other process and can take nothing along.</param>
    /// <param name="dataFolder">This and the rest are those of <see cref="PlayedGame"/>.</param>
    public OtherPlayer(Action<PlayedGame, Talk> script, string dataFolder, string settings = "", params string[] options)
    {
        _screen = StartScreen(out string display);
        string[] arguments =
        [
            typeof(OtherPlayer).Assembly.Location, $"{script.Method.MetadataToken}", dataFolder, settings, .. options,
        ];
        _game = Process.Start(new ProcessStartInfo("dotnet", arguments)
        {
            RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true,
            Environment =
            {
                ["DISPLAY"] = display,
                ["SDL_VIDEO_DRIVER"] = "x11",
                // As in many schools, only that this one never answers.
                ["http_proxy"] = "http://127.0.0.1:1",
                ["no_proxy"] = "",
            },
        })!;
        _errors = _game.StandardError.ReadToEndAsync();
        _talk = new Talk(_game.StandardOutput, _game.StandardInput);
    }

    /// <summary>True once the script has come to its end. Wait for it: a script that failed fails the test here.</summary>
    public bool IsDone
    {
        get
        {
            if (!_game.HasExited || !_talk.Ended.IsCompleted)
                return false;
            Assert.True(_game.ExitCode == 0, $"The other player failed:\n{_errors.Result}");
            return true;
        }
    }

    /// <summary>A virtual screen that takes a free display, and ends when the last window has left it.</summary>
    public static Process StartScreen(out string display)
    {
        Process screen = Process.Start(new ProcessStartInfo(Xvfb, "-displayfd 1 -screen 0 1280x720x24 -terminate")
        {
            RedirectStandardOutput = true, RedirectStandardError = true,
        })!;
        display = $":{screen.StandardOutput.ReadLine()}";
        return screen;
    }

    public void Tell(string words) => _talk.Say(words);

    public bool HasSaid(string words)
    {
        bool isDone = IsDone;
        bool hasSaid = _talk.HasHeard(words);
        Assert.True(hasSaid || !isDone, $"The other player left without saying \"{words}\".");
        return hasSaid;
    }

    public void Dispose()
    {
        _game.Kill();
        _game.WaitForExit();
        _game.Dispose();
        if (!_screen.WaitForExit(TimeSpan.FromSeconds(2)))
            _screen.Kill();
        _screen.Dispose();
    }

    /// <summary>What the other process does.</summary>
    private static int Main(string[] arguments)
    {
        var method = (MethodInfo)typeof(OtherPlayer).Module.ResolveMethod(int.Parse(arguments[0]))!;
        // Even a static lambda is compiled into an object, one without fields.
        var script = method.CreateDelegate<Action<PlayedGame, Talk>>(
            method.IsStatic ? null : Activator.CreateInstance(method.DeclaringType!));
        var talk = new Talk(Console.In, Console.Out);
        talk.Ended.ContinueWith(static _ => System.Environment.Exit(1));
        try
        {
            using var game = new PlayedGame(arguments[1], arguments[2], arguments[3..]);
            script(game, talk);
        }
        catch (Exception error)
        {
            Console.Error.WriteLine(error);
            return 1;
        }
        return 0;
    }
}
