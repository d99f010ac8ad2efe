using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Saves;

/// <summary>
/// The tree of one chunk. Its cells run from the bottom up, then along z, then along x; light takes half a byte for each.
/// Whatever else another program stored in a record stays there. Nobody reads the light again: the map finds it anew for every
/// chunk, since edits across the border have changed it. Earlier versions still need it.
/// </summary>
internal static class ChunkRecord
{
    private const float FirstVersionWithSlabs = 1.7f;

    /// <summary>Puts the state of a chunk into its tree.</summary>
    public static void Write(ChunkSnapshot chunk, NbtFile file)
    {
        chunk.CopyCells();
        NbtCompound level = file.TryQuery<NbtCompound>("//Level") ?? AddLevel(file, chunk.Position);
        level.Set(new NbtByteArray("Blocks", chunk.Blocks));
        level.Set(new NbtByteArray("SkyLight", chunk.SkyLight));
        level.Set(new NbtByteArray("BlockLight", chunk.BlockLight));
        level.Set(new NbtByteArray("Data", chunk.Data));
        level.Set(new NbtByte("LightCalculated", (byte)(chunk.LightCalculated ? 1 : 0)));
        level.Set(chunk.Entities);
        level.Set(chunk.TileEntities);
        level.Set(new NbtByteArray("Biomes", chunk.Biomes));
    }

    /// <summary>What doesn't change by itself: the blocks, and what lies in the chests.</summary>
    public static byte[] GetWork(NbtFile file)
    {
        byte[] blocks = [.. file.TryQuery<NbtByteArray>("//Level/Blocks")?.Value ?? []];
        // Furnaces go out, and sheep graze.
        blocks.AsSpan().Replace(BlockSet.FURNACE_ACTIVE_ID, BlockSet.FURNACE_ID);
        blocks.AsSpan().Replace(BlockSet.GRASS_ID, BlockSet.AIR_ID);
        return [.. blocks, .. NbtWriter.ToBytes(TileEntityRecord.FindChests(file))];
    }

    /// <summary>Makes a chunk of its tree, without its creatures and containers.</summary>
    /// <param name="file">The tree.</param>
    /// <param name="version">The version of the game that wrote it: some blocks have had other numbers.</param>
    public static Chunk CreateChunk(NbtFile file, float version)
    {
        byte[] blocks = Query("Blocks", Chunk.BlocksCount);
        byte[] data = file.TryQuery<NbtByteArray>("//Level/Data")?.Value ?? [];
        if (data.Length < Chunk.BlocksCount)
            Array.Resize(ref data, Chunk.BlocksCount);
        byte[]? biomes = file.Contains<NbtByteArray>("//Level/Biomes") ? Query("Biomes", Chunk.ColumnsCount) : null;

        ChunkContent content = ChunkContent.Create();
        bool wasChanged = ReadCells(content, blocks, data, version);
        biomes?.AsSpan(0, Chunk.ColumnsCount).CopyTo(content.Biomes);
        return new Chunk(file.Coords, content) { WasChanged = wasChanged };

        byte[] Query(string name, int length)
        {
            byte[] array = file.Query<NbtByteArray>("//Level/" + name).Value;
            return array.Length >= length ? array : throw new InvalidDataException($"{name} of the chunk {file.Coords} is cut short.");
        }
    }

    private static NbtCompound AddLevel(NbtFile file, Vector2i position)
    {
        var level = new NbtCompound("Level") { new NbtInt("xPos", position.X), new NbtInt("zPos", position.Z) };
        file.RootTag.Set(level);
        return level;
    }

    /// <returns>
    /// Whether a block has got another number. Then the chunk has to be saved again, before the level file says that the
    /// whole world is of this version.
    /// </returns>
    private static bool ReadCells(ChunkContent content, byte[] blocks, byte[] data, float version)
    {
        // What each stored number stands for now, without data and light.
        var kinds = new BlockData[256];
        for (int id = 0; id < kinds.Length; id++)
        {
            byte current = Convert((byte)id, version);
            kinds[id] = new BlockData(BlockSet.Instance.IsPresent(current) ? current : (byte)0, 0, 0, 0);
        }
        var bedrock = new BlockData(BlockSet.BEDROCK_ID, 0, 0, 0);

        bool wasChanged = false;
        int i = 0;
        for (int x = 0; x < Chunk.SizeX; x++)
            for (int z = 0; z < Chunk.SizeZ; z++)
                for (int y = 0; y < Chunk.SizeY; y++, i++)
                {
                    BlockData kind = y == 0 ? bedrock : kinds[blocks[i]];
                    wasChanged |= y > 0 && kind.Id != blocks[i];
                    content.Blocks[Chunk.Index(x, y, z)] = kind.WithData(data[i]);
                }
        return wasChanged;
    }

    private static byte Convert(byte id, float version) => id switch
    {
        BlockSet.SLAB_ID when version < FirstVersionWithSlabs => BlockSet.DOUBLE_SLAB_ID,
        BlockSet.OPENED_WOOD_DOOR_ID => BlockSet.CLOSED_WOOD_DOOR_ID,
        BlockSet.OPENED_IRON_DOOR_ID => BlockSet.CLOSED_IRON_DOOR_ID,
        _ => id,
    };
}
