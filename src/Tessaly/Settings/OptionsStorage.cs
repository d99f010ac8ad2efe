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
    private const float MaxLoadedSoundVolume = 0.3f;

    private static bool _creativeGamesMoved;

    /// <summary>The player has another name or skin.</summary>
    public static event Action? ProfileChanged;

    public static event Action? TexturePackChanged;

    /// <summary>True when the program comes back to the player, false when it goes to the background.</summary>
    public static event Action<bool>? ApplicationStateChanged;

    public static int MaxChunkRadius => IsSmallDevice ? MinChunkRadius : 6;

    /// <summary>How far the world is shown, in units.</summary>
    public static int FogDistance => ChunkletLookRadius * 16;

    public static int MainCameraFarClip { get; private set; }

    public static bool IsMainMenuFirstTimeShown { get; set; } = true;

    public static string PersistentDataPath => Application.DataFolder;

    /// <summary>Tells this player from others online.</summary>
    public static string DeviceId => Hash(Device.Id + PlatformDependentConstants.BundleId).ToString();

    public static string PlayerName
    {
        get => _playerName.Value;
        set
        {
            _playerName.Value = value;
            ProfileChanged?.Invoke();
        }
    }

    /// <summary>The skin's pack in the high byte, its number in the low one.</summary>
    public static short Skin
    {
        get => (short)_skin.Value;
        set
        {
            _skin.Value = value;
            ProfileChanged?.Invoke();
        }
    }

    public static AtlasTypeEnum TexturePack
    {
        get => (AtlasTypeEnum)_texturePack.Value;
        set
        {
            _texturePack.Value = (int)value;
            TexturePackChanged?.Invoke();
        }
    }

    /// <summary>How many chunks far the world is loaded and shown.</summary>
    public static int ChunkletLookRadius
    {
        get => _chunkletLookRadius.Value;
        set
        {
            _chunkletLookRadius.Value = Math.Clamp(value, MinChunkRadius, MaxChunkRadius);
            Fog.End = MainCameraFarClip = FogDistance;
        }
    }

    /// <summary>How many more times the main menu opens before it shows its tile for other games.</summary>
    public static int CrossAdsPeriod
    {
        get => _crossAdsPeriod.Value;
        set
        {
            if (value >= 0)
                _crossAdsPeriod.Value = value;
        }
    }

    /// <summary>How many videos the player watched for coins.</summary>
    public static int SponsoredVideoShowCount
    {
        get => _sponsoredVideoShowCount.Value;
        set
        {
            _sponsoredVideoShowCount.Value = value;
            _sponsoredVideoLastTimeShow.Value = DateTime.Now.ToString("G");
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

    public static bool HasParentalControlPassword => _parentalControlPassword.Value.Length > 0;

    private static bool IsSmallDevice => Device.MemorySize <= SmallMemory;

    /// <summary>Loads everything. Runs once, before the first scene.</summary>
    public static void Init()
    {
        foreach (ISetting setting in _settings)
            setting.Load();
        // The file can be edited by hand, and no value of it may keep a world from starting.
        _soundVolume.Hold(Math.Clamp(SoundVolume, 0f, MaxLoadedSoundVolume));
        _musicVolume.Hold(Math.Clamp(MusicVolume, 0f, 1f));
        _darkAreaBrightness.Hold(Math.Clamp(DarkAreaBrightness, 0f, 1f));
        _chunkletLookRadius.Hold(Math.Clamp(ChunkletLookRadius, MinChunkRadius, MaxChunkRadius));
        _texturePack.Hold((int)(Enum.IsDefined(TexturePack) ? TexturePack : AtlasTypeEnum.Medieval));
        _creativeGamesMoved = false;
        IsMainMenuFirstTimeShown = true;
        LoadCoins();
        HidePlainPassword();
        if (_buildNumber.Value < Constants.BuildNumber)
            Migrate();
        MainCameraFarClip = FogDistance;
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
    public static void LoadPlayerName() => _playerName.Load();

    /// <summary>The name that the server assigned, for this run only.</summary>
    public static void SetPlayerName(string name) => _playerName.Hold(name);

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
        _parentalControlPassword.Value = password.Length == 0 ? "" : PasswordHash.Create(password);
        _mailedParentalPassword.Value = "";
    }

    /// <summary>Remembers the password that was just mailed to the parent. It opens the lock beside the chosen one.</summary>
    public static void SetMailedParentalPassword(string password) => _mailedParentalPassword.Value = PasswordHash.Create(password);

    public static bool IsParentalControlPassword(string attempt) =>
        PasswordHash.Matches(_parentalControlPassword.Value, attempt) || PasswordHash.Matches(_mailedParentalPassword.Value, attempt);

    /// <summary>Remembers the code that was just mailed to the parent.</summary>
    public static void SetConfirmEmailCode(string code) => _confirmEmailCode.Value = PasswordHash.Create(code);

    public static bool IsConfirmEmailCode(string attempt) => PasswordHash.Matches(_confirmEmailCode.Value, attempt);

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
        _buildNumber.Value = Constants.BuildNumber;
        Preferences.Save();
    }

    // Earlier versions kept the password as it was typed.
    private static void HidePlainPassword()
    {
        if (!HasParentalControlPassword || PasswordHash.IsHash(_parentalControlPassword.Value))
            return;
        SetParentalControlPassword(_parentalControlPassword.Value);
        Preferences.Save();
    }
}
