/*
 * Checks how light from lamps and from the sky is stored in cells, spreads, fades and goes away
 * again, and how the time of day and the brightness table turn it into what is seen. Some tests
 * write cells directly with Set or SetBlock and call LightComputer themselves; the others edit
 * with Place and Remove, which bring the light up to date. Darkening may run on workers, so
 * WaitForWorkers comes before such cells are read.
 */
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Tests.World;

/// <summary>
/// The light offset and LightCoef are static. Tests of one collection do not run side by side,
/// which keeps these changes from reaching another test of it.
/// </summary>
[Collection(ApplicationCollection.Name)]
public sealed class LightTests : IDisposable
{
    private readonly TestWorld _world = new();

    public void Dispose()
    {
        // Back to daylight, or the next test would start at night.
        SunLightController.CurrentLightLevelOffset = 0;
        _world.Dispose();
    }

    [Theory]
    [InlineData(BlockSet.TORCH_ID, BlockSet.GLOW_STONE_ID)]
    [InlineData(BlockSet.GLOW_STONE_ID, BlockSet.TORCH_ID)]
    public void The_brighter_of_two_lamps_counts(byte forward, byte down)
    {
        Set(0, 30, 0, 0);
        Set(0, 30, 1, forward);
        Set(0, 29, 0, down);
        LightComputer.RecomputeBlockLight(new Vector3i(0, 30, 0));
        // A torch gives 14 and is down to 13 one step away, so this 14 must come from the
        // glowstone's 15, whichever side it is on.
        Assert.Equal(14, _world[0, 30, 0].BlockLight);
    }

    [Fact]
    public void Sky_light_that_is_spread_along_a_tunnel_loses_a_level_with_each_step()
    {
        // The tunnel is dug before the shaft, so the sky light comes in last and has to be spread
        // along cells that are already open.
        for (int x = 0; x < 5; x++)
            _world.Remove(x, 30, 0);
        for (int y = 31; y < TestWorld.GroundHeight; y++)
            _world.Remove(0, y, 0);
        Assert.Equal([14, 13, 12, 11], Enumerable.Range(1, 4).Select(x => _world[x, 30, 0].SkyLight));

        SunLightController.CurrentLightLevelOffset = -11;
        // Night takes 11 from the sky light: 14 becomes 3 and 13 becomes 2. From there on the
        // answer stays at 1, the light of an unlit cell; x = 5 is still solid.
        Assert.Equal([3, 2, 1, 1, 1], Enumerable.Range(1, 5).Select(x => (int)LightComputer.GetBlockLightLevel(new Vector3i(x, 30, 0))));
    }

    [Fact]
    public void A_half_slab_is_as_bright_as_its_brightest_neighbour()
    {
        Set(0, 30, 0, BlockSet.SLAB_ID);
        _world.Map.SetBlock(new BlockData(0).WithLight(1, 12), 1, 30, 0);
        _world.Map.SetBlock(new BlockData(0).WithLight(1, 9), -1, 30, 0);
        _world.Map.SetBlock(new BlockData(0).WithLight(1, 14), 0, 29, 0);
        Set(0, 30, 1, BlockSet.SLAB_ID);
        LightComputer.RecomputeBlockLight(new Vector3i(0, 30, 0));
        // The slab takes over the 12 beside it without losing a step, while the 14 in the cell
        // beneath it does not count.
        Assert.Equal(12, _world[0, 30, 0].BlockLight);
        Assert.Equal(12, LightComputer.GetAlphaBlockLightLevel(new Vector3i(0, 30, 0)));
        // Nothing but the slab lets light in there.
        Assert.Equal(11, _world[0, 30, 1].BlockLight);
    }

    [Fact]
    public void Light_fades_with_each_step_into_a_tunnel()
    {
        for (int x = -8; x <= 8; x++)
            _world.Remove(x, 40, 0);
        _world.Place(BlockSet.TORCH_ID, 0, 40, 0);
        // One level is lost per step in both directions: 14 - 5 = 9 and 14 - 8 = 6.
        Assert.Equal([14, 13, 12, 9, 6], new[] { 0, 1, -2, 5, -8 }.Select(x => _world[x, 40, 0].BlockLight));

        _world.Remove(0, 40, 0);
        _world.WaitForWorkers();
        Assert.Equal([1, 1, 1], new[] { 0, 4, -8 }.Select(x => _world[x, 40, 0].BlockLight));
    }

    [Theory]
    [InlineData(BlockSet.WATER_ID, 1, 1)]
    [InlineData(BlockSet.GLASS_ID, 1, 1)]
    [InlineData(BlockSet.STONE_ID, 1, 1)]
    [InlineData(BlockSet.TORCH_ID, 14, 11)]
    public void Lava_takes_its_light_along_when_something_takes_its_place(byte id, int there, int nearby)
    {
        for (int x = -8; x <= 8; x++)
            _world.Remove(x, 40, 0);
        // Lets the light work of the removals finish before the lava brings in new light.
        _world.WaitForWorkers();
        _world.Place(BlockSet.LAVA_ID, 0, 40, 0);
        Assert.Equal(12, _world[3, 40, 0].BlockLight);
        // The lava is replaced without being removed first, so its 15 must be withdrawn in the
        // same edit. A torch then leaves its own 14, and 14 - 3 = 11 at x = 3.
        _world.Place(id, 0, 40, 0);
        _world.WaitForWorkers();
        Assert.Equal((there, nearby), (_world[0, 40, 0].BlockLight, _world[3, 40, 0].BlockLight));
    }

    [Fact]
    public void A_roof_keeps_the_sky_out_and_a_hole_lets_it_in()
    {
        for (int x = -1; x <= 1; x++)
            for (int z = -1; z <= 1; z++)
                _world.Place(BlockSet.STONE_ID, x, 70, z);
        // Light creeps in from the side: 15 outside the roof, 14 under its edge and 13 under its
        // middle. Straight down through the hole it loses nothing.
        Assert.Equal([13, 14, 15], new[] { 0, 1, 2 }.Select(x => _world[x, 69, 0].SkyLight));
        _world.Remove(0, 70, 0);
        Assert.Equal([15, 15], new[] { 69, 64 }.Select(y => _world[0, y, 0].SkyLight));
    }

    [Fact]
    public void The_night_takes_light_from_the_sky()
    {
        var open = new Vector3i(0, 80, 0);
        Assert.Equal(15, LightComputer.GetAlphaBlockLightLevel(open));
        SunLightController.CurrentLightLevelOffset = -11;
        Assert.Equal(4, LightComputer.GetAlphaBlockLightLevel(open));
        // A solid cell answers with a fixed value, not with its stored light. Once the cell is air
        // without light, the answer is 0.
        Assert.Equal(LightComputer.AlphaBlockLight_SolidCase, LightComputer.GetAlphaBlockLightLevel(new Vector3i(0, 10, 0)));
        _world.Map.SetBlock(new BlockData(0), 0, 10, 0);
        Assert.Equal(0, LightComputer.GetAlphaBlockLightLevel(new Vector3i(0, 10, 0)));
    }

    [Fact]
    public void The_brightness_of_dark_places_can_be_chosen()
    {
        // Copies the values, since the calls below rewrite the shared table itself; the last line
        // puts them back.
        float[] before = [.. LightComputer.LightCoef];
        LightComputer.SetLightCoef(0.835f);
        // Each level below 15 multiplies by 0.835 once more: level 12 has 0.835 to the power of 3
        // = 0.5822, level 1 the power of 14 = 0.0801. Entry 0 is outside this row and starts out
        // equal to entry 12.
        Assert.Equal([0.5822f, 0.0801f, 0.5822f, 1f], new[] { 0, 1, 12, 15 }.Select(i => MathF.Round(LightComputer.LightCoef[i], 4)));
        LightComputer.SetUnknownLightIntensity(0);
        Assert.Equal(LightComputer.LightCoef[13], LightComputer.LightCoef[0]);
        // The argument is an offset from full light: 15 - 11 = 4.
        Assert.Equal(LightComputer.LightCoef[4], LightComputer.GetLightIntensity(-11));
        before.CopyTo(LightComputer.LightCoef, 0);
    }

    private void Set(int x, int y, int z, byte id)
    {
        // Air gets level 1 of both lights, other blocks their own emission but at least 1. The
        // light is not spread from here, which is why callers recompute it.
        BlockData cell = id == 0 ? new BlockData(0).WithLight(1, 1) : new BlockData(id, 0, 1, Math.Max(1, LightComputer.Emission(id)));
        _world.Map.SetBlock(cell, x, y, z);
    }
}
