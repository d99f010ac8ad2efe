using Engine.Desktop;
using Tessaly.Ads;
using Tessaly.Foundation;
using Tessaly.Gameplay;
using Tessaly.Menus;
using Tessaly.Settings;
using Tessaly.Store;
using Tessaly.Texts;

namespace Tessaly;

internal static class Program
{
    private const string Name = "Tessaly";

    private static int Main(string[] arguments)
    {
        Terminal.Open(Name);
        StartOptions options;
        try
        {
            options = StartOptions.Parse(Name, arguments);
        }
        catch (ArgumentException error)
        {
            Terminal.Tell(Name, error.Message);
            return 2;
        }
        try
        {
            int result = Launcher.Run(Name, options, () => Start(options), icon: "interface/window-icon.png");
            return Application.IsDataFolderTaken ? 1 : result;
        }
        catch (UnauthorizedAccessException error) when (Scenes.ActiveName.Length == 0)
        {
            // The player may not read a settings.txt that was copied as root. What fails later goes to errors.log.
            Terminal.Tell(Name, error.Message);
            return 1;
        }
    }

    /// <summary>The game from its splash on. An application with its window is running.</summary>
    internal static void Start(StartOptions options)
    {
        if (Application.IsDataFolderTaken)
        {
            SecondGameScene.Build();
            return;
        }
        Prepare(options);
        Scenes.Load(SplashScene.Name);
    }

    /// <summary>Settings and scenes: all that has to be there before the first scene loads.</summary>
    internal static void Prepare(StartOptions options)
    {
        EngineLog.Information($"Worlds and settings are in {options.DataFolder}");
        Constants.ServerOfThisRun = options.Server;
        OptionsStorage.Init();
        if (Application.IsDevelopmentBuild)
            ForwardLog();
        // Where nobody has chosen yet, the game speaks the system's language, and a desktop looks around with the mouse.
        if (!Preferences.Has(Constants.Prefs.SplitControlsMode))
        {
            Language.FollowSystem();
            // The keys steer, so the pad only hides the world.
            OptionsStorage.IsSplitControlMode = true;
            OptionsStorage.HideMovePad = true;
        }
        new SceneObject("Immortal").Add<Immortal>().SceneObject.Add<PreferencesWatch>();
        AdLayer.Start();
        StoreManager.Instance.Init();
        Scenes.Register(SplashScene.Name, SplashScene.Build);
        Scenes.Register(MenuScene.Name, MenuScene.Build);
        Scenes.Register(GameScene.Name, GameScene.Build);
        Scenes.Register(EmptyScene.Name, EmptyScene.Build);
    }

    private static void ForwardLog()
    {
        var log = new SceneObject("Log");
        log.Add<Undestroyable>();
        log.Add<EngineLogToVUD>();
    }
}
