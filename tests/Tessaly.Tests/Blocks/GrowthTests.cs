/*
 * Tests how crops, stems and farmland change with random ticks, and what ripe plants drop. Most
 * tests build a small field with Put around the fixed cells Soil and Plant, then call Tick, which
 * runs one update of the block at a position. LowDice stands in for the static Chance.Source so
 * that growth is predictable; the harvest tests replace it with a seeded Random to get varied but
 * repeatable drops. Dispose restores Random.Shared.
 */
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;
using static Tessaly.Blocks.BlockSet;

namespace Tessaly.Tests.Blocks;

[Collection(ApplicationCollection.Name)]
public sealed class GrowthTests : IDisposable
{
    private static readonly Vector3i Soil = new(5, 64, 5);
    private static readonly Vector3i Plant = Soil + Vector3i.Up;
    private readonly TestWorld _world = new();

    public GrowthTests() => Chance.Source = new LowDice();

    private Map Map => _world.Map;

    public void Dispose()
    {
        Chance.Source = Random.Shared;
        _world.Dispose();
    }

    /// <summary>
    /// Moist farmland gives 4, dry farmland half of that, and plain dirt 1.
    /// </summary>
    [Theory]
    [InlineData(FARMLAND_ID, 1, 4f)]
    [InlineData(FARMLAND_ID, 0, 2f)]
    [InlineData(DIRT_ID, 0, 1f)]
    public void Good_soil_lets_wheat_grow(byte soil, byte moisture, float rate)
    {
        Put(soil, Soil, moisture);
        Put(CROPS_BLOCK_ID, Plant);

        Assert.Equal(rate, GrowRate);
    }

    [Fact]
    public void A_row_has_room_but_a_corner_does_not()
    {
        Put(FARMLAND_ID, Soil, 7);
        Put(CROPS_BLOCK_ID, Plant);
        // Wheat on one side forms a row and costs nothing. Once a second neighbour stands at a
        // right angle to it, the rate is halved from 4 to 2.
        Put(CROPS_BLOCK_ID, Plant + Vector3i.Left);
        Assert.Equal(4f, GrowRate);

        Put(CROPS_BLOCK_ID, Plant + Vector3i.Forward);
        Assert.Equal(2f, GrowRate);
    }

    [Fact]
    public void Crops_ripen_in_the_light_only()
    {
        Put(FARMLAND_ID, Soil, 7);
        Put(CROPS_BLOCK_ID, Plant);
        // Light 8 is not enough and 9 is, which fixes the limit from both sides.
        Map.SetBlockLite(Map.GetBlockData(Plant).WithLight(8, 8), Plant);
        Tick(Plant);
        Assert.Equal(0, Map.GetBlockData(Plant).Data);

        Map.SetBlockLite(Map.GetBlockData(Plant).WithLight(8, 9), Plant);
        // Ten ticks are more than the seven stages need, so this also shows that growth stops at
        // 7.
        for (int i = 0; i < 10; i++)
            Tick(Plant);
        Assert.Equal(7, Map.GetBlockData(Plant).Data);
    }

    [Fact]
    public void A_ripe_stem_sets_one_fruit()
    {
        Put(FARMLAND_ID, Soil, 7);
        Put(MelonStem, Plant, 7);
        Put(DIRT_ID, Soil + Vector3i.Right);

        // A stem that goes on ticking must not set another fruit once one lies beside it.
        for (int i = 0; i < 3; i++)
            Tick(Plant);

        Assert.Equal(MELON_ID, Map.GetBlockData(Plant + Vector3i.Right).Id);
        Assert.Single(Vector3i.Directions, side => Map.GetBlockData(Plant + side).Id == MELON_ID);
    }

    [Fact]
    public void Farmland_drinks_dries_and_turns_to_dirt()
    {
        Put(FARMLAND_ID, Soil, 3);
        // Water four cells away still soaks the soil, taking it from 3 straight to 7.
        Put(WATER_ID, Soil + Vector3i.Left * 4);
        Tick(Soil);
        Assert.Equal(7, Map.GetBlockData(Soil).Data);

        Map.RemoveBlock(Soil + Vector3i.Left * 4);
        // Five cells are too far, so the soil loses one level per tick and is at 0 after seven.
        Put(WATER_ID, Soil + Vector3i.Left * 5);
        for (int i = 0; i < 7; i++)
            Tick(Soil);
        Assert.Equal((FARMLAND_ID, 0), (Map.GetBlockData(Soil).Id, Map.GetBlockData(Soil).Data));

        // Dry farmland stays farmland while a crop stands on it; without one, the next tick turns
        // it to dirt.
        Put(CROPS_BLOCK_ID, Plant);
        Tick(Soil);
        Assert.Equal(FARMLAND_ID, Map.GetBlockData(Soil).Id);
        Map.RemoveBlock(Plant);
        Tick(Soil);
        Assert.Equal(DIRT_ID, Map.GetBlockData(Soil).Id);
    }

    [Fact]
    public void Ripe_crops_never_leave_an_empty_stack()
    {
        Chance.Source = new Random(1);
        foreach (byte id in new[] { CROPS_BLOCK_ID, CARROT_BLOCK_ID, POTATO_BLOCK_ID, PumpkinStem })
            for (int i = 0; i < 100; i++)
                Assert.All(Instance[id]!.GetDropBlocks(7), stack => Assert.NotEqual(0, stack.StackSize));
    }

    [Theory]
    [InlineData(CROPS_BLOCK_ID, Seeds)]
    [InlineData(CARROT_BLOCK_ID, Carrot)]
    [InlineData(POTATO_BLOCK_ID, Potato)]
    public void A_field_that_is_sown_again_never_shrinks_and_soon_doubles(byte plant, byte seed)
    {
        Chance.Source = new Random(1);
        int[] harvest = [.. Enumerable.Range(0, 100).Select(
            _ => Instance[plant]!.GetDropBlocks(7).Where(stack => stack.ItemId == seed).Sum(static stack => stack.StackSize))];
        // One seed back from each plant is enough to sow again, and a sum above 150 from 100
        // plants means more than 1.5 on average.
        Assert.True(harvest.Min() >= 1 && harvest.Sum() > 150, string.Join(' ', harvest));
    }

    [Fact]
    public void A_fertilized_stem_leaps_to_ripeness_and_then_knows_its_fruit()
    {
        var stem = (StemBlock)Instance[MelonStem]!;
        Put(MelonStem, Plant, 4);
        // A melon and a pumpkin both lie beside the melon stem, so it has a fruit of its own and
        // one of another kind.
        Put(MELON_ID, Plant + new Vector3i(0, 0, -1));
        Put(PUMPKIN_ID, Plant + new Vector3i(-1, 0, 0));

        stem.FertilizeStem(Map, Plant);
        // At stage 6 the state is -1 although fruit already lies there; it turns to 2 only at
        // stage 7.
        Assert.Equal((6, -1), (Map.GetBlockData(Plant).Data, stem.GetState(Map, Plant)));

        stem.FertilizeStem(Map, Plant);
        Assert.Equal((7, 2), (Map.GetBlockData(Plant).Data, stem.GetState(Map, Plant)));
    }

    /// <summary>
    /// Worked out from the map at each read, so it reflects the neighbours placed so far.
    /// </summary>
    private float GrowRate => ((CropsBlock)Instance[CROPS_BLOCK_ID]!).GetGrowRate(Map, Plant);

    private void Put(byte id, Vector3i position, byte data = 0) =>
        Map.SetBlockAndRecompute(new BlockData(id, data, 1, 1), position, true);

    /// <summary>
    /// Looks the block up anew each time, as a tick may have changed what stands there. The
    /// position must not be empty.
    /// </summary>
    private void Tick(Vector3i position) => Map.GetBlock(position)!.UpdateTick(Map, position);
}
