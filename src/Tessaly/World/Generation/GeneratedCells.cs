using Tessaly.Blocks;

namespace Tessaly.World;

/// <summary>The cells that new land is made of, with the light that they have until the light is calculated.</summary>
internal static class GeneratedCells
{
    /// <summary>Air under the open sky.</summary>
    public static readonly BlockData OpenAir = new(0, 0, 15, 1);

    /// <summary>Air in a cave.</summary>
    public static readonly BlockData CaveAir = new(0, 0, 1, 1);

    public static readonly BlockData Bedrock = Ground(BlockSet.BEDROCK_ID);
    public static readonly BlockData Stone = Ground(BlockSet.STONE_ID);
    public static readonly BlockData Dirt = Ground(BlockSet.DIRT_ID);
    public static readonly BlockData DirtWithGrass = Ground(BlockSet.DIRT_WITH_GRASS_ID);
    public static readonly BlockData Wood = Ground(BlockSet.WOOD_ID);
    public static readonly BlockData Leaves = Ground(BlockSet.LEAVES_ID);

    public static BlockData Ground(byte id) => new(id, 0, 1, 1);

    public static BlockData Plant(byte id) => new(id, 0, 15, 0);
}
