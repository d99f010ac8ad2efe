/*
 * Grows plants on farmland through random ticks. UpdateTick demands light and two lucky rolls, the
 * second weighted by GetGrowRate, and then raises the data by one. At Ripe it calls OnRipe
 * instead, which does nothing unless a subclass overrides it.
 */
using Tessaly.Foundation;
using Tessaly.World;
using static Tessaly.Blocks.BlockSet;

namespace Tessaly.Blocks;

/// <summary>A plant of the fields. Its data is its growth, from 0 to <see cref="Ripe"/>.</summary>
public abstract class FieldPlantBlock : FlowerBlock
{
    public const byte Ripe = 7;
    private const int LightToGrow = 9;

    protected FieldPlantBlock(byte id) : base(id) => NeedsRandomTicks = true;

    public override bool CanThisPlantGrowOnThisBlockId(byte id) => id == FARMLAND_ID;

    public override bool CanBePlaced(Map map, CardinalDirections side, Vector3i hitPosition) =>
        side == CardinalDirections.Top && map.GetBlock(hitPosition)?.Id == FARMLAND_ID
        && base.CanBePlaced(map, side, hitPosition);

    public override void UpdateTick(Map map, Vector3i pos)
    {
        BlockData cell = map.GetBlockData(pos);
        // Stored sky light is shifted by the current offset, while block light counts as it is, so
        // a lamp can keep a plant growing.
        int skyLight = cell.SkyLight + SunLightController.CurrentLightLevelOffset;
        if (Math.Max(skyLight, cell.BlockLight) < LightToGrow || !Chance.OneIn(25))
            return;
        // Rate 10 gives one chance in 3 and rate 1 one in 26; with the roll before, that is one in
        // 75 and one in 650 per tick.
        if (!Chance.OneIn((int)(25f / GetGrowRate(map, pos)) + 1))
            return;
        if (cell.Data < Ripe)
            map.SetBlockAndRecompute(cell.WithData((byte)(cell.Data + 1)), pos, false);
        else
            OnRipe(map, pos);
    }

    /// <summary>Between 0.5 and 10: good soil all around helps, others of the kind crowd it.</summary>
    public float GetGrowRate(Map map, Vector3i pos)
    {
        // Fertile soil everywhere gives 1 + 3 + 8 * 0.25 * 3 = 10; no usable soil and a crowd give
        // 0.5.
        float rate = 1f;
        for (int x = -1; x <= 1; x++)
            for (int z = -1; z <= 1; z++)
                rate += GetSoilRate(map, pos + new Vector3i(x, -1, z)) * (x == 0 && z == 0 ? 1f : 0.25f);
        return IsCrowded(map, pos) ? rate / 2f : rate;
    }

    protected virtual void OnRipe(Map map, Vector3i pos)
    {
    }

    private float GetSoilRate(Map map, Vector3i soil)
    {
        if (map.GetBlock(soil) is not { } block || !block.CanSustainPlant(map, soil, this))
            return 0f;
        return block.IsFertile(map, soil) ? 3f : 1f;
    }

    // A single row isn't crowded: it takes a neighbour at a corner, or neighbours on both axes.
    private bool IsCrowded(Map map, Vector3i pos)
    {
        bool IsSame(int x, int z) => map.GetBlockData(pos + new Vector3i(x, 0, z)).Id == Id;
        return IsSame(-1, -1) || IsSame(1, -1) || IsSame(1, 1) || IsSame(-1, 1)
            || ((IsSame(-1, 0) || IsSame(1, 0)) && (IsSame(0, -1) || IsSame(0, 1)));
    }
}
