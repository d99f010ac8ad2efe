using Tessaly.Foundation;

namespace Tessaly.Settings;

/// <summary>
/// The player's settings and a few counters, loaded once when the program starts. A change is written to the preferences at
/// once; whoever made it saves them to disk.
/// </summary>
public static partial class OptionsStorage
{
    public const int FPS = 60;
    public const int MinChunkRadius = 2;

    private const int SmallMemory = 256;
    private const int DefaultChunkRadius = 4;
    private const int WorldHeight = 128;
    private const float MaxLoadedSoundVolume = 0.3f;

    private static bool _creativeGamesMoved;

    /// <summary>The player has another name or skin.</summary>
    public static event Action? ProfileChanged;

    public static event Action? TexturePackChanged;

    /// <summary>True when the program comes back to the player, false when it goes to the background.</summary>
    public static event Action<bool>? ApplicationStateChanged;

    public static int MaxChunkRadius => IsSmallDevice ? MinChunkRadius : 6;

    /// <summary>How far the world is shown, in units over the ground.</summary>
    public static int FogDistance => ChunkletLookRadius * 16;

    /// <summary>From the top of the world down to the land in the fog.</summary>
    public static int MainCameraFarClip => (int)MathF.Ceiling(new Vector2(FogDistance, WorldHeight).Length());

    public static bool IsMainMenuFirstTimeShown { get; set; } = true;

    public static string PersistentDataPath => Application.DataFolder;

    /// <summary>Tells this player from others online.</summary>
    public static string DeviceId => Hash(Device.Id + PlatformDependentConstants.BundleId).ToString();

    public static string PlayerName
    {
        get => PlayerNamePref.Value;
        set
        {
            PlayerNamePref.Value = value;
            ProfileChanged?.Invoke();
        }
    }

    /// <summary>The skin's pack in the high byte, its number in the low one.</summary>
    public static short Skin
    {
        get => (short)SkinPref.Value;
        set
        {
            SkinPref.Value = value;
            ProfileChanged?.Invoke();
        }
    }

    public static AtlasTypeEnum TexturePack
    {
        get => (AtlasTypeEnum)TexturePackPref.Value;
        set
        {
            TexturePackPref.Value = (int)value;
            TexturePackChanged?.Invoke();
        }
    }

    /// <summary>How many chunks far the world is loaded and shown.</summary>
    public static int ChunkletLookRadius
    {
        get => ChunkletLookRadiusPref.Value;
        set
        {
            ChunkletLookRadiusPref.Value = Math.Clamp(value, MinChunkRadius, MaxChunkRadius);
            Fog.End = FogDistance;
        }
    }

    /// <summary>How many more times the main menu opens before it shows its tile for other games.</summary>
    public static int CrossAdsPeriod
    {
        get => CrossAdsPeriodPref.Value;
        set
        {
            if (value >= 0)
                CrossAdsPeriodPref.Value = value;
        }
    }

    /// <summary>How many videos the player watched for coins.</summary>
    public static int SponsoredVideoShowCount
    {
        get => SponsoredVideoShowCountPref.Value;
        set
        {
            SponsoredVideoShowCountPref.Value = value;
            SponsoredVideoLastTimeShowPref.Value = DateTime.Now.ToString("G");
        }
    }

    /// <summary>What an older installation left behind, for the wallet to take over. Held in memory only.</summary>
    public static int Coins { get; set; }

    /// <summary>False in each new run until the list of worlds has put old folders in their place.</summary>
    public static bool CreativeGamesMoved
    {
        get => _creativeGamesMoved;
        set
        {
            _creativeGamesMoved = value;
            Preferences.SetInt(Constants.Prefs.CreativeGamesMoved, value ? 1 : 0);
        }
    }

    public static bool HasParentalControlPassword => ParentalControlPasswordPref.Value.Length > 0;

    private static bool IsSmallDevice => Device.MemorySize <= SmallMemory;

    /// <summary>Loads everything. Runs once, before the first scene.</summary>
    public static void Init()
    {
        foreach (ISetting setting in AllSettings)
            setting.Load();
        // The file can be edited by hand, and no value of it may keep a world from starting.
        SoundVolumePref.Hold(Math.Clamp(SoundVolume, 0f, MaxLoadedSoundVolume));
        MusicVolumePref.Hold(Math.Clamp(MusicVolume, 0f, 1f));
        DarkAreaBrightnessPref.Hold(Math.Clamp(DarkAreaBrightness, 0f, 1f));
        ChunkletLookRadiusPref.Hold(Math.Clamp(ChunkletLookRadius, MinChunkRadius, MaxChunkRadius));
        TexturePackPref.Hold((int)(Enum.IsDefined(TexturePack) ? TexturePack : AtlasTypeEnum.Medieval));
        _creativeGamesMoved = false;
        IsMainMenuFirstTimeShown = true;
        HidePlainPassword();
        if (BuildNumberPref.Value < Constants.BuildNumber)
            Migrate();
        // Last, so that they stay on the disk until the wallet is there.
        LoadCoins();
    }

    public static void Reset()
    {
        Preferences.DeleteAll();
        Init();
    }

    public static void DeletePref(string key)
    {
        Preferences.Delete(key);
        Init();
    }

    /// <summary>Takes the stored name again, after the server or another screen gave the player a different one.</summary>
    public static void LoadPlayerName() => PlayerNamePref.Load();

    /// <summary>The name that the server assigned, for this run only.</summary>
    public static void SetPlayerName(string name) => PlayerNamePref.Hold(name);

    public static void LoadCoins()
    {
        Coins = Preferences.GetInt(Constants.Prefs.Coins);
        if (Coins >= 1)
            Preferences.Delete(Constants.Prefs.Coins);
    }

    public static void NotifyApplicationPause(bool isPaused) => ApplicationStateChanged?.Invoke(!isPaused);

    /// <summary>An empty password takes the lock away. One that was mailed is no longer valid.</summary>
    public static void SetParentalControlPassword(string password)
    {
        ParentalControlPasswordPref.Value = password.Length == 0 ? "" : PasswordHash.Create(password);
        MailedParentalPasswordPref.Value = "";
    }

    /// <summary>Remembers the password that was just mailed to the parent. It opens the lock beside the chosen one.</summary>
    public static void SetMailedParentalPassword(string password) => MailedParentalPasswordPref.Value = PasswordHash.Create(password);

    public static bool IsParentalControlPassword(string attempt) =>
        PasswordHash.Matches(ParentalControlPasswordPref.Value, attempt) || PasswordHash.Matches(MailedParentalPasswordPref.Value, attempt);

    /// <summary>Remembers the code that was just mailed to the parent.</summary>
    public static void SetConfirmEmailCode(string code) => ConfirmEmailCodePref.Value = PasswordHash.Create(code);

    public static bool IsConfirmEmailCode(string attempt) => PasswordHash.Matches(ConfirmEmailCodePref.Value, attempt);

    /// <summary>The same in every run, so that servers can keep it.</summary>
    internal static int Hash(string text)
    {
        uint even = 5381;
        uint odd = 5381;
        for (int i = 0; i < text.Length && text[i] != 0; i += 2)
        {
            even = even * 33 ^ text[i];
            if (i + 1 == text.Length || text[i + 1] == 0)
                break;
            odd = odd * 33 ^ text[i + 1];
        }
        return (int)(even + odd * 1566083941);
    }

    private static void Migrate()
    {
        IsRated = false;
        RateUsPeriod = 10;
        GamesStarted = 0;
        ChunkletLookRadius = DefaultChunkRadius;
        BuildNumberPref.Value = Constants.BuildNumber;
        Preferences.Save();
    }

    // Earlier versions kept the password as it was typed.
    private static void HidePlainPassword()
    {
        if (!HasParentalControlPassword || PasswordHash.IsHash(ParentalControlPasswordPref.Value))
            return;
        SetParentalControlPassword(ParentalControlPasswordPref.Value);
        Preferences.Save();
    }
}
