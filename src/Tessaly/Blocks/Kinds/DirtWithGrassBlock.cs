/*
 * Keeps its data in step with the block above: a neighbour's change sets it to 1 under snow and to
 * 0 otherwise, and GetFace chooses the side picture from it. What drops is plain dirt.
 */
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Blocks;

/// <summary>Grass on dirt. Its data is 1 while snow lies on it, which shows on its sides.</summary>
public sealed class DirtWithGrassBlock(byte id) : Block(id, BlockMaterial.Ground)
{
    private static readonly Rect SnowSide = ConvertCoords(4, 4);

    public override byte IdDropped(byte blockMetaData) => BlockSet.DIRT_ID;

    public override Rect GetFace(CubeFace face, byte metaData) =>
        metaData == 1 && face < CubeFace.Top ? SnowSide : base.GetFace(face, metaData);

    public override void OnNeighborBlockChange(Map map, Vector3i position)
    {
        BlockMaterial? above = map.GetBlock(position + Vector3i.Up)?.Material;
        byte snow = above == BlockMaterial.Snow || above == BlockMaterial.CraftedSnow ? (byte)1 : (byte)0;
        BlockData cell = map.GetBlockData(position);
        // Without this test the cell would be written again at every change nearby, even when the
        // snow stayed the same.
        if (cell.Data != snow)
            BlockPlacement.Write(map, position, cell.WithData(snow));
    }
}
