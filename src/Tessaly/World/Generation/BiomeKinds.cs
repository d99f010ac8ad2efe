using static Tessaly.Blocks.BlockSet;

namespace Tessaly.World;

// Each biome with its top block, the filler below that, and what grows there. The order of the plants is part of the world.

public sealed class BiomeGenNone() : BiomeGenBase(NoneId, DIRT_WITH_GRASS_ID, DIRT_ID, decorations: null);

public sealed class BiomeGenPlains() : BiomeGenBase(PlainsId, DIRT_WITH_GRASS_ID, DIRT_ID,
    [new(10, new GrassDecorator()), new(4, new FlowerDecorator())]);

public sealed class BiomeGenDesert() : BiomeGenBase(DesertId, SAND_ID, SAND_ID,
    [new(5, new CactusDecorator()), new(2, new FlowerDecorator())]);

public sealed class BiomeGenSavanna() : BiomeGenBase(SavannaId, DIRT_ID, DIRT_ID,
    [new(1, new SavannaTreeDecorator()), new(4, new FlowerDecorator()), new(40, new GrassDecorator())]);

public sealed class BiomeGenForest() : BiomeGenBase(ForestId, DIRT_WITH_GRASS_ID, DIRT_ID,
    [new(5, new HighTreeDecorator()), new(5, new StandardTreeDecorator()), new(2, new FlowerDecorator())]);

public sealed class BiomeGenTaiga() : BiomeGenBase(TaigaId, SnowBlockId, DIRT_ID,
    [new(5, new FirtreeDecorator())]);
