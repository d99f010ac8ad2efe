/*
 * Makes slabs in two forms, half-height or filling the cell, chosen once by the constructor flag.
 * The metadata is an index into Variants, from which names, sub-blocks and most textures are
 * looked up, so reordering that table changes what stored data means. Size, offset and face
 * visibility branch on the same flag and have to agree with each other.
 */
using Tessaly.Foundation;
using Tessaly.World;
using static Tessaly.Blocks.BlockSet;

namespace Tessaly.Blocks;

/// <summary>A slab of half a block's height, or two of them in one cell. The data tells what it is made of.</summary>
public sealed class StoneSlabBlock : Block
{
    // The blocks whose names the variants bear, and whose textures all but the first one take.
    private static readonly byte[] Variants =
        [STONE_ID, SAND_STONE_ID, WOODEN_PLANKS_ID, COBBLE_ID, BRICK_BLOCK_ID, STONE_BRICK_ID, NETHER_BRICK_ID];

    private static readonly Vector3 HalfSize = new(1f, 0.5f, 1f);
    /// <summary>
    /// Half a block tall and centred a quarter below the middle, the box spans -0.5 to 0 and rests
    /// on the cell's floor.
    /// </summary>
    private static readonly Vector3 HalfOffset = new(0f, -0.25f, 0f);

    public StoneSlabBlock(byte id, bool isDoubleSlab) : base(id, BlockMaterial.Rock)
    {
        IsDoubleSlab = isDoubleSlab;
        if (!isDoubleSlab)
            IconLocalYScale = 0.5f;
    }

    public bool IsDoubleSlab { get; }

    /// <summary>
    /// Data 3 gives the name of COBBLE_ID; 7 and above fall back to entry 0, STONE_ID.
    /// </summary>
    public string GetFullSlabName(int metaData) =>
        Instance[Variants[metaData < Variants.Length ? metaData : 0]]!.Name;

    public override byte IdDropped(byte blockMetaData) => SLAB_ID;

    public override int QuantityDropped() => IsDoubleSlab ? 2 : 1;

    public override List<ItemStack> GetSubBlocks() => IsDoubleSlab
        ? []
        : [.. Enumerable.Range(0, Variants.Length).Select(variant => new ItemStack(Id, 1, (short)variant))];

    // An opaque cell holds no light of its own, so a new slab takes the brightest light around it.
    public override void OnBlockAdded(Map map, Vector3i position)
    {
        // Both start at 1, which is what remains when no neighbour lets light through; neighbours
        // with sky light 4 and 12 give 12.
        int skyLight = 1;
        int blockLight = 1;
        foreach (Vector3i direction in Vector3i.Directions)
        {
            BlockData neighbor = map.GetBlockData(position + direction);
            if (neighbor.IsStub || !neighbor.IsTransparent)
                continue;
            skyLight = Math.Max(skyLight, neighbor.SkyLight);
            blockLight = Math.Max(blockLight, neighbor.BlockLight);
        }
        map.SetBlockLite(map.GetBlockData(position).WithLight(skyLight, blockLight), position);
    }

    public override Vector3 GetSize(BlockData blockData) => IsDoubleSlab ? Vector3.One : HalfSize;

    public override Vector3 GetCenterOffset(BlockData blockData) => IsDoubleSlab ? Vector3.Zero : HalfOffset;

    public override Rect GetFace(CubeFace face, byte metaData)
    {
        if (metaData == 0)
            return base.GetFace(face, metaData);
        // Past the table, as with data 7, the slab's own top face serves for whichever face is
        // asked.
        return metaData < Variants.Length
            ? Instance[Variants[metaData]]!.GetFace(face, 0)
            : base.GetFace(CubeFace.Top, metaData);
    }

    public override Vector3i GetAlphaCoords(CubeFace face) =>
        !IsDoubleSlab && face == CubeFace.Top ? Vector3i.Zero : base.GetAlphaCoords(face);

    protected override bool IsFaceVisible(CubeFace face, BlockData blockData, BlockData neighbor)
    {
        if (IsDoubleSlab)
            return base.IsFaceVisible(face, blockData, neighbor);
        if (neighbor.IsStub)
            return false;
        // The top lies in the middle of the cell, where the block above can't cover it, so only a
        // stub hides it.
        return face switch
        {
            CubeFace.Top => true,
            CubeFace.Bottom => neighbor.IsTransparent || neighbor.IsPartlyTransparent,
            _ => neighbor.IsTransparent,
        };
    }
}
