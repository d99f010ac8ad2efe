/*
 * Fills a chunk's Blocks and HeightMap, and reads its Biomes, which must be set before.
 * GenerateTerrain samples the density at the chunk's four corners, then goes through it by x: it
 * finds the surfaces of the row, lays the bedrock, fills the air above the highest surface and
 * leaves the cells between to FillColumns. That method walks down from the sky, since what a cell
 * becomes depends on whether ground was met above it. Nothing is kept between calls but the two
 * tables of biome cells.
 */
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;
using Tessaly.Foundation;

namespace Tessaly.World;

/// <summary>
/// Hills with caves and overhangs. A density in space, sampled every sixteen cells and drawn out between, decides what is
/// solid below the surface. The world's seed only shifts the land along x.
/// </summary>
/// <remarks>
/// Eight columns are worked on at once. Each of them goes through the same single-precision steps, in the same order, as
/// one column alone would: existing worlds depend on the last bit.
/// </remarks>
public sealed class StandardTerrainMediumCaves : ITerrainGenerationMethod
{
    /// <summary>
    /// A Vector256 holds eight values of 32 bits. Chunk.SizeZ must be a multiple of this, or the
    /// last slice of a row would run over its end.
    /// </summary>
    private const int Lanes = 8;
    private const int PivotPointsFrequency = 16;
    /// <summary>
    /// One more than there are sections of sixteen cells, because the topmost section needs a level
    /// above it too.
    /// </summary>
    private const int Levels = Chunk.SizeY / PivotPointsFrequency + 1;
    private const float NoiseXZScale = 0.013333333f;
    private const float NoiseYScale = 0.6666667f;
    /// <summary>
    /// One fifteenth: column 0 gets the value of the near corner and column 15 that of the far one.
    /// </summary>
    private const float Fftn = 0.06666667f;
    private const float SurfaceScale = 80f;
    /// <summary>
    /// With noise from 0 to 1, surfaces lie between 62 and 78.
    /// </summary>
    private const float SurfaceRange = 16f;
    private const int LowestSurface = 62;
    private const int FillerDepth = 3;
    /// <summary>
    /// Ground is where the density is below this limit; caves are where it is higher.
    /// </summary>
    private const float SolidLimit = 0.5f;

    /// <summary>
    /// One word for each entry of BiomeList, found by the number in ChunkContent.Biomes. Built
    /// once, so a biome's blocks must be set before this class is first used.
    /// </summary>
    private static readonly uint[] TopCells = CellsOfBiomes(static biome => biome.TopBlock);
    private static readonly uint[] FillerCells = CellsOfBiomes(static biome => biome.FillerBlock);

    public void GenerateTerrain(Vector2i chunkPosition, int noiseBlockOffset, ChunkContent content)
    {
        int startX = noiseBlockOffset + Chunk.SizeX * chunkPosition.X;
        int startZ = Chunk.SizeZ * chunkPosition.Z;
        Span<Vector4> corners = stackalloc Vector4[Levels];
        SampleCorners(startX, startZ, corners);

        // A view of the blocks themselves, not a copy. It needs BlockData to be exactly four
        // bytes, or the indices would miss their cells.
        Span<uint> cells = MemoryMarshal.Cast<BlockData, uint>(content.Blocks.AsSpan());
        Span<int> surfaces = stackalloc int[Chunk.SizeZ];
        for (int x = 0; x < Chunk.SizeX; x++)
        {
            // Above the highest surface of the row there is only air, which a plain fill does
            // faster than the steps for each cell.
            int highest = 0;
            for (int z = 0; z < Chunk.SizeZ; z++)
            {
                surfaces[z] = GetSurface(startX + x, startZ + z);
                highest = Math.Max(highest, surfaces[z]);
            }

            // FillColumns stops at y = 1, so this layer stays whole even where a cave comes down
            // to it.
            cells.Slice(Chunk.Index(x, 0, 0), Chunk.SizeZ).Fill(GeneratedCells.Bedrock.Word);
            int firstAbove = Chunk.Index(x, highest + 1, 0);
            cells[firstAbove..Chunk.Index(x + 1, 0, 0)].Fill(GeneratedCells.OpenAir.Word);
            for (int z = 0; z < Chunk.SizeZ; z += Lanes)
                FillColumns(x, z, highest, surfaces, corners, cells, content);
        }
    }

    /// <summary>The highest cell of a column's ground, unless a cave opens there.</summary>
    /// <param name="x">The map's x, shifted by the seed.</param>
    /// <param name="z">The map's z.</param>
    public static int GetSurface(int x, int z) =>
        (int)(LowestSurface + SurfaceRange * PerlinSimplexNoise.Noise(x / SurfaceScale, z / SurfaceScale));

    private static void FillColumns(
        int x, int z, int highest, ReadOnlySpan<int> surfaces, ReadOnlySpan<Vector4> corners, Span<uint> cells, ChunkContent content)
    {
        // Biomes and HeightMap share this index, in which z runs fastest, so eight neighbours in z
        // lie side by side.
        int column = x << Chunk.SizeZBits | z;
        Span<uint> topWords = stackalloc uint[Lanes];
        Span<uint> fillerWords = stackalloc uint[Lanes];
        for (int i = 0; i < Lanes; i++)
        {
            topWords[i] = TopCells[content.Biomes[column + i]];
            fillerWords[i] = FillerCells[content.Biomes[column + i]];
        }

        Vector256<uint> top = Vector256.Create<uint>(topWords);
        Vector256<uint> filler = Vector256.Create<uint>(fillerWords);
        Vector256<uint> stone = Vector256.Create(GeneratedCells.Stone.Word);
        Vector256<uint> openAir = Vector256.Create(GeneratedCells.OpenAir.Word);
        Vector256<uint> caveAir = Vector256.Create(GeneratedCells.CaveAir.Word);
        Vector256<int> surface = Vector256.Create<int>(surfaces.Slice(z, Lanes));
        Vector256<float> lanes = Vector256.ConvertToSingle(Vector256<int>.Indices + Vector256.Create(z));
        // Both carry over from cell to cell on the way down: isOpen has all bits set in a lane
        // until its column meets ground, and height is set at that moment.
        Vector256<int> height = Vector256<int>.Zero;
        Vector256<int> isOpen = Vector256<int>.AllBitsSet;

        Vector256<float> upper = Across(corners[highest / PivotPointsFrequency + 1], x, lanes);
        for (int level = highest / PivotPointsFrequency; level >= 0; level--)
        {
            Vector256<float> lower = Across(corners[level], x, lanes);
            int bottom = level * PivotPointsFrequency;
            // With a highest surface of 70, level 4 covers y = 70 to 64, level 3 covers 63 to 48,
            // and level 0 ends at 1.
            for (int y = Math.Min(highest, bottom + PivotPointsFrequency - 1); y >= Math.Max(1, bottom); y--)
            {
                // At y = 70 the level at 80 weighs 6 and the one at 64 weighs 10, out of 16.
                Vector256<float> density =
                    (upper * (y - bottom) + lower * (PivotPointsFrequency - (y - bottom))) / PivotPointsFrequency;
                Vector256<int> row = Vector256.Create(y);
                // The walk starts at the highest surface of the whole row, so a lower column must
                // be kept empty down to its own.
                Vector256<int> isSolid = Vector256.LessThan(density, Vector256.Create(SolidLimit)).AsInt32()
                    & Vector256.LessThanOrEqual(row, surface);
                // With a surface of 70 the filler reaches down to 67 and stone begins at 66. The
                // depth counts from the surface, not from the first ground, so under a deep
                // opening the top block lies straight on stone.
                Vector256<int> isDeep = Vector256.LessThan(row, surface - Vector256.Create(FillerDepth));

                Vector256<uint> ground = Vector256.ConditionalSelect(isDeep.AsUInt32(), stone, filler);
                Vector256<uint> solid = Vector256.ConditionalSelect(isOpen.AsUInt32(), top, ground);
                Vector256<uint> air = Vector256.ConditionalSelect(isOpen.AsUInt32(), openAir, caveAir);
                Vector256.ConditionalSelect(isSolid.AsUInt32(), solid, air).CopyTo(cells[Chunk.Index(x, y, z)..]);

                // The height is one above the first solid cell, 71 for ground at 70. This and the
                // choices above need isOpen as it was before this cell, so it is cleared last.
                height = Vector256.ConditionalSelect(isSolid & isOpen, row + Vector256<int>.One, height);
                isOpen &= ~isSolid;
            }
            upper = lower;
        }

        // A column that is open down to the bedrock has height 0.
        for (int i = 0; i < Lanes; i++)
            content.HeightMap[column + i] = (byte)height[i];
    }

    /// <summary>
    /// Across relies on the order within each vector: X and Y are the near x, Z and W the far x,
    /// and in each pair the near z comes first.
    /// </summary>
    private static void SampleCorners(int startX, int startZ, Span<Vector4> corners)
    {
        float nearX = startX * NoiseXZScale;
        float farX = (startX + Chunk.SizeX - 1) * NoiseXZScale;
        float nearZ = startZ * NoiseXZScale;
        float farZ = (startZ + Chunk.SizeZ - 1) * NoiseXZScale;
        for (int level = 0; level < Levels; level++)
        {
            // Levels lie 16 * 2 / 3 = 10.67 apart in the noise, far more than the 0.2 across a
            // chunk, so the density changes much faster upwards than sideways.
            float height = level * PivotPointsFrequency * NoiseYScale;
            corners[level] = new Vector4(
                PerlinSimplexNoise.Noise(nearX, nearZ, height),
                PerlinSimplexNoise.Noise(nearX, farZ, height),
                PerlinSimplexNoise.Noise(farX, nearZ, height),
                PerlinSimplexNoise.Noise(farX, farZ, height));
        }
    }

    /// <summary>The density of one level, drawn out from the chunk's corners to eight columns of a row.</summary>
    private static Vector256<float> Across(Vector4 corners, int x, Vector256<float> z)
    {
        // First along x on both edges, then along z between them. With 0.2 at the near corner and
        // 0.8 at the far one, x = 5 gives 0.4.
        float near = corners.X - (corners.X - corners.Z) * x * Fftn;
        float far = corners.Y - (corners.Y - corners.W) * x * Fftn;
        return Vector256.Create(near) - z * (near - far) * Fftn;
    }

    private static uint[] CellsOfBiomes(Func<BiomeGenBase, byte> block) =>
        Array.ConvertAll(BiomeGenBase.BiomeList, biome => GeneratedCells.Ground(block(biome)).Word);
}
