using Engine.Desktop;
using Tessaly.Saves;

namespace Tessaly;

internal static class Program
{
    private const string Name = "Tessaly";

    private static int Main(string[] arguments)
    {
        StartOptions options;
        try
        {
            options = StartOptions.Parse(Name, arguments);
        }
        catch (ArgumentException error)
        {
            Console.Error.WriteLine(error.Message);
            return 2;
        }
        return Launcher.Run(Name, options, Start, icon: "interface/window-icon.png");
    }

    private static void Start()
    {
        OptionsStorage.Init();
        Scenes.Register("Menu", WelcomeScene.Build);
        Scenes.Load("Menu");
    }
}
