using Tessaly.Blocks;
using Tessaly.Creatures;

namespace Tessaly.World;

/// <summary>A kind of land: its ground, what grows on it and who lives there. Chunk files hold the ids.</summary>
/// <remarks>Colour, climate, heights and the spawning chance only describe it: no rule reads them.</remarks>
public sealed class BiomeGenBase
{
    public const byte NoneId = 0;
    public const byte PlainsId = 1;
    public const byte DesertId = 2;
    public const byte SavannaId = 3;
    public const byte ForestId = 4;
    public const byte TaigaId = 5;

    private const byte Grass = BlockSet.DIRT_WITH_GRASS_ID;
    private const byte Dirt = BlockSet.DIRT_ID;
    private const byte Sand = BlockSet.SAND_ID;
    private const byte Snow = BlockSet.SnowBlockId;

    /// <summary>All biomes by their id.</summary>
    public static readonly BiomeGenBase[] BiomeList =
    [
        //  id         name       top    filler  colour    temp.  rain   heights     rains  snows
        new(NoneId, "None", Grass, Dirt, 0x000000, 0.5f, 0.5f, 0.1f, 0.3f, true, false, null),
        new(PlainsId, "Plains", Grass, Dirt, 0x8DB360, 0.8f, 0.4f, 0.1f, 0.3f, true, false,
            [new(10, new GrassDecorator()), new(4, new FlowerDecorator())]),
        new(DesertId, "Desert", Sand, Sand, 0xFA9418, 2.0f, 0.0f, 0.1f, 0.2f, false, false,
            [new(5, new CactusDecorator()), new(2, new FlowerDecorator())]),
        new(SavannaId, "Savanna", Dirt, Dirt, 0x000000, 0.5f, 0.5f, 0.1f, 0.3f, false, false,
            [new(1, new SavannaTreeDecorator()), new(4, new FlowerDecorator()), new(40, new GrassDecorator())]),
        new(ForestId, "Forest", Grass, Dirt, 0x000000, 0.7f, 0.8f, 0.1f, 0.3f, true, false,
            [new(5, new HighTreeDecorator()), new(5, new StandardTreeDecorator()), new(2, new FlowerDecorator())]),
        new(TaigaId, "Taiga", Snow, Dirt, 0x0B6659, 0.05f, 0.8f, 0.1f, 0.4f, true, true,
            [new(5, new FirtreeDecorator())]),
    ];

    private BiomeGenBase(
        byte id, string name, byte topBlock, byte fillerBlock, int color, float temperature, float rainfall,
        float minHeight, float maxHeight, bool hasRain, bool hasSnow, DecoratorsPerChunk[]? decorations)
    {
        if (temperature is > 0.1f and < 0.2f)
            throw new ArgumentException("Please avoid temperatures in the range 0.1 - 0.2 because of snow");
        BiomeId = id;
        BiomeName = name;
        TopBlock = topBlock;
        FillerBlock = fillerBlock;
        Color = color;
        Temperature = temperature;
        Rainfall = rainfall;
        MinHeight = minHeight;
        MaxHeight = maxHeight;
        CanSpawnLightningBolt = hasRain && !hasSnow;
        EnableSnow = hasSnow;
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

    public string BiomeName { get; }

    /// <summary>The block that sees the sky.</summary>
    public byte TopBlock { get; }

    /// <summary>The blocks between the top and the stone.</summary>
    public byte FillerBlock { get; }

    /// <summary>Red, green and blue from the high byte down; 0 where none is given.</summary>
    public int Color { get; }

    public float Temperature { get; }

    public float Rainfall { get; }

    public float MinHeight { get; }

    public float MaxHeight { get; }

    public float HeightScale { get; } = 1f;

    public float SpawningChance { get; } = 0.1f;

    public bool EnableSnow { get; }

    public bool CanSpawnLightningBolt { get; }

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
