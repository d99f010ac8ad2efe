using Tessaly.Foundation;
using Tessaly.World;
using static Tessaly.Blocks.BlockSet;

namespace Tessaly.Blocks;

/// <summary>The stem of pumpkins and melons. A ripe one sets its fruit beside itself, one at a time.</summary>
public sealed class StemBlock(byte id, byte fruitId) : FieldPlantBlock(id)
{
    private static readonly Vector3i[] Sides = [Vector3i.Right, Vector3i.Left, Vector3i.Back, Vector3i.Forward];

    /// <summary>On which side a ripe stem bears its fruit: 0 at -x, 1 at +x, 2 at -z, 3 at +z; -1 without one.</summary>
    public int GetState(Map map, Vector3i pos) =>
        map.GetBlockData(pos).Data < Ripe ? -1 : Array.FindIndex(Sides, side => map.GetBlockData(pos + side).Id == fruitId);

    /// <summary>Lets the stem grow two to four steps at once.</summary>
    public void FertilizeStem(Map map, Vector3i pos)
    {
        BlockData cell = map.GetBlockData(pos);
        map.SetBlockAndRecompute(cell.WithData((byte)Math.Min(Ripe, cell.Data + Chance.Range(2, 5))), pos, true);
    }

    public override List<ItemStack> GetDropBlocks(byte blockMetaData)
    {
        var drops = new List<ItemStack>();
        for (int i = 0; i < 3; i++)
            if (Chance.Range(0, 15) <= blockMetaData)
                drops.Add(new ItemStack(fruitId == PUMPKIN_ID ? PumpkinSeeds : MelonSeeds));
        return drops;
    }

    protected override void OnRipe(Map map, Vector3i pos)
    {
        if (GetState(map, pos) >= 0)
            return;
        Vector3i target = pos + Sides[Chance.Range(0, Sides.Length)];
        Vector3i soil = target + Vector3i.Down;
        if (!map.GetBlockData(target).IsAir || map.GetBlock(soil) is not { } ground)
            return;
        if (ground.Id is DIRT_ID or DIRT_WITH_GRASS_ID || ground.CanSustainPlant(map, soil, this))
            map.SetBlockAndRecompute(new BlockData(fruitId, 0, 1, 1), target, true);
    }
}
