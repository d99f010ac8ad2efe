/*
 * Takes a chosen room to a playable world. Start remembers the room and asks for a password where
 * one is set, Join sends the request, and OnRoomJoined starts the download when the server agrees.
 * From there the file helper's events carry the flow: progress moves the loading panel, and
 * completion leads to Unpack, which hands the unpacked folder to the road's Play. The steps share
 * the remembered room, so Start has to come first.
 */
using Protocol;
using Tessaly.Foundation;
using Tessaly.Online;
using Tessaly.Saves;
using Tessaly.Settings;
using Tessaly.Texts;

namespace Tessaly.Menus;

/// <summary>From a chosen room into its world: the password, the join, the download.</summary>
public sealed class JoinRoad(MainMenu menu, MultiplayerRoad road)
{
    /// <summary>The download's share of the loading panel.</summary>
    private const int DownloadPercent = 30;

    /// <summary>Up to here each unpacked file counts one percent.</summary>
    private const int UnpackingPercent = 20;

    private RoomPack? _roomPack;

    /// <summary>
    /// Wired at the first use and then kept, so joining a second room doesn't add the handlers
    /// again.
    /// </summary>
    private FileHelper Files => field ??= Wire(FileHelper.Instance!);

    public void Start(RoomPack room)
    {
        // Stored before the prompt opens, because Join and OnRoomJoined read it later.
        _roomPack = room;
        if (!room.HasPassword)
        {
            Join(null);
            return;
        }
        menu.InputWnd.Input.Placeholder = LangResources.Messages.EnterPasswordInput;
        menu.Prompts.AskText(LangResources.Messages.EnterPassword, null, Join, road.Lobby.Show,
            maxChars: Constants.InputMaxLengths.Password, isPassword: true);
    }

    public void OnRoomJoined()
    {
        if (_roomPack == null)
            return;
        Globals.WorldName = _roomPack.Name ?? "";
        menu.SetLoaderState(false);
        Files.DownLoadMapFile(_roomPack.Id, out bool isAccessError);
        if (isAccessError)
        {
            road.Fail(LangResources.Messages.UnauthorizedAccessError, road.ShowMainMenu);
            return;
        }
        // Pings and server events rest while the world is fetched. FailTransfer turns both on
        // again if the transfer fails.
        menu.ProgressBar.SetProgress(0, Language.Get("MainMenu_DOWNLOADING") + "...");
        Multiplayer.Instance.StopPing();
        Multiplayer.Instance.ProcessEvents = false;
    }

    private FileHelper Wire(FileHelper files)
    {
        // Scaled to the download's share: 50 percent shows as 15, and a finished download as 30.
        files.DownloadProgressChanged += percent => menu.ProgressBar.SetProgress(percent * DownloadPercent / 100, null);
        files.DownloadFileCompleted += Unpack;
        files.DownloadFileFailed += () => road.FailTransfer(Language.Get("MainMenu_DOWNLOAD_FAILED"), files.WasUnanswered);
        files.DecompressProgressEvent += OnFileUnpacked;
        return files;
    }

    private void Join(string? password)
    {
        menu.SetLoaderState(true, withFade: true, alpha: MainMenu.DarkFade);
        // The assignment also keeps the password on the room; null stands for a room without one.
        Multiplayer.Instance.JoinRoom(_roomPack!.Name ?? "", _roomPack.Password = password);
    }

    private void OnFileUnpacked()
    {
        if (menu.ProgressBar.Progress < UnpackingPercent)
            menu.ProgressBar.SetProgress(menu.ProgressBar.Progress + 1, Language.Get("MainMenu_EXTRACTING") + "...");
    }

    private void Unpack(FileInfo package)
    {
        try
        {
            // A bad package and a failing disk get different messages, and other exceptions pass
            // through.
            road.Play(Files.DecompressMap(package));
        }
        catch (Exception error) when (error is InvalidDataException || Disk.IsFailure(error))
        {
            EngineLog.Warning($"The room's world was refused: {error.Message}");
            road.FailTransfer(Language.Get(error is InvalidDataException ? "MainMenu_ROOM_REFUSED" : "MainMenu_DOWNLOAD_FAILED"));
        }
    }
}
