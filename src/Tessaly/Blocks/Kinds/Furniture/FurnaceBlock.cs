/*
 * Represents burning by the block id and shows particles at the front of the lit one. The
 * constructor fixes NeedGenerateParticles per id, and both OnBlockAdded and GenerateParticle obey
 * it. UpdateFurnaceBlockState adds or removes the particles, then writes the other id into the
 * cell.
 */
using Tessaly.Foundation;
using Tessaly.Meshing;
using Tessaly.World;
using static Tessaly.Blocks.BlockSet;

namespace Tessaly.Blocks;

/// <summary>A furnace, lit or not: two blocks that take each other's place while the tile entity stays.</summary>
public sealed class FurnaceBlock : DirectionalBlock, ITileEntityProvider
{
    public FurnaceBlock(byte id, bool isActive) : base(id, BlockMaterial.Rock) => NeedGenerateParticles = isActive;

    public static void UpdateFurnaceBlockState(bool isBurning, Map map, int x, int y, int z)
    {
        var position = new Vector3i(x, y, z);
        Block furnace = Instance[isBurning ? FURNACE_ACTIVE_ID : FURNACE_ID]!;
        // Adding goes through the lit block's own OnBlockAdded, whose flag is true. The unlit
        // block's would do nothing, so removal is called directly.
        if (isBurning)
            furnace.OnBlockAdded(map, position);
        else
            RemoveParticles(map, position);
        // The old data is carried over, so the front keeps its direction.
        map.SetBlockAndRecompute(new BlockData(furnace, map.GetBlockData(position).Data, 1, 1), position, false);
    }

    public TileEntity CreateNewTileEntity(Map map) => new FurnaceTileEntity();

    /// <summary>
    /// Both ids drop the unlit furnace.
    /// </summary>
    public override byte IdDropped(byte blockMetaData) => FURNACE_ID;

    public override bool CanBePlaced(Map map, CardinalDirections side, Vector3i hitPosition) =>
        side != CardinalDirections.Bottom && map.GetBlock(hitPosition) is not FurnaceBlock
        && base.CanBePlaced(map, side, hitPosition);

    public override bool OnBlockActivated(Map map, Vector3i position, byte metadata) => OpenWindow(position, metadata);

    public override void OnBlockAdded(Map map, Vector3i position)
    {
        if (NeedGenerateParticles)
            AddParticles(map, position);
    }

    public override void GenerateParticle(Map map, Vector3i pos)
    {
        if (!NeedGenerateParticles || !Chance.OneIn(10))
            return;
        // The x of pos is in scene terms: it is inverted for the map lookup but used as is for the
        // flame.
        CardinalDirections front = GetDirection(map.GetBlockData(pos.InvertXCoord()).Data);
        float rotation = front switch
        {
            CardinalDirections.West => 270f,
            CardinalDirections.East => 90f,
            CardinalDirections.South => 180f,
            _ => 0f,
        };
        Vector3 flame = (Vector3)pos + new Vector3(0f, -0.16f, 0f) + Vector3i.Map2ScenePosition(front) * 0.45f;
        ParticleGenerator.Instance?.GenerateParticle(EnumParticleType.FurnaceParticle, map, flame, rotation);
    }
}
