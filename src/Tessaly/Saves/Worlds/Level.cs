using Tessaly.Blocks;
using Tessaly.Foundation;

namespace Tessaly.Saves;

/// <summary>The state of the world and of its player, as the level file keeps it.</summary>
public sealed partial class Level : FileBase
{
    private const string GameTypePath = "//Data/GameType";
    private const string InventoryPath = "//Data/Player/Inventory";
    private const string CurrentBuildVersion = "2.9_u";
    private const int MainSlots = 36;
    private const int ArmorSlots = 4;
    private const int FirstArmorSlot = 100;
    private const short FullHealth = 20;

    // The file tells where the eyes are, from the corner of a cell; the game where the feet are, from its centre.
    private const float EyeHeight = 1.7f;
    private const float HalfCell = 0.5f;

    private readonly NbtFileProcessor _nbtFileProcessor = new();
    private NbtFile? _file;

    /// <summary>In the scene's space.</summary>
    public Vector3 PlayerPosition { get; set; }

    public Quaternion PlayerRotation { get; set; } = Quaternion.Identity;

    public Vector3i SpawnWorldPosition { get; set; }

    /// <summary><see cref="Creatures.PlayerEntity.NoBed"/> when the player hasn't slept yet.</summary>
    public Vector3i SpawnBedPosition { get; set; }

    public MapType MapType { get; set; }

    public MobType MobType { get; set; }

    public GameType GameType { get; set; }

    public ItemStack?[]? MainInventory { get; set; }

    public ItemStack?[]? ArmorInventory { get; set; }

    /// <summary>Stacks of the main slots: the same objects.</summary>
    public ItemStack?[]? HotBar { get; set; }

    public int Seed { get; set; }

    public string? BuildVersion { get; set; }

    /// <summary>False while the player flies.</summary>
    public bool IsGravity { get; set; }

    /// <summary>Ticks since the world began.</summary>
    public long Time { get; set; }

    /// <summary>The first tick of the night that was last slept through; 0 when there was none.</summary>
    public long SleptSince { get; set; }

    /// <summary>The selected entry of the hotbar, or -1.</summary>
    public int CurrentItem { get; set; }

    public int Health { get; set; }

    public short FoodLevel { get; set; }

    public float FoodSaturationLevel { get; set; }

    public float FoodExhaustionLevel { get; set; }

    public int FoodTimer { get; set; }

    public List<PotionEffect>? ActiveEffects { get; set; }

    /// <summary>The file names a kind of world or holds a stack that this game does not know. A save would write over that.</summary>
    internal bool IsPartlyLoaded { get; set; }

    public bool Exists => SavedGame.LevelFile.Exists;

    /// <summary>Forgets the file that was read, so that the next save starts a new one.</summary>
    public void Init() => _file = null;

    public VersionPlatform GetVersionPlatform()
    {
        // The oldest worlds name no version. One without any level file is being made by this game.
        if (string.IsNullOrEmpty(BuildVersion))
            return Exists ? new VersionPlatform("1.0", "u") : VersionPlatform.Current;
        string[] parts = BuildVersion.Split('_');
        return new VersionPlatform(parts[0], parts[1]);
    }
}
