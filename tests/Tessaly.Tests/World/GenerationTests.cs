/*
 * Pins world generation to fixed results, from the random draws and the noise through the biome
 * layers and the bare land to fully decorated chunks. The early tests check single stages, so that
 * a changed chunk hash can be traced to the stage that caused it. The later ones fill chunks
 * through ChunkSculptor and compare short hashes. Results must depend on seed and position alone,
 * not on the window asked for, the order of the chunks or the thread.
 */
using System.Security.Cryptography;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Tests.World;

public sealed class GenerationTests
{
    [Theory]
    [InlineData(0, 1559595546, 1755192844, 1649316166)]
    [InlineData(1074790405, 1601665636, 1399055254, 308292019)]
    public void A_seed_has_its_draws(int seed, int first, int second, int third)
    {
        // A seed and its negative give the same draws. int.MinValue has no positive counterpart,
        // so it shares those of int.MaxValue, as checked below.
        foreach (int sameSeed in new[] { seed, -seed })
        {
            var random = new SeededRandom(sameSeed);
            Assert.Equal([first, second, third], [random.NextRaw(), random.NextRaw(), random.NextRaw()]);
        }
        Assert.Equal(new SeededRandom(int.MaxValue).NextRaw(), new SeededRandom(int.MinValue).NextRaw());
    }

    [Fact]
    public void Noise_is_the_same_to_the_last_bit()
    {
        // Bits are compared instead of values within a tolerance, since a tiny rounding difference
        // can push a cell over a threshold and change the land.
        Assert.Equal(0x3E34A8E6u, BitConverter.SingleToUInt32Bits(PerlinSimplexNoise.Noise(0.5f, 0.25f)));
        Assert.Equal(0x3F06B040u, BitConverter.SingleToUInt32Bits(PerlinSimplexNoise.Noise(-1.5f, 2.25f)));
        Assert.Equal(0x3EF70135u, BitConverter.SingleToUInt32Bits(PerlinSimplexNoise.Noise(0.5f, 0.25f, 0.75f)));
        Assert.Equal(0x3D2B00D3u, BitConverter.SingleToUInt32Bits(PerlinSimplexNoise.Noise(-1.5f, 2.25f, 3.5f)));
    }

    [Fact]
    public void Layers_are_seeded_by_their_own_number()
    {
        Assert.Equal(3107951898966440229L, new GenLayerIsland(1).BaseSeed);
        Assert.Equal(7590731853067264053L, new GenLayerAddIsland(3, new GenLayerIsland(1)).BaseSeed);
        var layer = new GenLayerIsland(1);
        // One value is the most frequent in each call (2 three times, 1 twice, 2 twice), so the
        // answer does not hang on a random choice.
        Assert.Equal([2, 1, 2],
            [layer.SelectModeOrRandom(1, 2, 2, 2), layer.SelectModeOrRandom(1, 2, 1, 3), layer.SelectModeOrRandom(3, 1, 2, 2)]);
    }

    [Fact]
    public void Any_window_shows_the_same_biomes()
    {
        const int Side = 256;
        int[] whole = [.. GenLayer.InitAllBiomeGenerators(5).GetInts(-137, -121, Side, Side)];
        // With a single biome everywhere, the comparison below would pass whatever the layers did.
        // Take limits the look to the window's own cells.
        Assert.True(whole.Take(Side * Side).Distinct().Count() > 1);
        // A second stack with the same seed serves windows of changing size one after the other,
        // so anything kept from a larger or smaller request would show.
        GenLayer layer = GenLayer.InitAllBiomeGenerators(5);
        foreach ((int x, int y, int width, int height) in new[] { (40, 3, 5, 9), (0, 0, 16, 16), (11, 30, 1, 1), (101, 99, 150, 133) })
        {
            int[] part = layer.GetInts(x - 137, y - 121, width, height);
            for (int i = 0; i < width * height; i++)
                Assert.Equal(whole[x + i % width + (y + i / width) * Side], part[i]);
        }
    }

    [Fact]
    public void Bare_land_is_that_of_stored_worlds()
    {
        var content = new ChunkContent();
        int[] biomes = GenLayer.InitAllBiomeGenerators(5).GetInts(0, 0, 16, 16);
        for (int i = 0; i < biomes.Length; i++)
            content.Biomes[(i & 15) << 4 | i >> 4] = (byte)biomes[i];
        new StandardTerrainMediumCaves().GenerateTerrain(Vector2i.Zero, 5, content);
        byte[] ids = Array.ConvertAll(content.Blocks, cell => cell.Id);
        Assert.Equal("B0DE84EABF651DBE", Convert.ToHexString(SHA256.HashData(ids))[..16]);
    }

    [Fact]
    public void The_seed_shifts_the_land_along_x()
    {
        var content = new ChunkContent();
        var shifted = new ChunkContent();
        var terrain = new StandardTerrainMediumCaves();
        terrain.GenerateTerrain(new Vector2i(4, -2), 9, content);
        // The seed is added to the world's x: 4 * 16 + 9 and 3 * 16 + 25 are both 73. The biomes
        // of both contents are left at their default, so they cannot make a difference.
        terrain.GenerateTerrain(new Vector2i(3, -2), 25, shifted);
        Assert.Equal(content.Blocks, shifted.Blocks);
        Assert.All(content.HeightMap, height => Assert.InRange(height, 1, 79));
    }

    // A hash that changes here means that the unsaved parts of every player's world change: then the code is wrong.
    [Theory]
    [InlineData(5, -30, -29, "8a9db0be83c1906a")]
    [InlineData(5, -23, -18, "b865c1f2625082d4")]
    [InlineData(5, -16, -7, "553b79496d0ab757")]
    [InlineData(5, -2, 15, "3752b3486c80cfcb")]
    [InlineData(5, 5, 26, "d0f2f9b5e28c576e")]
    [InlineData(1, -30, -29, "3085494549ea2045")]
    [InlineData(1, -9, 4, "f0d057cf3e8197c9")]
    [InlineData(1, -2, 15, "6a05eaf26c068eee")]
    [InlineData(1, 12, -22, "97159ef437ad5ac6")]
    [InlineData(1, -28, 11, "bd0d3c23dbf952cc")]
    [InlineData(1023, -30, -29, "552696fce63a0c9e")]
    [InlineData(1023, -23, -18, "5051ad19af0a8f69")]
    [InlineData(1023, -9, 4, "0aadee2780c350d6")]
    [InlineData(1023, 5, 26, "cfa1307221edc67a")]
    [InlineData(1023, 26, 0, "a8e9593252e80d37")]
    [InlineData(2000000, -512, 511, "da946657882c1152")]
    public void Decorated_chunks_stay_as_they_are(int seed, int x, int z, string expected) =>
        Assert.Equal(expected, Hash(new ChunkSculptor(seed), new Vector2i(x, z)));

    [Fact]
    public void Any_order_and_any_thread_give_the_same_chunks()
    {
        const int Side = 12;
        string[] inOrder = new string[Side * Side];
        var sculptor = new ChunkSculptor(77);
        for (int i = 0; i < inOrder.Length; i++)
            inOrder[i] = Hash(sculptor, Place(i));

        string[] atOnce = new string[Side * Side];
        // Each thread has a sculptor of its own but uses it for many chunks, so state left over
        // from one chunk would spoil the next.
        using var own = new ThreadLocal<ChunkSculptor>(() => new ChunkSculptor(77));
        // Goes through the places from last to first and stores each hash at the index of its
        // place, so both arrays line up.
        Parallel.For(0, atOnce.Length, i => atOnce[^(i + 1)] = Hash(own.Value!, Place(atOnce.Length - 1 - i)));
        Assert.Equal(inOrder, atOnce);

        // Spreads the 144 chunks in steps of five, from -30 to 25 on both axes.
        static Vector2i Place(int i) => new(i / Side * 5 - 30, i % Side * 5 - 30);
    }

    private static string Hash(ChunkSculptor sculptor, Vector2i position)
    {
        var content = new ChunkContent();
        sculptor.Fill(position, content);
        // Block ids, heights and biomes are hashed in this order and the first eight bytes kept;
        // light does not count. Any change to the order or the length invalidates all expected
        // values above.
        byte[] ids = Array.ConvertAll(content.Blocks, cell => cell.Id);
        return Convert.ToHexStringLower(SHA256.HashData([.. ids, .. content.HeightMap, .. content.Biomes]))[..16];
    }
}
