/*
 * Declares the stored settings and many of the properties through which the game uses them. Each
 * Pref field is built by Whole, Number, Text or Flag, which join a key and an initial value to the
 * matching Preferences calls, and Add enters it in AllSettings. Init walks that list to load the
 * values and then corrects some of them, so it has to run before the properties are used. Reset
 * and DeletePref call Init again, so a setting must bear being loaded more than once.
 */
namespace Tessaly.Settings;

public static partial class OptionsStorage
{
    /// <summary>
    /// Must stay above the Pref fields. Static initializers run in the order of the text, and those
    /// fields call Add, which would find null here and make the whole class fail to initialize.
    /// </summary>
    private static readonly List<ISetting> AllSettings = [];

    /// <summary>
    /// Init clamps a loaded value to 0 to 1, as the setter of MusicVolume does.
    /// </summary>
    private static readonly Setting<float> MusicVolumePref = Number(Constants.Prefs.MusicVolume, 0.8f);
    /// <summary>
    /// The initial value is also the highest that Init lets through, so a new player starts at that
    /// ceiling.
    /// </summary>
    private static readonly Setting<float> SoundVolumePref = Number(Constants.Prefs.SoundVolume, MaxLoadedSoundVolume);
    /// <summary>
    /// SetPlayerName can hold another name over the stored one, and LoadPlayerName brings the
    /// stored one back.
    /// </summary>
    private static readonly Setting<string> PlayerNamePref = Text(Constants.Prefs.PlayerName);
    /// <summary>
    /// Stored as an int, but the Skin property casts it to a short, so only the low 16 bits count.
    /// </summary>
    private static readonly Setting<int> SkinPref = Whole(Constants.Prefs.Skin, 0);
    private static readonly Setting<bool> InvertYAxisPref = Flag(Constants.Prefs.InvertYAxis, false);
    private static readonly Setting<bool> LeftHandedModePref = Flag(Constants.Prefs.LeftHandedMode, false);
    private static readonly Setting<bool> SplitControlModePref = Flag(Constants.Prefs.SplitControlsMode, false);
    private static readonly Setting<bool> RatedPref = Flag(Constants.Prefs.Rated, false);
    /// <summary>
    /// Starts as false, so that the very first run doesn't look like one that follows a crash.
    /// </summary>
    private static readonly Setting<bool> ApplicationStartedPref = Flag(Constants.Prefs.ApplicationIsStarted, false);
    /// <summary>
    /// Migrate sets the same 10 again, so the two numbers should change together.
    /// </summary>
    private static readonly Setting<int> RateUsPeriodPref = Whole(Constants.Prefs.RateUsPeriod, 10);
    /// <summary>
    /// The setter of CrossAdsPeriod ignores negative values, so a countdown stays at 0: from 0, an
    /// assigned -1 changes nothing.
    /// </summary>
    private static readonly Setting<int> CrossAdsPeriodPref = Whole(Constants.Prefs.CrossAdsPeriod, 0);
    private static readonly Setting<int> GamesStartedPref = Whole(Constants.Prefs.GamesStarted, 0);
    /// <summary>
    /// The initial 0 is below Constants.BuildNumber, so a new installation goes through Migrate
    /// too. Migrate then stores the current number, and later starts skip it until that constant is
    /// raised.
    /// </summary>
    private static readonly Setting<int> BuildNumberPref = Whole(Constants.Prefs.BuildNumber, 0);
    private static readonly Setting<bool> EulaAcceptedPref = Flag(Constants.Prefs.EulaAccepted, false);
    private static readonly Setting<bool> TouchOrClassicalAcceptedPref = Flag(Constants.Prefs.TouchOrClassicalAccepted, false);
    private static readonly Setting<bool> TouchOrClassicalPref = Flag(Constants.Prefs.TouchOrClassical, false);
    private static readonly Setting<bool> ShowAdsPref = Flag(Constants.Prefs.AdsShow, true);
    private static readonly Setting<bool> HideMovePadPref = Flag(Constants.Prefs.HideMovePad, false);
    private static readonly Setting<bool> AutojumpPref = Flag(Constants.Prefs.Autojump, true);
    private static readonly Setting<bool> LockScreenOrientationPref = Flag(Constants.Prefs.LockScreenOrientation, false);
    private static readonly Setting<bool> EnableCloudsPref = Flag(Constants.Prefs.EnableSkies, true);
    /// <summary>
    /// Init clamps what it loads to 0 to 1; the setter passes its value on as given.
    /// </summary>
    private static readonly Setting<float> DarkAreaBrightnessPref = Number(Constants.Prefs.DarkAreaBrightness, 0.835f);
    private static readonly Setting<int> ResurrectionsPref = Whole(Constants.Prefs.Resurrections, 0);
    private static readonly Setting<int> MarketOperationVersionPref = Whole(Constants.Prefs.MarketOperationVersion, 0);
    private static readonly Setting<string> PurchasesPref = Text(Constants.Prefs.Purchases);
    private static readonly Setting<bool> ShowCompassPref = Flag(Constants.Prefs.Compass, false);
    private static readonly Setting<string> ChatColorHexPref = Text(Constants.Prefs.ChatColorHex);
    /// <summary>
    /// Stored as the number of the enum member, so the members must keep their numbers. Init turns
    /// a number without a member, such as 7, into Medieval.
    /// </summary>
    private static readonly Setting<int> TexturePackPref = Whole(Constants.Prefs.TexturePack, (int)AtlasTypeEnum.Medieval);
    private static readonly Setting<bool> EnableChatPref = Flag(Constants.Prefs.ChatEnable, true);
    /// <summary>
    /// Holds a hash, not the password, so it can only be tested with PasswordHash.Matches. That is
    /// why it has no plain property; use SetParentalControlPassword and IsParentalControlPassword.
    /// </summary>
    private static readonly Setting<string> ParentalControlPasswordPref = Text(Constants.Prefs.ParentPassword);
    /// <summary>
    /// A second hash that opens the same lock. Choosing a new password clears it.
    /// </summary>
    private static readonly Setting<string> MailedParentalPasswordPref = Text(Constants.Prefs.MailedParentPassword);
    private static readonly Setting<string> ParentalControlEmailPref = Text(Constants.Prefs.ParentalControlEmail);
    private static readonly Setting<bool> EmailConfirmedPref = Flag(Constants.Prefs.IsEmailConfirmed, false);
    /// <summary>
    /// Holds a hash of the mailed code, which IsConfirmEmailCode compares with an attempt.
    /// </summary>
    private static readonly Setting<string> ConfirmEmailCodePref = Text(Constants.Prefs.ConfirmEmailCode);
    private static readonly Setting<bool> FirstEnterInParentalControlPref = Flag(Constants.Prefs.IsFirstEnterInParentalControl, true);
    /// <summary>
    /// The local time as text in the format "G", which depends on the culture, so a text stored
    /// under one culture may not parse under another.
    /// </summary>
    private static readonly Setting<string> SponsoredVideoLastTimeShowPref = Text(Constants.Prefs.SponsoredVideoLastTimeShow);
    private static readonly Setting<int> SponsoredVideoShowCountPref = Whole(Constants.Prefs.SponsoredVideoCount, 0);
    private static readonly Setting<int> FullscreenAdsCallsCountPref = Whole(Constants.Prefs.FullscreenAdsCallsCount, 0);
    private static readonly Setting<int> BannerAdsCallsCountPref = Whole(Constants.Prefs.BannerAdsCallsCount, 0);
    /// <summary>
    /// Init clamps the loaded radius to the device's range: 2 to 6, or just 2 where memory is
    /// small, so the initial 4 becomes 2 there.
    /// </summary>
    private static readonly Setting<int> ChunkletLookRadiusPref = Whole(Constants.Prefs.ChunkLoadRadius, DefaultChunkRadius);
    private static readonly Setting<int> PredefinedWorldPref = Whole(Constants.Prefs.PredefinedWorld, 0);

    public static float MusicVolume { get => MusicVolumePref.Value; set => MusicVolumePref.Value = Math.Clamp(value, 0f, 1f); }

    /// <summary>
    /// Up to 1 is accepted during a run, but Init cuts a loaded value to MaxLoadedSoundVolume: 0.9
    /// set today is 0.3 after the next start.
    /// </summary>
    public static float SoundVolume { get => SoundVolumePref.Value; set => SoundVolumePref.Value = Math.Clamp(value, 0f, 1f); }

    /// <summary>
    /// There is no separate switch. Setting the volume to 0 or below, which the setter clamps to 0,
    /// is what turns the music off.
    /// </summary>
    public static bool IsMusicEnabled => MusicVolume > 0f;

    public static bool IsSoundEnabled => SoundVolume > 0f;

    public static bool InvertYAxis { get => InvertYAxisPref.Value; set => InvertYAxisPref.Value = value; }

    public static bool IsLeftHandedMode { get => LeftHandedModePref.Value; set => LeftHandedModePref.Value = value; }

    public static bool IsSplitControlMode { get => SplitControlModePref.Value; set => SplitControlModePref.Value = value; }

    /// <summary>
    /// Migrate sets it back to false when the build number rises, along with GamesStarted and
    /// RateUsPeriod.
    /// </summary>
    public static bool IsRated { get => RatedPref.Value; set => RatedPref.Value = value; }

    /// <summary>Found true at the start, it tells that the last run ended abnormally.</summary>
    public static bool IsApplicationStarted { get => ApplicationStartedPref.Value; set => ApplicationStartedPref.Value = value; }

    public static int RateUsPeriod { get => RateUsPeriodPref.Value; set => RateUsPeriodPref.Value = value; }

    public static int GamesStarted { get => GamesStartedPref.Value; set => GamesStartedPref.Value = value; }

    public static bool EulaAccepted { get => EulaAcceptedPref.Value; set => EulaAcceptedPref.Value = value; }

    public static bool TouchOrClassicalAccepted
    {
        get => TouchOrClassicalAcceptedPref.Value;
        set => TouchOrClassicalAcceptedPref.Value = value;
    }

    public static bool TouchOrClassical { get => TouchOrClassicalPref.Value; set => TouchOrClassicalPref.Value = value; }

    public static bool ShowAds { get => ShowAdsPref.Value; set => ShowAdsPref.Value = value; }

    public static bool HideMovePad { get => HideMovePadPref.Value; set => HideMovePadPref.Value = value; }

    public static bool Autojump { get => AutojumpPref.Value; set => AutojumpPref.Value = value; }

    /// <summary>Kept for devices that can be turned round; a desktop's screen can't.</summary>
    public static bool LockScreenOrientation { get => LockScreenOrientationPref.Value; set => LockScreenOrientationPref.Value = value; }

    public static bool EnableClouds { get => EnableCloudsPref.Value; set => EnableCloudsPref.Value = value; }

    public static float DarkAreaBrightness { get => DarkAreaBrightnessPref.Value; set => DarkAreaBrightnessPref.Value = value; }

    public static int Resurrections { get => ResurrectionsPref.Value; set => ResurrectionsPref.Value = value; }

    public static int MarketOperationVersion { get => MarketOperationVersionPref.Value; set => MarketOperationVersionPref.Value = value; }

    public static string Purchases { get => PurchasesPref.Value; set => PurchasesPref.Value = value; }

    public static bool ShowCompass { get => ShowCompassPref.Value; set => ShowCompassPref.Value = value; }

    public static string ChatColorHex { get => ChatColorHexPref.Value; set => ChatColorHexPref.Value = value; }

    public static bool EnableChat { get => EnableChatPref.Value; set => EnableChatPref.Value = value; }

    public static string ParentalControlEmail { get => ParentalControlEmailPref.Value; set => ParentalControlEmailPref.Value = value; }

    /// <summary>
    /// Independent of ParentalControlEmail: assigning another address leaves this flag as it was,
    /// so the caller has to set both.
    /// </summary>
    public static bool IsEmailConfirmed { get => EmailConfirmedPref.Value; set => EmailConfirmedPref.Value = value; }

    /// <summary>
    /// True until somebody assigns false, since the initial value is true.
    /// </summary>
    public static bool IsFirstEnterInParentalControl
    {
        get => FirstEnterInParentalControlPref.Value;
        set => FirstEnterInParentalControlPref.Value = value;
    }

    /// <summary>
    /// Has no setter because the time is written by the setter of SponsoredVideoShowCount, which
    /// keeps count and time in step.
    /// </summary>
    public static string SponsoredVideoLastTimeShow => SponsoredVideoLastTimeShowPref.Value;

    public static int FullscreenAdsCallsCount
    {
        get => FullscreenAdsCallsCountPref.Value;
        set => FullscreenAdsCallsCountPref.Value = value;
    }

    public static int BannerAdsCallsCount { get => BannerAdsCallsCountPref.Value; set => BannerAdsCallsCountPref.Value = value; }

    /// <summary>The number of the ready-made world that was given last, or 0.</summary>
    public static int PredefinedWorld { get => PredefinedWorldPref.Value; set => PredefinedWorldPref.Value = value; }

    /// <summary>
    /// The initial value serves twice: the Setting keeps it, and the reader receives it as the
    /// fallback for a key that isn't stored.
    /// </summary>
    private static Setting<int> Whole(string key, int initial) =>
        Add(new Setting<int>(key, initial, Preferences.GetInt, Preferences.SetInt));

    private static Setting<float> Number(string key, float initial) =>
        Add(new Setting<float>(key, initial, Preferences.GetFloat, Preferences.SetFloat));

    /// <summary>
    /// Text settings share one initial value, so callers pass none.
    /// </summary>
    private static Setting<string> Text(string key) =>
        Add(new Setting<string>(key, "", Preferences.GetString, Preferences.SetString));

    // Only a stored 1 means yes.
    private static Setting<bool> Flag(string key, bool initial) => Add(new Setting<bool>(key, initial,
        static (key, initial) => Preferences.GetInt(key, initial ? 1 : 0) == 1,
        static (key, value) => Preferences.SetInt(key, value ? 1 : 0)));

    /// <summary>
    /// A Setting that is created without this call would be missing from the list, and Init
    /// wouldn't load it. The setting is returned with its own type, so that a field can be declared
    /// and registered in one expression.
    /// </summary>
    private static Setting<T> Add<T>(Setting<T> setting)
    {
        AllSettings.Add(setting);
        return setting;
    }
}
