using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Tessaly.World;

/// <summary>
/// A vein of one block: spheres along a slanting line. It takes places in the world, not in the chunk, and what passes the
/// chunk's side comes back on the opposite one.
/// </summary>
/// <remarks>
/// Most of the time that a chunk takes is spent here. So the spheres, which overlap, only mark their cells, with one bit a
/// cell and sixteen bits for a row of the chunk along z; the block itself is written once, at the end.
/// </remarks>
public sealed class WorldGenMinable : IDecorator
{
    private const float Pi = 3.1415927f;

    // A sphere has a radius of up to 2.5, and the ends of the line differ by two cells in height.
    private const int Reach = 3;
    private const int Rows = 16;
    private const int Lanes = 8;

    private readonly int _size;
    private readonly uint _cell;

    // How the vein swells towards its middle.
    private readonly float[] _swell;

    public WorldGenMinable(byte block, int size)
    {
        _size = size;
        _cell = GeneratedCells.Ground(block).Word;
        _swell = new float[size + 1];
        for (int i = 0; i <= size; i++)
            _swell[i] = Sin(i * Pi / size) + 1f;
    }

    public void Decorate(ChunkCanvas chunk, int x, int y, int z)
    {
        SeededRandom random = chunk.Random;
        float angle = (float)random.NextDouble() * Pi;
        float alongX = Sin(angle) * _size * 0.125f;
        float alongZ = Cos(angle) * _size * 0.125f;
        int startY = y + random.Next(3) - 2;
        int endY = y + random.Next(3) - 2;
        Vector128<float> start = Vector128.Create(x + 8 + alongX, startY, z + 8 + alongZ, 0f);
        Vector128<float> end = Vector128.Create(x + 8 - alongX, endY, z + 8 - alongZ, 0f);
        Vector128<float> line = end - start;

        int bottom = Math.Min(startY, endY) - Reach;
        Span<ushort> marks = stackalloc ushort[Chunk.SizeX * Rows];
        marks.Clear();
        for (int i = 0; i <= _size; i++)
        {
            float thickness = (float)random.NextDouble() * _size * 0.0625f;
            MarkSphere(marks, bottom, start + line * i / _size, (1f + thickness * _swell[i]) * 0.5f);
        }
        Fill(chunk, marks, bottom);
    }

    private static void MarkSphere(Span<ushort> marks, int bottom, Vector128<float> center, float radius)
    {
        Vector128<int> min = Vector128.ConvertToInt32(Vector128.Floor(center - Vector128.Create(radius)));
        Vector128<int> size = Vector128.ConvertToInt32(Vector128.Floor(center + Vector128.Create(radius))) - min;
        Span<float> squaresX = stackalloc float[Lanes];
        Span<float> squaresY = stackalloc float[Lanes];
        SquareOffsets(min[0], center[0], radius).CopyTo(squaresX);
        SquareOffsets(min[1], center[1], radius).CopyTo(squaresY);
        Vector256<float> squaresZ = SquareOffsets(min[2], center[2], radius);

        int shift = min[2] & Chunk.SizeZ - 1;
        for (int i = 0; i <= size[0]; i++)
        {
            int row = (min[0] + i & Chunk.SizeX - 1) * Rows + min[1] - bottom;
            for (int j = 0; j <= size[1]; j++)
            {
                Vector256<float> distances = squaresZ + Vector256.Create(squaresX[i] + squaresY[j]);
                uint inside = Vector256.LessThan(distances, Vector256<float>.One).ExtractMostSignificantBits() << shift;
                marks[row + j] |= (ushort)(inside | inside >> Chunk.SizeZ);
            }
        }
    }

    /// <summary>For eight cells from the first on: the square of their distance to the centre, in radii.</summary>
    private static Vector256<float> SquareOffsets(int first, float center, float radius)
    {
        Vector256<float> places = Vector256.ConvertToSingle(Vector256.Create(first) + Vector256<int>.Indices);
        Vector256<float> offsets = (places + Vector256.Create(0.5f) - Vector256.Create(center)) / radius;
        return offsets * offsets;
    }

    private void Fill(ChunkCanvas chunk, ReadOnlySpan<ushort> marks, int bottom)
    {
        Span<uint> cells = MemoryMarshal.Cast<BlockData, uint>(chunk.Blocks);
        for (int x = 0; x < Chunk.SizeX; x++)
        {
            Vector128<byte> heights = Vector128.Create<byte>(chunk.Heights.Slice(x << Chunk.SizeZBits, Chunk.SizeZ));
            // The bedrock at the bottom stays, and so does the top block, or the ground would no longer fit its biome.
            for (int row = Math.Max(0, 1 - bottom); row < Rows; row++)
            {
                uint marked = marks[x * Rows + row];
                if (marked == 0)
                    continue;
                int y = bottom + row;
                marked &= Vector128.GreaterThan(heights, Vector128.Create((byte)(y + 1))).ExtractMostSignificantBits();
                if (marked == 0)
                    continue;
                Span<uint> line = cells.Slice(Chunk.Index(x, y, 0), Chunk.SizeZ);
                Replace(line[..Lanes], marked);
                Replace(line[Lanes..], marked >> Lanes);
            }
        }
    }

    /// <summary>Puts the block into the marked cells, but not into a cave.</summary>
    private void Replace(Span<uint> line, uint marked)
    {
        Vector256<uint> bits = Vector256.Create(1u, 2u, 4u, 8u, 16u, 32u, 64u, 128u);
        Vector256<uint> old = Vector256.Create<uint>(line);
        Vector256<uint> isKept = Vector256.Equals(bits & Vector256.Create(marked), Vector256<uint>.Zero)
            | Vector256.Equals(old >> 24, Vector256<uint>.Zero);
        Vector256.ConditionalSelect(isKept, old, Vector256.Create(_cell)).CopyTo(line);
    }

    // Through double precision, so that the last bit is the same on every machine.
    private static float Sin(float angle) => (float)Math.Sin(angle);

    private static float Cos(float angle) => (float)Math.Cos(angle);
}
