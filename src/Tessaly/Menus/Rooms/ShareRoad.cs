/*
 * Turns one of the player's creative worlds into a new room. Start shows the form, OnClosed checks
 * the entries and asks the server for the room, and OnCreateRoomOk starts a routine that packs and
 * uploads the world. After the upload the same package is unpacked and played as the room's world.
 * A refused entry or room leads back to the form, while a failed transfer leads to the lists.
 */
using Tessaly.Foundation;
using Tessaly.Online;
using Tessaly.Saves;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>From one of the player's creative worlds to a new room: its name and rules, the packing, the upload.</summary>
public sealed class ShareRoad(MainMenu menu, MultiplayerRoad road)
{
    /// <summary>
    /// Kept so that Stop can end it when the connection is lost; null until the first upload.
    /// </summary>
    private Routine? _upload;
    /// <summary>
    /// Set by Upload before the file is sent, and needed again once the upload has succeeded.
    /// </summary>
    private FileInfo? _package;

    public CreateRoomWnd CreateRoomWnd => menu.GetWindow<CreateRoomWnd>(RoomTemplates.Create, window => window.Closed += OnClosed);

    /// <summary>
    /// Wired once for this road, so a second upload doesn't run the handlers twice.
    /// </summary>
    private FileHelper Files => field ??= Wire(FileHelper.Instance!);

    public void Start()
    {
        List<SavedGame> worlds = Files.GetSavedGames(onlyCreative: true);
        road.Lobby.Hide();
        if (worlds.Count > 0)
            CreateRoomWnd.Show(worlds);
        else
            menu.Prompts.Tell(LangResources.Windows.Information, LangResources.Messages.CreateWorldInSingleFirst, road.Lobby.Show);
    }

    public void Stop() => _upload?.Stop();

    public void OnCreateRoomOk(string uploadToken)
    {
        menu.SetLoaderState(false);
        // Packing and uploading go on without pings; FailTransfer starts them again if the world
        // doesn't get through.
        Multiplayer.Instance.StopPing();
        _upload = menu.StartRoutine(Upload(uploadToken));
    }

    public void OnCreateRoomFailed(sbyte error) => road.Fail(Multiplayer.GetErrorCreateRoomMessage(error), TryAgain);

    private FileHelper Wire(FileHelper files)
    {
        files.UploadProgressChanged += percent => menu.ProgressBar.SetProgress(percent, null);
        // This runs long after the upload routine's own Try has returned, so the unpacking needs
        // another.
        files.FileUploadOk += () => Try(() => road.Play(files.DecompressOwnMap(_package!)));
        files.FileUploadFail += () => road.FailTransfer(LangResources.Errors.UploadFileFailed, files.WasUnanswered);
        return files;
    }

    private void TryAgain()
    {
        // Read before Start, because showing the window empties the field. The chosen world needs
        // no such care, since the window looks for its earlier choice itself.
        string password = CreateRoomWnd.Password;
        Start();
        CreateRoomWnd.SetPrevText();
        // An emptied field would be overlooked, and the room would stand open.
        CreateRoomWnd.PasswordInput.Value = password;
    }

    private void OnClosed(DefaultWnd.Result result, string name)
    {
        if (result != DefaultWnd.Result.LeftButton)
        {
            road.Lobby.ShowAnew();
        }
        else if (name.Length == 0 || !Tools.IsASCIIString(name + CreateRoomWnd.Password))
        {
            string fault = name.Length == 0 ? LangResources.Messages.PleaseEnterWorldName : LangResources.Messages.EnglishOnly;
            // The password is blamed only if the name is filled and passes by itself. "Castle"
            // with a password of "é" names the password, while "Château" names the room's name,
            // whatever the password.
            bool isPassword = name.Length > 0 && Tools.IsASCIIString(name);
            string title = isPassword ? LangResources.Messages.EnterPasswordInput : Language.Get("CreateRoomWnd_ENTER_ROOM_NAME");
            road.Fail(fault, TryAgain, title);
        }
        else
        {
            menu.SetLoaderState(true, withFade: true, alpha: MainMenu.DarkFade);
            // Play reads this name when the upload is done.
            Globals.WorldName = name;
            Multiplayer.Instance.CreateRoom(name, CreateRoomWnd.Password, CreateRoomWnd.IsReadOnly);
        }
    }

    private IEnumerator<Wait?> Upload(string token)
    {
        menu.ProgressBar.SetProgress(0, Language.Get("MainMenu_COMPRESSING"));
        // Lets the panel show its text before the packing, which holds up the routine until it is
        // finished.
        yield return Wait.EndOfFrame;
        Try(() =>
        {
            // A row is always chosen here: the form opens only with at least one world, and the
            // first is taken if no other is wanted.
            _package = Files.CompressMap(CreateRoomWnd.SelectedItem!.GetValue<SavedGame>()!.Path.FullName);
            menu.ProgressBar.SetProgress(5, Language.Get("MainMenu_UPLOADING"));
            Files.UploadMapfile(_package, token);
        });
    }

    /// <summary>
    /// Both packing and unpacking run through here, so they fail in the same way. Only invalid data
    /// and disk failures become a message; other exceptions pass through.
    /// </summary>
    private void Try(Action step)
    {
        try
        {
            step();
        }
        catch (Exception error) when (error is InvalidDataException || Disk.IsFailure(error))
        {
            EngineLog.Warning($"The world can't be shared: {error.Message}");
            road.FailTransfer(LangResources.Errors.UploadFileFailed);
        }
    }
}
