namespace Engine.Desktop;

/// <summary>Runs an application in its window from the first frame to the last.</summary>
public static class Launcher
{
    /// <summary>
    /// Starts the application, lets it register and load its first scene, and runs it until it quits. Answers the exit code.
    /// </summary>
    public static int Run(string title, StartOptions options, Action start)
    {
        if (Display.FindProblem() is { } problem)
        {
            Console.Error.WriteLine($"{title} can't open its window. {problem}");
            return 1;
        }
        Application.Start(options.DataFolder);
        using var window = new GameWindow(title);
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
            Application.Stop();
        }
        return 0;
    }
}
