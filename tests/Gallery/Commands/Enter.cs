/*
 * Starts the game scene directly on one world folder. Run checks the words, opens the world and
 * then hands the launcher a callback that fills the globals and loads the scene. The world is
 * opened before the launcher runs, so a folder that can't be read ends the command first.
 */
using Engine.Desktop;
using Tessaly.Foundation;
using Tessaly.Gameplay;
using Tessaly.Hud;
using Tessaly.Saves;

namespace Gallery;

/// <summary>The game itself, without the way through its menus.</summary>
public sealed class Enter : Command
{
    public override string Description => "FOLDER [lines]: plays the world in that folder, or a new creative one there; "
        + "with lines, shows what rays hit and the player's box";

    public override int Run(StartOptions options)
    {
        // Accepts one word, or two if the second is exactly "lines"; anything else is refused.
        if (options.Rest is not ([_] or [_, "lines"]))
            throw new ArgumentException("enter needs the folder of one world.");
        SavedGame world = Open(options.Rest[0]);
        return Launcher.Run($"Gallery: {world.GameName}", options, () =>
        {
            Tessaly.Program.Prepare(options);
            // A level file has its own say in these three.
            Globals.GameType = GameType.Creative;
            Globals.MapType = MapType.Random;
            Globals.MobType = MobType.Normal;
            Globals.SavedGame = world;
            Globals.WorldName = world.GameName;
            Scenes.Load(GameScene.Name);
            if (options.Rest is [_, "lines"])
                new SceneObject("Lines").Add<DebugLines>().SceneObject.Add<PlayerGizmo>();
        });
    }

    private static SavedGame Open(string folder)
    {
        try
        {
            // The world is named after the last part of the path, so "saves/Home" gives "Home".
            return new SavedGame(folder, new DirectoryInfo(folder).Name);
        }
        catch (Exception error) when (Disk.IsFailure(error) || error is InvalidDataException)
        {
            // Disk failures and invalid data become an argument error that names the folder and
            // keeps the cause; other exceptions pass through unchanged.
            throw new ArgumentException($"The world in {folder} can't be read. {error.Message}", error);
        }
    }
}
