using Engine.Widgets;
using Tessaly.Foundation;
using Tessaly.Saves;
using Tessaly.Settings;
using Tessaly.Sounds;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>From the list of worlds into a game: choosing, making, replacing and deleting worlds.</summary>
public sealed class SinglePlayerRoad(MainMenu menu)
{
    private const int PredefinedWorlds = 9;
    private Action? _cancelled;

    public SinglePlayerWnd SinglePlayerWnd =>
        menu.GetWindow<SinglePlayerWnd>(WorldTemplates.List, window => window.Closed += OnListClosed);

    public NewGameWnd NewGameWnd => menu.GetWindow<NewGameWnd>(WorldTemplates.NewGame, window => window.Closed += OnNewGameClosed);

    private SavedGame SelectedWorld => SinglePlayerWnd.SelectedItem!.GetValue<SavedGame>()!;

    public void ShowWorlds()
    {
        ReturnToWorlds();
        SinglePlayerWnd.ScrollView.ResetPosition();
    }

    /// <summary>Asks for the name of a copy of one of the worlds that come with the game.</summary>
    public void ShowPredefined(Action cancelled)
    {
        _cancelled = cancelled;
        ShowNewGame();
        NewGameWnd.ChoosePredefined();
    }

    private static void CopyPredefined(SavedGame world)
    {
        // In turn, from any of them on, so that each comes once before one comes again.
        int last = OptionsStorage.PredefinedWorld is > 0 and int given ? given : Chance.Range(0, PredefinedWorlds);
        OptionsStorage.PredefinedWorld = last % PredefinedWorlds + 1;
        string source = string.Format(Constants.StreamingAssetsPathMap, Application.ContentFolder, OptionsStorage.PredefinedWorld);
        // Without its level the game would take the copy for a new world, and make up another land.
        if (!SavedGame.CheckIsCorrect(new DirectoryInfo(source)))
            throw new FileNotFoundException($"The world in {source} is missing.");
        // Half a copy would come back as a damaged world, and the old world stays until the new one is whole.
        var copy = new DirectoryInfo(string.Format(Constants.DownloadPathMap, OptionsStorage.PersistentDataPath, "copy"));
        try
        {
            new DirectoryInfo(source).CopyTo(copy, [".mcr"]);
            // The list is sorted by the date of this file. A copy would keep that of its source, and some drives let nobody set one.
            Disk.Write(
                Path.Combine(copy.FullName, Constants.LevelDatName), File.ReadAllBytes(Path.Combine(source, Constants.LevelDatName)));
            WorldFolders.Replace(world.Path.FullName, copy.FullName);
        }
        catch (Exception error) when (Disk.IsFailure(error))
        {
            WorldFolders.Delete(copy.FullName);
            throw;
        }
    }

    /// <summary>Shows the list where the player left it.</summary>
    private void ReturnToWorlds()
    {
        _cancelled = ReturnToWorlds;
        menu.LeaveMainPage(MainMenu.LightFade);
        SinglePlayerWnd.Enabled = true;
    }

    private void ShowNewGame() => NewGameWnd.Show(
        Language.Get("MainMenu_NEWGAME"), Language.Get("MainMenu_WORLDNAME"), "", showText: false,
        LangResources.Windows.Ok, LangResources.Windows.Cancel, Constants.InputMaxLengths.RoomName, KeyboardKind.Default,
        isPassword: false, focus: true, multiLine: false, changePanelDepth: false, trueTypeFont: true);

    private void OnListClosed(SinglePlayerWnd.Result result)
    {
        Audio.PlayButtonClick();
        if (result is not (SinglePlayerWnd.Result.Cancel or SinglePlayerWnd.Result.NewGame)
            && (RefuseIfGone(SelectedWorld) || RefuseIfOpen(SelectedWorld)))
        {
            return;
        }
        switch (result)
        {
            case SinglePlayerWnd.Result.Cancel:
                menu.ShowMainPage();
                break;
            case SinglePlayerWnd.Result.NewGame:
                ShowNewGame();
                break;
            case SinglePlayerWnd.Result.LoadLevel:
                Globals.GameType = SelectedWorld.GameType;
                Globals.MapType = MapType.Saved;
                Play(SelectedWorld);
                break;
            case SinglePlayerWnd.Result.DeleteGame:
                AskToDelete(SelectedWorld);
                break;
            case SinglePlayerWnd.Result.UploadOnline:
                menu.PlayTogether(SelectedWorld);
                break;
        }
    }

    private void AskToDelete(SavedGame world) => menu.Prompts.Ask(
        Language.Get("MainMenu_DELETEWORLD"), string.Format(LangResources.Messages.DeleteRoomConfirm, world.GameName),
        Language.Get("SinglePlayerWnd_DELETE"), LangResources.Windows.Cancel,
        () => Change(world, world.Delete, then: ReturnToWorlds), ReturnToWorlds, isLoss: true);

    private void OnNewGameClosed(DefaultWnd.Result result, string name)
    {
        if (result != DefaultWnd.Result.LeftButton)
        {
            _cancelled?.Invoke();
            return;
        }
        // It says where the world goes.
        Globals.GameType = NewGameWnd.GameType;
        if (WorldNames.FindFault(name) is { } fault)
        {
            menu.Prompts.Tell(LangResources.Messages.EnterWorldName, fault, ShowNewGame);
            return;
        }
        // The predefined worlds are creative ones, whatever an earlier choice has left in the window.
        Globals.MapType = Globals.IsSurvival && NewGameWnd.Map == MapType.Saved ? MapType.Random : NewGameWnd.Map;
        Globals.MobType = NewGameWnd.Mob;
        Globals.WorldName = name;
        SavedGame world = WorldNames.FindToReplace(name);
        if (!world.IsCorrect)
        {
            Create(world);
            return;
        }
        menu.Prompts.Ask(LangResources.Messages.OverwriteRoom, string.Format(LangResources.Messages.OverwriteRoomConfirm, world.GameName),
            LangResources.Windows.Ok, LangResources.Windows.Cancel, () => Create(world), ReturnToWorlds, isLoss: true);
    }

    /// <summary>Makes the world's folder, in place of one that is there.</summary>
    private void Create(SavedGame world) => Change(
        world,
        () =>
        {
            if (Globals.IsGenerated)
            {
                world.Delete();
                world.RegionDirectory.Create();
            }
            else
            {
                CopyPredefined(world);
            }
            world.Init();
        },
        then: () => Play(world));

    /// <summary>Goes on after a change of files; when it fails the player is told, and is back at the list.</summary>
    private void Change(SavedGame world, Action change, Action then)
    {
        // Another game may have opened it while the question stood.
        if (RefuseIfOpen(world))
            return;
        try
        {
            change();
        }
        catch (Exception error) when (Disk.IsFailure(error) || error is InvalidDataException)
        {
            EngineLog.Error(error.Message);
            menu.Prompts.Tell(LangResources.Errors.Error,
                error is UnauthorizedAccessException
                    ? LangResources.Messages.UnauthorizedAccessError
                    : Language.Get("SinglePlayerWnd_FILES_FAILED"),
                ReturnToWorlds);
            return;
        }
        then();
    }

    /// <summary>True when the folder has another name or place by now; the player is told then, and is back at a fresh list.</summary>
    private bool RefuseIfGone(SavedGame world)
    {
        if (Directory.Exists(world.Path.FullName))
            return false;
        menu.Prompts.Tell(world.GameName, Language.Get("Game_WORLD_IS_GONE"), ReturnToWorlds);
        return true;
    }

    /// <summary>True when another running game has the world; the player is told then, and is back at the list.</summary>
    private bool RefuseIfOpen(SavedGame world)
    {
        if (!WorldLock.IsTaken(world.Path.FullName))
            return false;
        menu.Prompts.Tell(world.GameName, Language.Get("Game_WORLD_IS_OPEN"), ReturnToWorlds);
        return true;
    }

    private void Play(SavedGame world)
    {
        menu.SavedGame = world;
        menu.ProgressBar.SetProgress(0, Language.Get("MainMenu_LOADING") + "...");
        menu.SetFadeSpriteState(true, 1f, () => menu.LoadGameLevel(isMultiplayer: false));
    }
}
