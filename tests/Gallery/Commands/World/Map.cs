/*
 * Generates a square of chunks around the origin and writes a shaded picture of their top blocks.
 * Draw works in two passes: the chunks are filled in parallel into one table of tops, and the
 * pixels are coloured only when that table is complete, because Shade also looks at a neighbouring
 * column.
 */
using Engine.Desktop;
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Gallery;

/// <summary>Draws a seeded world from above, one pixel a column, north at the top.</summary>
public sealed class Map : Command
{
    private const int Chunks = 64;
    /// <summary>
    /// Used for both axes, so a chunk must be as long in z as in x.
    /// </summary>
    private const int Side = Chunks * Chunk.SizeX;

    /// <summary>
    /// Shade looks up the top block's id here, and an id without an entry throws. A block that can
    /// be topmost therefore needs a colour.
    /// </summary>
    private static readonly Dictionary<byte, Color32> Colors = new()
    {
        [BlockSet.BEDROCK_ID] = new(40, 40, 44),
        [BlockSet.STONE_ID] = new(128, 128, 130),
        [BlockSet.DIRT_WITH_GRASS_ID] = new(106, 168, 72),
        [BlockSet.DIRT_ID] = new(150, 112, 74),
        [BlockSet.SAND_ID] = new(224, 208, 150),
        [BlockSet.GRAVEL_ID] = new(140, 132, 128),
        [BlockSet.COAL_ORE_ID] = new(70, 70, 72),
        [BlockSet.IRON_ORE_ID] = new(176, 150, 128),
        [BlockSet.GOLD_ORE_ID] = new(222, 190, 70),
        [BlockSet.DIAMOND_ORE_ID] = new(110, 214, 214),
        [BlockSet.WOOD_ID] = new(104, 78, 46),
        [BlockSet.LEAVES_ID] = new(44, 104, 40),
        [BlockSet.SnowBlockId] = new(240, 246, 250),
        [BlockSet.CACTUS_ID] = new(30, 120, 60),
        [BlockSet.GRASS_ID] = new(126, 176, 72),
        [BlockSet.FLOWER_ID] = new(232, 92, 84),
    };

    public override string Description => "SEED FILE.png: a world from above, one pixel a column";

    public override int Run(StartOptions options)
    {
        if (options.Rest is not [var number, var path] || !int.TryParse(number, out int seed))
            throw new ArgumentException("map needs a seed and the name of a file.");
        File.WriteAllBytes(path, Draw(seed).ToPng());
        Console.WriteLine($"{path}: seed {seed}, {Side} x {Side} columns around the origin");
        return 0;
    }

    private static Texture Draw(int seed)
    {
        var tops = new (byte Block, int Height)[Side, Side];
        // One sculptor and one content for each thread, because Fill writes into the content and
        // the tops must be read out before the next chunk goes in.
        using var sculptors = new ThreadLocal<(ChunkSculptor, ChunkContent)>(() => (new ChunkSculptor(seed), new ChunkContent()));
        Parallel.For(0, Chunks * Chunks, i =>
        {
            (ChunkSculptor sculptor, ChunkContent content) = sculptors.Value;
            // Index 130 gives table place (2, 2), which is chunk (-30, -30) once the half side is
            // taken off. Each index writes to its own cells of the table, so no lock is needed.
            var position = new Vector2i(i / Chunks, i % Chunks);
            sculptor.Fill(position - new Vector2i(Chunks / 2, Chunks / 2), content);
            for (int x = 0; x < Chunk.SizeX; x++)
                for (int z = 0; z < Chunk.SizeZ; z++)
                    tops[position.X * Chunk.SizeX + x, position.Z * Chunk.SizeZ + z] = FindTop(content, x, z);
        });

        var picture = new Texture(Side, Side);
        for (int x = 0; x < Side; x++)
            for (int z = 0; z < Side; z++)
                // East, the map's -x, is on the right of who looks north.
                picture.SetPixel(Side - 1 - x, z, Shade(tops, x, z));
        return picture;
    }

    private static (byte Block, int Height) FindTop(ChunkContent content, int x, int z)
    {
        int y = Chunk.SizeY - 1;
        // Scans downwards and relies on each column holding a block that is not air.
        while (content.Blocks[Chunk.Index(x, y, z)].IsAir)
            y--;
        return (content.Blocks[Chunk.Index(x, y, z)].Id, y);
    }

    /// <summary>Light comes from the top left, and deep places are dark.</summary>
    private static Color32 Shade((byte Block, int Height)[,] tops, int x, int z)
    {
        (byte block, int height) = tops[x, z];
        // The neighbour at x + 1, z + 1 lies towards the light, as x is mirrored in the picture.
        // The last row and column are compared with the nearest column inside the table.
        int slope = height - tops[Math.Min(x + 1, Side - 1), Math.Min(z + 1, Side - 1)].Height;
        // Height 74 beside 72 gives 1 + 0.14 + 0.048 = 1.188. The clamps keep the factor between 0
        // and 1.424.
        float light = 1f + Math.Clamp(slope, -4, 4) * 0.07f + Math.Clamp(height - 70, -60, 12) * 0.012f;
        Color32 color = Colors[block];
        return new Color32(Scale(color.R), Scale(color.G), Scale(color.B));

        // Clamping comes before the cast, because bright colours pass 255: 240 × 1.188 is about
        // 285.
        byte Scale(byte channel) => (byte)Math.Clamp(channel * light, 0f, 255f);
    }
}
