namespace Tessaly.Settings;

public static partial class OptionsStorage
{
    private static readonly List<ISetting> _settings = [];

    private static readonly Setting<float> _musicVolume = Number(Constants.Prefs.MusicVolume, 0.8f);
    private static readonly Setting<float> _soundVolume = Number(Constants.Prefs.SoundVolume, MaxLoadedSoundVolume);
    private static readonly Setting<string> _playerName = Text(Constants.Prefs.PlayerName);
    private static readonly Setting<int> _skin = Whole(Constants.Prefs.Skin, 0);
    private static readonly Setting<bool> _invertYAxis = Flag(Constants.Prefs.InvertYAxis, false);
    private static readonly Setting<bool> _leftHandedMode = Flag(Constants.Prefs.LeftHandedMode, false);
    private static readonly Setting<bool> _splitControlMode = Flag(Constants.Prefs.SplitControlsMode, false);
    private static readonly Setting<bool> _rated = Flag(Constants.Prefs.Rated, false);
    private static readonly Setting<bool> _applicationStarted = Flag(Constants.Prefs.ApplicationIsStarted, false);
    private static readonly Setting<int> _rateUsPeriod = Whole(Constants.Prefs.RateUsPeriod, 10);
    private static readonly Setting<int> _crossAdsPeriod = Whole(Constants.Prefs.CrossAdsPeriod, 0);
    private static readonly Setting<int> _gamesStarted = Whole(Constants.Prefs.GamesStarted, 0);
    private static readonly Setting<int> _buildNumber = Whole(Constants.Prefs.BuildNumber, 0);
    private static readonly Setting<bool> _eulaAccepted = Flag(Constants.Prefs.EulaAccepted, false);
    private static readonly Setting<bool> _touchOrClassicalAccepted = Flag(Constants.Prefs.TouchOrClassicalAccepted, false);
    private static readonly Setting<bool> _touchOrClassical = Flag(Constants.Prefs.TouchOrClassical, false);
    private static readonly Setting<bool> _showAds = Flag(Constants.Prefs.AdsShow, true);
    private static readonly Setting<bool> _hideMovePad = Flag(Constants.Prefs.HideMovePad, false);
    private static readonly Setting<bool> _autojump = Flag(Constants.Prefs.Autojump, true);
    private static readonly Setting<bool> _lockScreenOrientation = Flag(Constants.Prefs.LockScreenOrientation, false);
    private static readonly Setting<bool> _enableClouds = Flag(Constants.Prefs.EnableSkies, true);
    private static readonly Setting<float> _darkAreaBrightness = Number(Constants.Prefs.DarkAreaBrightness, 0.835f);
    private static readonly Setting<int> _resurrections = Whole(Constants.Prefs.Resurrections, 0);
    private static readonly Setting<int> _marketOperationVersion = Whole(Constants.Prefs.MarketOperationVersion, 0);
    private static readonly Setting<string> _purchases = Text(Constants.Prefs.Purchases);
    private static readonly Setting<bool> _showCompass = Flag(Constants.Prefs.Compass, false);
    private static readonly Setting<string> _chatColorHex = Text(Constants.Prefs.ChatColorHex);
    private static readonly Setting<int> _texturePack = Whole(Constants.Prefs.TexturePack, (int)AtlasTypeEnum.Medieval);
    private static readonly Setting<bool> _enableChat = Flag(Constants.Prefs.ChatEnable, true);
    private static readonly Setting<string> _parentalControlPassword = Text(Constants.Prefs.ParentPassword);
    private static readonly Setting<string> _mailedParentalPassword = Text(Constants.Prefs.MailedParentPassword);
    private static readonly Setting<string> _parentalControlEmail = Text(Constants.Prefs.ParentalControlEmail);
    private static readonly Setting<bool> _emailConfirmed = Flag(Constants.Prefs.IsEmailConfirmed, false);
    private static readonly Setting<string> _confirmEmailCode = Text(Constants.Prefs.ConfirmEmailCode);
    private static readonly Setting<bool> _firstEnterInParentalControl = Flag(Constants.Prefs.IsFirstEnterInParentalControl, true);
    private static readonly Setting<string> _sponsoredVideoLastTimeShow = Text(Constants.Prefs.SponsoredVideoLastTimeShow);
    private static readonly Setting<int> _sponsoredVideoShowCount = Whole(Constants.Prefs.SponsoredVideoCount, 0);
    private static readonly Setting<int> _fullscreenAdsCallsCount = Whole(Constants.Prefs.FullscreenAdsCallsCount, 0);
    private static readonly Setting<int> _bannerAdsCallsCount = Whole(Constants.Prefs.BannerAdsCallsCount, 0);
    private static readonly Setting<int> _chunkletLookRadius = Whole(Constants.Prefs.ChunkLoadRadius, DefaultChunkRadius);

    public static float MusicVolume { get => _musicVolume.Value; set => _musicVolume.Value = Math.Clamp(value, 0f, 1f); }

    public static float SoundVolume { get => _soundVolume.Value; set => _soundVolume.Value = Math.Clamp(value, 0f, 1f); }

    public static bool IsMusicEnabled => MusicVolume > 0f;

    public static bool IsSoundEnabled => SoundVolume > 0f;

    public static bool InvertYAxis { get => _invertYAxis.Value; set => _invertYAxis.Value = value; }

    public static bool IsLeftHandedMode { get => _leftHandedMode.Value; set => _leftHandedMode.Value = value; }

    public static bool IsSplitControlMode { get => _splitControlMode.Value; set => _splitControlMode.Value = value; }

    public static bool IsRated { get => _rated.Value; set => _rated.Value = value; }

    /// <summary>Found true at the start, it tells that the last run ended abnormally.</summary>
    public static bool IsApplicationStarted { get => _applicationStarted.Value; set => _applicationStarted.Value = value; }

    public static int RateUsPeriod { get => _rateUsPeriod.Value; set => _rateUsPeriod.Value = value; }

    public static int GamesStarted { get => _gamesStarted.Value; set => _gamesStarted.Value = value; }

    public static bool EulaAccepted { get => _eulaAccepted.Value; set => _eulaAccepted.Value = value; }

    public static bool TouchOrClassicalAccepted
    {
        get => _touchOrClassicalAccepted.Value;
        set => _touchOrClassicalAccepted.Value = value;
    }

    public static bool TouchOrClassical { get => _touchOrClassical.Value; set => _touchOrClassical.Value = value; }

    public static bool ShowAds { get => _showAds.Value; set => _showAds.Value = value; }

    public static bool HideMovePad { get => _hideMovePad.Value; set => _hideMovePad.Value = value; }

    public static bool Autojump { get => _autojump.Value; set => _autojump.Value = value; }

    /// <summary>Kept for devices that can be turned round; a desktop's screen can't.</summary>
    public static bool LockScreenOrientation { get => _lockScreenOrientation.Value; set => _lockScreenOrientation.Value = value; }

    public static bool EnableClouds { get => _enableClouds.Value; set => _enableClouds.Value = value; }

    public static float DarkAreaBrightness { get => _darkAreaBrightness.Value; set => _darkAreaBrightness.Value = value; }

    public static int Resurrections { get => _resurrections.Value; set => _resurrections.Value = value; }

    public static int MarketOperationVersion { get => _marketOperationVersion.Value; set => _marketOperationVersion.Value = value; }

    public static string Purchases { get => _purchases.Value; set => _purchases.Value = value; }

    public static bool ShowCompass { get => _showCompass.Value; set => _showCompass.Value = value; }

    public static string ChatColorHex { get => _chatColorHex.Value; set => _chatColorHex.Value = value; }

    public static bool EnableChat { get => _enableChat.Value; set => _enableChat.Value = value; }

    public static string ParentalControlEmail { get => _parentalControlEmail.Value; set => _parentalControlEmail.Value = value; }

    public static bool IsEmailConfirmed { get => _emailConfirmed.Value; set => _emailConfirmed.Value = value; }

    public static bool IsFirstEnterInParentalControl
    {
        get => _firstEnterInParentalControl.Value;
        set => _firstEnterInParentalControl.Value = value;
    }

    public static string SponsoredVideoLastTimeShow => _sponsoredVideoLastTimeShow.Value;

    public static int FullscreenAdsCallsCount { get => _fullscreenAdsCallsCount.Value; set => _fullscreenAdsCallsCount.Value = value; }

    public static int BannerAdsCallsCount { get => _bannerAdsCallsCount.Value; set => _bannerAdsCallsCount.Value = value; }

    private static Setting<int> Whole(string key, int initial) =>
        Add(new Setting<int>(key, initial, Preferences.GetInt, Preferences.SetInt));

    private static Setting<float> Number(string key, float initial) =>
        Add(new Setting<float>(key, initial, Preferences.GetFloat, Preferences.SetFloat));

    private static Setting<string> Text(string key) =>
        Add(new Setting<string>(key, "", Preferences.GetString, Preferences.SetString));

    // Only a stored 1 means yes.
    private static Setting<bool> Flag(string key, bool initial) => Add(new Setting<bool>(key, initial,
        static (key, initial) => Preferences.GetInt(key, initial ? 1 : 0) == 1,
        static (key, value) => Preferences.SetInt(key, value ? 1 : 0)));

    private static Setting<T> Add<T>(Setting<T> setting)
    {
        _settings.Add(setting);
        return setting;
    }
}
