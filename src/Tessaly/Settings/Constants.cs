using Tessaly.Foundation;

namespace Tessaly.Settings;

/// <summary>Names of files and folders, addresses and limits that several parts of the game share.</summary>
public static partial class Constants
{
    public const string SaveDirName = "Saved";
    public const string CreativeSaveDirName = "Creative";
    public const string SurvivalSaveDirName = "Survival";
    public const string RegionDirName = "region";
    public const string LevelDatName = "level.dat";
    public const string SavedChunksName = "saved.chk";
    public const string ScreenShotName = "screen.png";

    /// <summary>{0} and {1} are the region's X and Z.</summary>
    public const string McrName = "/r.{0}.{1}.mcr";

    /// <summary>{0} is the folder of the game's own data, {1} the number of the world that comes with the game.</summary>
    public const string StreamingAssetsPathMap = "{0}/Maps/{1}/";

    /// <summary>The file {2} of that folder.</summary>
    public const string StreamingAssetsPathLevel = StreamingAssetsPathMap + "{2}";

    /// <summary>{0} is a number.</summary>
    public const string DefaultWorldName = "World_{0}";

    /// <summary>{0} is the player's data folder, {1} the room.</summary>
    public const string DownloadPathMap = "{0}/Downloaded/{1}";

    /// <summary>{0} is the player's data folder, {1} a file or folder.</summary>
    public const string UploadPathMap = "{0}/Upload/{1}";

    public const string CompressedWorldTarName = "game.tar";
    public const string CompressedWorldName = CompressedWorldTarName + ".gz";

    public const int BuildNumber = 28;
    public const int MaxEventSize = 5000;
    public const int NetBufferSize = 512;
    public const int ReconnectTryCount = 3;
    public const int MaxVisibleChatMessagesCount = 128;
    public const float EpsilonFloat = 0.001f;
    public const bool IsMakingPhotoSupport = false;
    public const int ParentalControlMaxPasswordLength = 16;

    static Constants() => Application.Stopped += static () => ServerOfThisRun = null;

    /// <summary>The host that the command line names, if it does.</summary>
    public static string? ServerOfThisRun { get; set; }

    public static string ProductionMultiplayerServerIp => GameSettings.Get("GameServerHost", "localhost");

    public static string MultiplayerServerIp => ServerOfThisRun ?? ProductionMultiplayerServerIp;

    public static int Port => GameSettings.Port("GameServerPort", 443);

    public static int WorldWebPort => GameSettings.Port("WorldWebPort", 80);

    public static string WorldWebURL =>
        GameSettings.Get("WorldWebAddress", WebRoot + "tessaly-web").TrimEnd('/') + "/";

    public static string WorldUploadURL => WorldWebURL + "upload";

    /// <summary>The room's number follows.</summary>
    public static string WorldDownloadURL => WorldWebURL + "rooms/";

    public static string PriceListURL =>
        $"{WebRoot}purchases-{PlatformDependentConstants.BundleId}.txt";

    public static string PriceListFileCryptoKey => GameSettings.Secret("PriceListKey");

    public static string PriceListFileCryptoIV => GameSettings.Secret("PriceListVector");

    /// <summary>The folder that holds the worlds of the current kind of game.</summary>
    public static string SaveSubDirName =>
        $"{SaveDirName}/{(Globals.GameType == GameType.Creative ? CreativeSaveDirName : SurvivalSaveDirName)}";

    /// <summary>{0} is the player's data folder, {1} the world's name.</summary>
    public static string SavePathMap => $"{{0}}/{SaveSubDirName}/{{1}}/";

    public static string SavePathRegion => $"{SavePathMap}{RegionDirName}/";

    public static string ScreenShotSavePathMap => SavePathMap + ScreenShotName;

    /// <summary>Where a thumbnail waits until its world has been saved.</summary>
    public static string ScreenShotSaveTempPathMap => $"{{0}}/{SaveSubDirName}/{ScreenShotName}";

    public static string PriceListFilePath => $"{OptionsStorage.PersistentDataPath}/purchases.txt";

    public static bool IsOmbrivaleBuild => PlatformDependentConstants.BundleId.Contains("ombrivale");

    /// <summary>Coin packs cost no money.</summary>
    public static bool IsFreeEdition => IsOmbrivaleBuild || PlatformDependentConstants.GivesCoinsAway;

    // The builder puts an IPv6 address in brackets, unless the player has done so.
    private static string WebRoot => new UriBuilder("http", MultiplayerServerIp, WorldWebPort).ToString();

    public static class InputMaxLengths
    {
        public const int ChatMessage = 160;
        public const int Password = 16;
        public const int PlayerName = 16;
        public const int RoomName = 16;
    }

    public static class Scenes
    {
        public const string Menu = "Menu";
        public const string Game = "Game";
        public const string Empty = "Empty";
    }

    public static class SpritesName
    {
        public const string DollarSpriteName = "dollar";
        public const string CoinsSpriteName = "coins_icon";
    }

    /// <summary>Pages that the help window opens.</summary>
    public static class Links
    {
        public static string Wiki => GameSettings.Get("WikiLink", "https://wiki.invalid/");

        public static string Forum => GameSettings.Get("ForumLink", "https://forum.invalid/");

        public static string Videos => GameSettings.Get("VideosLink", "https://videos.invalid/");

        public static string WebSite => GameSettings.Get("WebSiteLink", "https://www.invalid/");

        public static string Updates => GameSettings.Get("UpdatesLink", "https://www.invalid/updates");

        public static string Facebook => GameSettings.Get("FacebookLink", "https://social.invalid/");

        public static string Twitter => GameSettings.Get("TwitterLink", "https://news.invalid/");
    }
}
