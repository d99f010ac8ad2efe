using Tessaly.Creatures;

namespace Tessaly.World;

/// <summary>A kind of land: its ground, what grows on it and who lives there. Chunk files hold the ids.</summary>
/// <remarks>Colour, climate, heights and the spawning chance only describe it: no rule reads them.</remarks>
public abstract class BiomeGenBase
{
    public const byte NoneId = 0;
    public const byte PlainsId = 1;
    public const byte DesertId = 2;
    public const byte SavannaId = 3;
    public const byte ForestId = 4;
    public const byte TaigaId = 5;

    /// <summary>All biomes by their id.</summary>
    public static readonly BiomeGenBase[] BiomeList =
    [
        new BiomeGenNone { BiomeName = "None" },
        new BiomeGenPlains { BiomeName = "Plains", Color = 0x8DB360, Temperature = 0.8f, Rainfall = 0.4f },
        new BiomeGenDesert
        {
            BiomeName = "Desert", Color = 0xFA9418, Temperature = 2f, Rainfall = 0f, MaxHeight = 0.2f, EnableRain = false,
        },
        new BiomeGenSavanna { BiomeName = "Savanna", EnableRain = false },
        new BiomeGenForest { BiomeName = "Forest", Temperature = 0.7f, Rainfall = 0.8f },
        new BiomeGenTaiga
        {
            BiomeName = "Taiga", Color = 0x0B6659, Temperature = 0.05f, Rainfall = 0.8f, MaxHeight = 0.4f, EnableSnow = true,
        },
    ];

    /// <summary>Without decorations the land is bare: it has neither ores nor creatures.</summary>
    protected BiomeGenBase(byte id, byte topBlock, byte fillerBlock, DecoratorsPerChunk[]? decorations)
    {
        BiomeId = id;
        TopBlock = topBlock;
        FillerBlock = fillerBlock;
        if (decorations == null)
            return;
        BiomeDecorator = new BiomeDecorator(id, decorations);
        SpawnableCreatureList =
        [
            new("Sheep", 25, 4, 4),
            new("Cow", 35, 4, 4),
            new("Pig", 25, 2, 4),
            new("Turkey", 10, 3, 4),
            new("Chicken", 10, 3, 4),
            new("Dog", 5, 1, 4),
            new("Cat", 5, 1, 1),
            new("Horse", 10, 2, 4),
        ];
        SpawnableMonsterList =
        [
            new("Wolf", 2, 2, 3),
            new("Spider", 2, 1, 3),
            new("Zombie", 150, 1, 2),
            new("PumpkinHead", 75, 1, 1),
        ];
    }

    public static BiomeGenBase None => BiomeList[NoneId];

    public static BiomeGenBase Plains => BiomeList[PlainsId];

    public static BiomeGenBase Desert => BiomeList[DesertId];

    public static BiomeGenBase Savana => BiomeList[SavannaId];

    public static BiomeGenBase Forest => BiomeList[ForestId];

    public static BiomeGenBase Taiga => BiomeList[TaigaId];

    public byte BiomeId { get; }

    public required string BiomeName { get; init; }

    /// <summary>The block that sees the sky.</summary>
    public byte TopBlock { get; }

    /// <summary>The blocks between the top and the stone.</summary>
    public byte FillerBlock { get; }

    /// <summary>Red, green and blue from the high byte down; 0 where none is given.</summary>
    public int Color { get; init; }

    public float Temperature
    {
        get;
        init => field = value is > 0.1f and < 0.2f
            ? throw new ArgumentException("Please avoid temperatures in the range 0.1 - 0.2 because of snow")
            : value;
    } = 0.5f;

    public float Rainfall { get; init; } = 0.5f;

    public float MinHeight { get; init; } = 0.1f;

    public float MaxHeight { get; init; } = 0.3f;

    public float HeightScale { get; init; } = 1f;

    public float SpawningChance { get; } = 0.1f;

    public bool EnableRain { get; init; } = true;

    public bool EnableSnow { get; init; }

    public bool CanSpawnLightningBolt => EnableRain && !EnableSnow;

    public bool IsHighHumidity => Rainfall > 0.85f;

    /// <summary>What is in the ground and grows on it, or null for bare land.</summary>
    public BiomeDecorator? BiomeDecorator { get; }

    public SpawnList SpawnableMonsterList { get; } = [];

    public SpawnList SpawnableCreatureList { get; } = [];

    public SpawnList SpawnableWaterCreatureList { get; } = [];

    public SpawnList SpawnableCaveCreatureList { get; } = [];

    /// <summary>What another program stored under an unknown id counts as plains.</summary>
    public static BiomeGenBase FromId(byte id) => id < BiomeList.Length ? BiomeList[id] : Plains;

    public void Decorate(ChunkCanvas chunk) => BiomeDecorator?.Decorate(chunk);

    public SpawnList? GetSpawnableList(CreatureType type) => type switch
    {
        CreatureType.Monster => SpawnableMonsterList,
        CreatureType.Creature => SpawnableCreatureList,
        CreatureType.WaterCreature => SpawnableWaterCreatureList,
        CreatureType.Ambient => SpawnableCaveCreatureList,
        _ => null,
    };
}
