using Tessaly.Foundation;
using Tessaly.Meshing;
using Tessaly.World;
using static Tessaly.Blocks.BlockSet;

namespace Tessaly.Blocks;

/// <summary>Wheat. The other crops look different and leave something else behind.</summary>
public class CropsBlock : FieldPlantBlock
{
    private static readonly Stage[] WheatStages =
    [
        new(0.15f, -0.4375f, 8, 5),
        new(0.2f, -0.4f, 9, 5),
        new(0.4f, -0.3f, 10, 5),
        new(0.5f, -0.25f, 11, 5),
        new(0.7f, -0.15f, 12, 5),
        new(0.88f, -0.06f, 13, 5),
        new(0.9f, -0.05f, 14, 5),
        new(0.98f, -0.01f, 15, 5),
    ];

    private readonly Stage[] _stages;

    public CropsBlock(byte id) : this(id, WheatStages)
    {
    }

    protected CropsBlock(byte id, Stage[] stages) : base(id) => _stages = stages;

    /// <summary>Which of its looks the plant has at that growth.</summary>
    public int GetStateIndex(byte growth)
    {
        int stage = Math.Min(growth, Ripe);
        if (_stages.Length > Ripe)
            return stage;
        // Four pictures for eight steps of growth; only the ripe one has the last.
        return stage == Ripe ? 3 : Math.Min(stage / 2, 2);
    }

    public override byte IdDropped(byte blockMetaData) => blockMetaData == Ripe ? Wheat : Seeds;

    public override List<ItemStack> GetDropBlocks(byte blockMetaData)
    {
        List<ItemStack> drops = [new ItemStack(IdDropped(blockMetaData))];
        // Never none: a field that loses more than it gives dies out.
        if (blockMetaData == Ripe)
            drops.Add(new ItemStack(Seeds, (byte)Chance.Range(1, 4)));
        return drops;
    }

    public override Vector3 GetSize(BlockData blockData) => new(0.9f, GetStage(blockData.Data).Height, 0.9f);

    public override Vector3 GetCenterOffset(BlockData blockData) => new(0f, GetStage(blockData.Data).CenterY, 0f);

    public override Rect GetFace(byte metaData)
    {
        Stage stage = GetStage(metaData);
        return ConvertCoords(stage.Column, stage.Row);
    }

    public override bool Build(
        Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData, CubeFace? onlyFace = null) =>
        GridBuilder.BuildGrid(localPos, worldPos, map, mesh, onlyLight, blockData);

    private Stage GetStage(byte growth) => _stages[GetStateIndex(growth)];

    /// <summary>How a step of growth looks: its height, its middle and its tile.</summary>
    protected readonly record struct Stage(float Height, float CenterY, byte Column, byte Row);
}
