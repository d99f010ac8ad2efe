using Tessaly.Foundation;
using Tessaly.Meshing;
using Tessaly.World;

namespace Tessaly.Blocks;

/// <summary>
/// A torch on top of a block (data 5) or leaning against a wall: 1 stands to the east of it, 2 west, 3 north, 4 south.
/// </summary>
public sealed class TorchBlock : CrossBlock
{
    // The side of the carrying block, by the data.
    private static readonly CardinalDirections[] Sides =
    [
        CardinalDirections.None, CardinalDirections.East, CardinalDirections.West,
        CardinalDirections.North, CardinalDirections.South, CardinalDirections.Top,
    ];

    // The way to the wall in the scene, by the data.
    private static readonly Vector3[] Walls =
        [Vector3.Zero, -Vector3.UnitX, Vector3.UnitX, -Vector3.UnitZ, Vector3.UnitZ, Vector3.Zero];

    public TorchBlock(byte id) : base(id, BlockMaterial.Torch) => NeedGenerateParticles = true;

    public override bool IsPlacedRelativePlayer => false;

    /// <summary>On all sides but the underside of firm blocks, and on top of fences.</summary>
    public override bool CanBePlaced(Map map, CardinalDirections side, Vector3i hitPosition) =>
        (side != CardinalDirections.Bottom && map.GetBlock(hitPosition) is { IsFirm: true }
            || side == CardinalDirections.Top && map.GetBlock(hitPosition) is FenceBlock)
        && base.CanBePlaced(map, side, hitPosition);

    public override BlockMetaData GetMetaData(CardinalDirections direction, Map map, Vector3i cursorPos) =>
        new((byte)Math.Max(0, Array.IndexOf(Sides, direction)), 0, Vector3i.Zero);

    public override void OnBlockAdded(Map map, Vector3i position) => AddParticles(map, position);

    public override void OnNeighborBlockChange(Map map, Vector3i position)
    {
        byte data = map.GetBlockData(position).Data;
        if (data > 0 && data < Sides.Length)
            FallWithout(map, position + Sides[data].Inverse(), position);
    }

    public override void GenerateParticle(Map map, Vector3i pos)
    {
        if (!Chance.OneIn(50))
            return;
        byte data = map.GetBlockData(pos.InvertXCoord()).Data;
        Vector3 flame = (Vector3)pos + new Vector3(0f, 0.38f, 0f) + ToWall(data, 0.19f);
        ParticleGenerator.Instance?.GenerateParticle(EnumParticleType.TorchParticle, map, flame, 0f);
    }

    public override Vector3 GetSize(BlockData blockData) => new(0.35f, 0.7f, 0.35f);

    public override Vector3 GetCenterOffset(BlockData blockData) => Lean(blockData.Data, 0.25f);

    public override Vector3 GetCursorCenterOffset(BlockData blockData, Map map, Vector3i position) =>
        Lean(blockData.Data, 0.3f);

    private static Vector3 Lean(byte data, float distance) =>
        data < Walls.Length ? ToWall(data, distance) + new Vector3(0f, -0.15f, 0f) : Vector3.Zero;

    private static Vector3 ToWall(byte data, float distance) =>
        data < Walls.Length ? Walls[data] * distance : Vector3.Zero;
}
