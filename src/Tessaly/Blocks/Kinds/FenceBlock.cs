/*
 * Derives the fence's box from its neighbours each time it is asked, so the data stores no
 * connections. GetBox starts with the post and stretches it towards the neighbours that
 * CheckNeighborBlocks accepts. Size, centre, collision and cursor build on that box, while
 * FenceBuilder makes the mesh.
 */
using Tessaly.Foundation;
using Tessaly.Meshing;
using Tessaly.World;
using static Tessaly.Blocks.BlockSet;

namespace Tessaly.Blocks;

/// <summary>A post with a bar to every neighbour that holds one. Too high to jump over.</summary>
public sealed class FenceBlock : Block
{
    private const float Post = 0.125f;
    /// <summary>
    /// Half the post and one bar reach exactly to the cell's edge: 0.0625 + 0.4375 = 0.5.
    /// </summary>
    private const float Bar = 0.4375f;

    public FenceBlock(byte id) : base(id, BlockMaterial.Fence) => IsCube = false;

    protected override bool HoldsAnimals => true;

    public override byte IdDropped(byte blockMetaData) => FenceItem;

    public bool CheckNeighborBlocks(Map map, Vector3i worldPos, Vector3i direction)
    {
        BlockData neighbor = map.GetBlockData(worldPos + direction);
        // Joins its own kind and opaque blocks; a neighbour that is transparent, even partly, gets
        // no bar.
        return neighbor.Id == Id || (!neighbor.IsTransparent && !neighbor.IsPartlyTransparent);
    }

    public override Vector3 GetSize(BlockData blockData, Map map, Vector3i position)
    {
        (Vector3 min, Vector3 max) = GetBox(map, position);
        return max - min;
    }

    public override Vector3 GetCenterOffset(BlockData blockData, Map map, Vector3i position)
    {
        (Vector3 min, Vector3 max) = GetBox(map, position);
        return (min + max) / 2f;
    }

    /// <summary>
    /// The fence is one unit high, so this makes 1.5 for collisions while the cursor and the centre
    /// keep to the visible box.
    /// </summary>
    public override Vector3 GetCollisionSize(BlockData blockData, Map map, Vector3i position) =>
        GetSize(blockData, map, position) + new Vector3(0f, 0.5f, 0f);

    public override Vector3 GetCursorSize(BlockData blockData, Map map, Vector3i position) =>
        GetSize(blockData, map, position) + DefaultCursorSize;

    public override bool Build(
        Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData, CubeFace? onlyFace = null) =>
        FenceBuilder.BuildFence(localPos, worldPos, map, mesh, onlyLight, blockData);

    /// <summary>
    /// The sides don't fill the cell, so a neighbour can't be relied on to hide them.
    /// </summary>
    protected override bool IsFaceVisible(CubeFace face, BlockData blockData, BlockData neighbor) =>
        face < CubeFace.Top || base.IsFaceVisible(face, blockData, neighbor);

    private (Vector3 Min, Vector3 Max) GetBox(Map map, Vector3i position)
    {
        var min = new Vector3(-Post / 2f, -0.5f, -Post / 2f);
        Vector3 max = -min;
        for (int i = 0; i < 4; i++)
        {
            if (!CheckNeighborBlocks(map, position, Vector3i.Directions[i]))
                continue;
            Vector3 bar = Vector3i.Map2ScenePosition(Vector3i.Directions[i]) * Bar;
            // Min and Max split the bar by sign, so it moves one side of the box. A single bar
            // along +x gives x from -0.0625 to 0.5: size 0.5625, centre 0.21875. Bars at a right
            // angle share one box, which also takes in the empty corner between them.
            min += Vector3.Min(bar, Vector3.Zero);
            max += Vector3.Max(bar, Vector3.Zero);
        }
        return (min, max);
    }
}
