using System.Runtime.InteropServices;
using Microsoft.Win32;

namespace Engine.Desktop;

/// <summary>Runs an application in its window from the first frame to the last.</summary>
public static class Launcher
{
    private const string FullScreen = "FullScreen";

    /// <summary>
    /// Starts the application, lets it register and load its first scene, and runs it until it quits. Returns the exit code.
    /// The icon is a picture among the game's own files.
    /// </summary>
    public static int Run(string title, StartOptions options, Action start, string? icon = null)
    {
        try
        {
            Application.Start(options.DataFolder);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Terminal.Tell(title, $"{title} can't use the folder {options.DataFolder} for worlds and settings. {error.Message}");
            return 1;
        }
        try
        {
            using var window = new GameWindow(title);
            Device.Languages = Display.FindLanguages();
            if (icon != null)
                window.SetIcon(Texture.Load(icon));
            Screen.Display!.IsFullScreen = Preferences.GetInt(FullScreen) != 0;
            Play(window, options, start);
            return 0;
        }
        catch (WindowException error)
        {
            Application.Stop();
            Terminal.Tell(title, $"{title} can't open its window. {error.Message}");
            return 1;
        }
    }

    private static void Play(GameWindow window, StartOptions options, Action start)
    {
        // Ctrl+C or the cross of a terminal and the end of the session close the window too, so that a running game is saved.
        // Windows ends the program as soon as the handler returns.
        var ended = new TaskCompletionSource();
        Action close = () =>
        {
            window.RequestClose();
            ended.Task.Wait();
        };
        Action<PosixSignalContext> obey = context =>
        {
            context.Cancel = true;
            close();
        };
        using PosixSignalRegistration interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, obey);
        using PosixSignalRegistration terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, obey);
        using PosixSignalRegistration hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, obey);
        // A program with a window gets no signal when its player signs out of Windows.
        if (OperatingSystem.IsWindows())
            SystemEvents.SessionEnding += (_, _) => close();
        unsafe
        {
            Display.SetLossHandler(&OnScreenLost);
        }
        try
        {
            start();
            for (int frame = 1; window.Step(); frame++)
            {
                if (options.Shot == null || frame < options.Frames)
                    continue;
                File.WriteAllBytes(options.Shot, window.TakePicture().ToPng());
                break;
            }
        }
        finally
        {
            End();
            ended.SetResult();
        }
    }

    /// <summary>There is no window left to close, and the program ends as soon as this returns.</summary>
    [UnmanagedCallersOnly]
    private static int OnScreenLost(nint screen)
    {
        End();
        return 0;
    }

    private static void End()
    {
        if (Screen.Display is { } display)
            Preferences.SetInt(FullScreen, display.IsFullScreen ? 1 : 0);
        Application.Stop();
    }
}
