namespace Tessaly.Settings;

public static partial class OptionsStorage
{
    private static readonly List<ISetting> AllSettings = [];

    private static readonly Setting<float> MusicVolumeSetting = Number(Constants.Prefs.MusicVolume, 0.8f);
    private static readonly Setting<float> SoundVolumeSetting = Number(Constants.Prefs.SoundVolume, MaxLoadedSoundVolume);
    private static readonly Setting<string> PlayerNameSetting = Text(Constants.Prefs.PlayerName);
    private static readonly Setting<int> SkinSetting = Whole(Constants.Prefs.Skin, 0);
    private static readonly Setting<bool> InvertYAxisSetting = Flag(Constants.Prefs.InvertYAxis, false);
    private static readonly Setting<bool> LeftHandedModeSetting = Flag(Constants.Prefs.LeftHandedMode, false);
    private static readonly Setting<bool> SplitControlModeSetting = Flag(Constants.Prefs.SplitControlsMode, false);
    private static readonly Setting<bool> RatedSetting = Flag(Constants.Prefs.Rated, false);
    private static readonly Setting<bool> ApplicationStartedSetting = Flag(Constants.Prefs.ApplicationIsStarted, false);
    private static readonly Setting<int> RateUsPeriodSetting = Whole(Constants.Prefs.RateUsPeriod, 10);
    private static readonly Setting<int> CrossAdsPeriodSetting = Whole(Constants.Prefs.CrossAdsPeriod, 0);
    private static readonly Setting<int> GamesStartedSetting = Whole(Constants.Prefs.GamesStarted, 0);
    private static readonly Setting<int> BuildNumberSetting = Whole(Constants.Prefs.BuildNumber, 0);
    private static readonly Setting<bool> EulaAcceptedSetting = Flag(Constants.Prefs.EulaAccepted, false);
    private static readonly Setting<bool> TouchOrClassicalAcceptedSetting = Flag(Constants.Prefs.TouchOrClassicalAccepted, false);
    private static readonly Setting<bool> TouchOrClassicalSetting = Flag(Constants.Prefs.TouchOrClassical, false);
    private static readonly Setting<bool> ShowAdsSetting = Flag(Constants.Prefs.AdsShow, true);
    private static readonly Setting<bool> HideMovePadSetting = Flag(Constants.Prefs.HideMovePad, false);
    private static readonly Setting<bool> AutojumpSetting = Flag(Constants.Prefs.Autojump, true);
    private static readonly Setting<bool> LockScreenOrientationSetting = Flag(Constants.Prefs.LockScreenOrientation, false);
    private static readonly Setting<bool> EnableCloudsSetting = Flag(Constants.Prefs.EnableSkies, true);
    private static readonly Setting<float> DarkAreaBrightnessSetting = Number(Constants.Prefs.DarkAreaBrightness, 0.835f);
    private static readonly Setting<int> ResurrectionsSetting = Whole(Constants.Prefs.Resurrections, 0);
    private static readonly Setting<int> MarketOperationVersionSetting = Whole(Constants.Prefs.MarketOperationVersion, 0);
    private static readonly Setting<string> PurchasesSetting = Text(Constants.Prefs.Purchases);
    private static readonly Setting<bool> ShowCompassSetting = Flag(Constants.Prefs.Compass, false);
    private static readonly Setting<string> ChatColorHexSetting = Text(Constants.Prefs.ChatColorHex);
    private static readonly Setting<int> TexturePackSetting = Whole(Constants.Prefs.TexturePack, (int)AtlasTypeEnum.Medieval);
    private static readonly Setting<bool> EnableChatSetting = Flag(Constants.Prefs.ChatEnable, true);
    private static readonly Setting<string> ParentalControlPasswordSetting = Text(Constants.Prefs.ParentPassword);
    private static readonly Setting<string> MailedParentalPasswordSetting = Text(Constants.Prefs.MailedParentPassword);
    private static readonly Setting<string> ParentalControlEmailSetting = Text(Constants.Prefs.ParentalControlEmail);
    private static readonly Setting<bool> EmailConfirmedSetting = Flag(Constants.Prefs.IsEmailConfirmed, false);
    private static readonly Setting<string> ConfirmEmailCodeSetting = Text(Constants.Prefs.ConfirmEmailCode);
    private static readonly Setting<bool> FirstEnterInParentalControlSetting = Flag(Constants.Prefs.IsFirstEnterInParentalControl, true);
    private static readonly Setting<string> SponsoredVideoLastTimeShowSetting = Text(Constants.Prefs.SponsoredVideoLastTimeShow);
    private static readonly Setting<int> SponsoredVideoShowCountSetting = Whole(Constants.Prefs.SponsoredVideoCount, 0);
    private static readonly Setting<int> FullscreenAdsCallsCountSetting = Whole(Constants.Prefs.FullscreenAdsCallsCount, 0);
    private static readonly Setting<int> BannerAdsCallsCountSetting = Whole(Constants.Prefs.BannerAdsCallsCount, 0);
    private static readonly Setting<int> ChunkletLookRadiusSetting = Whole(Constants.Prefs.ChunkLoadRadius, DefaultChunkRadius);

    public static float MusicVolume
    {
        get => MusicVolumeSetting.Value;
        set => MusicVolumeSetting.Value = Math.Clamp(value, 0f, 1f);
    }

    public static float SoundVolume
    {
        get => SoundVolumeSetting.Value;
        set => SoundVolumeSetting.Value = Math.Clamp(value, 0f, 1f);
    }

    public static bool IsMusicEnabled => MusicVolume > 0f;

    public static bool IsSoundEnabled => SoundVolume > 0f;

    public static bool InvertYAxis { get => InvertYAxisSetting.Value; set => InvertYAxisSetting.Value = value; }

    public static bool IsLeftHandedMode { get => LeftHandedModeSetting.Value; set => LeftHandedModeSetting.Value = value; }

    public static bool IsSplitControlMode { get => SplitControlModeSetting.Value; set => SplitControlModeSetting.Value = value; }

    public static bool IsRated { get => RatedSetting.Value; set => RatedSetting.Value = value; }

    /// <summary>Found true at the start, it tells that the last run ended abnormally.</summary>
    public static bool IsApplicationStarted
    {
        get => ApplicationStartedSetting.Value;
        set => ApplicationStartedSetting.Value = value;
    }

    public static int RateUsPeriod { get => RateUsPeriodSetting.Value; set => RateUsPeriodSetting.Value = value; }

    public static int GamesStarted { get => GamesStartedSetting.Value; set => GamesStartedSetting.Value = value; }

    public static bool EulaAccepted { get => EulaAcceptedSetting.Value; set => EulaAcceptedSetting.Value = value; }

    public static bool TouchOrClassicalAccepted
    {
        get => TouchOrClassicalAcceptedSetting.Value;
        set => TouchOrClassicalAcceptedSetting.Value = value;
    }

    public static bool TouchOrClassical { get => TouchOrClassicalSetting.Value; set => TouchOrClassicalSetting.Value = value; }

    public static bool ShowAds { get => ShowAdsSetting.Value; set => ShowAdsSetting.Value = value; }

    public static bool HideMovePad { get => HideMovePadSetting.Value; set => HideMovePadSetting.Value = value; }

    public static bool Autojump { get => AutojumpSetting.Value; set => AutojumpSetting.Value = value; }

    /// <summary>Kept for devices that can be turned round; a desktop's screen can't.</summary>
    public static bool LockScreenOrientation
    {
        get => LockScreenOrientationSetting.Value;
        set => LockScreenOrientationSetting.Value = value;
    }

    public static bool EnableClouds { get => EnableCloudsSetting.Value; set => EnableCloudsSetting.Value = value; }

    public static float DarkAreaBrightness
    {
        get => DarkAreaBrightnessSetting.Value;
        set => DarkAreaBrightnessSetting.Value = value;
    }

    public static int Resurrections { get => ResurrectionsSetting.Value; set => ResurrectionsSetting.Value = value; }

    public static int MarketOperationVersion
    {
        get => MarketOperationVersionSetting.Value;
        set => MarketOperationVersionSetting.Value = value;
    }

    public static string Purchases { get => PurchasesSetting.Value; set => PurchasesSetting.Value = value; }

    public static bool ShowCompass { get => ShowCompassSetting.Value; set => ShowCompassSetting.Value = value; }

    public static string ChatColorHex { get => ChatColorHexSetting.Value; set => ChatColorHexSetting.Value = value; }

    public static bool EnableChat { get => EnableChatSetting.Value; set => EnableChatSetting.Value = value; }

    public static string ParentalControlEmail
    {
        get => ParentalControlEmailSetting.Value;
        set => ParentalControlEmailSetting.Value = value;
    }

    public static bool IsEmailConfirmed { get => EmailConfirmedSetting.Value; set => EmailConfirmedSetting.Value = value; }

    public static bool IsFirstEnterInParentalControl
    {
        get => FirstEnterInParentalControlSetting.Value;
        set => FirstEnterInParentalControlSetting.Value = value;
    }

    public static string SponsoredVideoLastTimeShow => SponsoredVideoLastTimeShowSetting.Value;

    public static int FullscreenAdsCallsCount
    {
        get => FullscreenAdsCallsCountSetting.Value;
        set => FullscreenAdsCallsCountSetting.Value = value;
    }

    public static int BannerAdsCallsCount
    {
        get => BannerAdsCallsCountSetting.Value;
        set => BannerAdsCallsCountSetting.Value = value;
    }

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
        AllSettings.Add(setting);
        return setting;
    }
}
