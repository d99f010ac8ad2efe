/*
 * Compares the meshes that ChunkletBuilder makes with those built block by block, and checks when
 * it builds nothing and how it keeps to the map's ViewBudget. Fill covers the middle chunk and a
 * rim of one cell with blocks and light; Build and BuildByBlocks then turn a chunklet into mesh
 * data. A chunklet has to be enabled first, or Build gives the empty mesh.
 */
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.Meshing;
using Tessaly.World;

namespace Tessaly.Tests.Meshing;

[Collection(ApplicationCollection.Name)]
public sealed class ChunkletBuildTests : IDisposable
{
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    /// <summary>The short way of ordinary cubes against what each block says for itself.</summary>
    [Fact]
    public void A_chunklet_looks_as_its_blocks_say()
    {
        // The fixed seed gives the same blocks and light at each run, so a failure can be
        // repeated.
        var random = new Random(3);
        Block[] blocks = [.. BlockSet.Instance];
        Fill(random, () => random.Next(3) switch
        {
            0 => (byte)0,
            1 => BlockSet.DIRT_WITH_GRASS_ID,
            _ => blocks[random.Next(blocks.Length)].Id,
        });

        // The bottom, a middle and the top one of the eight sections, so both ends of the world's
        // height are covered.
        foreach (int section in (int[])[0, 3, 7])
        {
            Chunklet chunklet = _world.Map.GetChunkletData(new Vector3i(0, section, 0));
            chunklet.Enable();
            MeshData expected = BuildByBlocks(chunklet);
            MeshData mesh = Build(chunklet, onlyLight: false);
            Assert.NotEmpty(mesh.Vertices);
            Assert.Equal(expected.Vertices, mesh.Vertices);
            Assert.Equal(expected.UV, mesh.UV);
            Assert.Equal(expected.Colors, mesh.Colors);
            Assert.Equal(expected.Indices, mesh.Indices);
            // A build for light alone must give the same colours in the same order, as they belong
            // to vertices that were built before.
            Assert.Equal(expected.Colors, Build(chunklet, onlyLight: true).Colors);
        }
    }

    [Fact]
    public void Nothing_is_built_where_nothing_can_be_seen()
    {
        Chunklet air = _world.Map.GetChunkletData(new Vector3i(0, 6, 0));
        Chunklet ground = _world.Map.GetChunkletData(new Vector3i(0, 3, 0));
        Assert.Same(MeshData.Empty, Build(ground, onlyLight: false));
        air.Enable();
        ground.Enable();
        Assert.Same(MeshData.Empty, Build(air, onlyLight: false));
        // The ground shows just its upper side: 16 * 16 cells with one face of 4 vertices each
        // make 1024.
        Assert.Equal(16 * 16 * 4, Build(ground, onlyLight: false).Vertices.Count);
    }

    [Fact]
    public void A_world_full_of_fences_is_shown_as_far_as_there_is_memory_for_it()
    {
        Fill(new Random(1), static () => BlockSet.FenceId);
        Chunklet[] chunklets = _world.Map.GetChunk(Vector2i.Zero).Chunklets;
        Array.ForEach(chunklets, static chunklet => chunklet.Enable());
        int whole = Build(chunklets[3], onlyLight: false).Vertices.Count;
        int told = 0, others = 0;
        _world.Map.ViewBudget.Spent += () => told++;
        // Books so much for other meshes that the budget is spent, and chunklets from here on get
        // no more than the least share.
        _world.Map.ViewBudget.Replace(ref others, int.MaxValue / 2);
        for (int i = 0; i < 2; i++)
        {
            int shown = Build(chunklets[3], onlyLight: false).Vertices.Count;
            // The block that crosses the limit is still finished, which explains the margin of up
            // to 200 vertices above it.
            Assert.InRange(shown, ViewBudget.MostInChunklet, ViewBudget.MostInChunklet + 200);
            Assert.Equal(shown, Build(chunklets[3], onlyLight: true).Colors.Count);
        }
        _world.Map.ViewBudget.Replace(ref others, 0);
        // Room is free again, but a light build has to match the cut mesh that is still shown. The
        // next full build brings back the whole.
        Assert.Equal(ViewBudget.MostInChunklet, Build(chunklets[3], onlyLight: true).Colors.Count, 200d);
        Assert.Equal((whole, 1), (Build(chunklets[3], onlyLight: false).Vertices.Count, told));
    }

    private static MeshData Build(Chunklet chunklet, bool onlyLight)
    {
        // The mesh is handed over through a callback that has to run before ChunkletBuilder.Build
        // returns, or the result would still be null.
        MeshData? result = null;
        ChunkletBuilder.Build(chunklet, mesh => result = mesh, onlyLight);
        return result!;
    }

    private MeshData BuildByBlocks(Chunklet chunklet)
    {
        var mesh = new MeshData();
        // The nesting order matters: the lists are compared item by item, so the blocks must come
        // in the order the builder takes them.
        for (int z = 0; z < 16; z++)
            for (int y = 0; y < 16; y++)
                for (int x = 0; x < 16; x++)
                {
                    BlockData cell = chunklet.GetBlock(x, y, z);
                    Vector3i world = Chunklet.ToWorldPosition(chunklet.Position, new Vector3i(x, y, z));
                    if (cell.IsBlockVisible)
                        cell.Block!.Build(new Vector3i(-x, y, z), world, _world.Map, mesh, false, cell);
                }
        return mesh;
    }

    // The middle chunk and one more cell all around it, in a random light.
    private void Fill(Random random, Func<byte> next)
    {
        // Runs from -1 to 16 because the neighbours of the outer cells decide which faces show and
        // how they are lit.
        for (int x = -1; x <= 16; x++)
            for (int z = -1; z <= 16; z++)
            {
                for (int y = 0; y < 128; y++)
                    _world.Map.SetBlock(
                        new BlockData(next(), (byte)random.Next(8), random.Next(16), random.Next(16)), new Vector3i(x, y, z));
                // The mask gives the place within the chunk for the rim as well: -1 becomes 15 and
                // 16 becomes 0.
                _world.Map.GetChunk(Chunk.ToChunkPosition(x, z)).SetHeight(x & 15, z & 15, random.Next(128));
            }
    }
}
