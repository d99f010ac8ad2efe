using System.Runtime.CompilerServices;
using Tessaly.Blocks;
using Tessaly.Foundation;

namespace Tessaly.World;

/// <summary>
/// A column of 16 × 128 × 16 cells with its heights, biomes and eight chunklets, and the lists of what lives in it.
/// Any thread may read and write its cells; each write changes a cell at once and whole. Once disposed of,
/// a chunk reads like the edge of the world and ignores writes.
/// </summary>
public partial class Chunk
{
    public const int SizeXBits = 4;
    public const int SizeYBits = 7;
    public const int SizeZBits = 4;
    public const int SizeYZBits = SizeYBits + SizeZBits;
    public const int SizeX = 1 << SizeXBits;
    public const int SizeY = 1 << SizeYBits;
    public const int SizeZ = 1 << SizeZBits;
    public const int BlocksCount = SizeX * SizeY * SizeZ;
    public const int ColumnsCount = SizeX * SizeZ;
    public const int ChunkletsCount = SizeY / Chunklet.SizeY;

    private readonly ChunkContent? _content;
    private readonly BlockData[] _blocks;
    private int _isGone;

    // The chunk itself and everyone who works on its arrays. The last one to let go returns them to the pool.
    private int _holds = 1;
    private int _markedChunklets;
    private Action? _pendingCopy;

    /// <summary>A chunk of nothing but air.</summary>
    public Chunk(Vector2i position)
    {
        Position = position;
        Seed = GenerateChunkSeed(MapOrThrow().Seed, position);
        Randomizer = new SeededRandom(Seed);
        _blocks = new BlockData[BlocksCount];
        HeightMap = new byte[ColumnsCount];
        Biomes = new byte[ColumnsCount];
        Chunklets = NewChunklets();
    }

    /// <summary>A loaded chunk.</summary>
    public Chunk(Vector2i position, ChunkContent content)
        : this(position, content, GenerateChunkSeed(MapOrThrow().Seed, position))
    {
    }

    /// <summary>A generated chunk.</summary>
    public Chunk(Vector2i position, ChunkContent content, int seed)
    {
        ArgumentNullException.ThrowIfNull(content);
        MapOrThrow();
        Position = position;
        Seed = seed;
        Randomizer = new SeededRandom(seed);
        _content = content;
        _blocks = content.Blocks;
        HeightMap = content.HeightMap;
        Biomes = content.Biomes;
        Chunklets = NewChunklets();
        CountAndAnnounceBlocks();
    }

    /// <summary>The stub.</summary>
    private protected Chunk()
    {
        Randomizer = new SeededRandom(0);
        _blocks = [];
        _isGone = 1;
        HeightMap = new byte[ColumnsCount];
        Biomes = new byte[ColumnsCount];
        LightCalculated = true;
        Chunklets = new Chunklet[ChunkletsCount];
        for (int i = 0; i < ChunkletsCount; i++)
            Chunklets[i] = new ChunkletStub(this);
    }

    /// <summary>In chunks: the world's x and z, each divided by 16.</summary>
    public Vector2i Position { get; }

    public int Seed { get; }

    /// <summary>Draws for the creatures of this chunk.</summary>
    public SeededRandom Randomizer { get; }

    /// <summary>For each column, at x &lt;&lt; 4 | z, the lowest y that sees the sky: one above its highest opaque cell.</summary>
    public byte[] HeightMap { get; private set; }

    /// <summary>For each column, at x &lt;&lt; 4 | z, the id of its biome.</summary>
    public byte[] Biomes { get; private set; }

    /// <summary>The eight sections from the bottom up. Those of a disposed chunk are stubs.</summary>
    public Chunklet[] Chunklets { get; private set; }

    /// <summary>The chunk differs from what was saved or generated, so it has to be saved.</summary>
    public bool WasChanged { get; set; }

    /// <summary>It has changed, or holds something that changes all the time without marking it.</summary>
    public bool NeedsSaving => !IsGone && (WasChanged || !_tileEntities.IsEmpty || Entities.Any(static entity => entity.CanBeSaved));

    /// <summary>The light of its neighbours has reached it, and its own has reached them.</summary>
    public bool LightCalculated { get; set; }

    public bool IsStub => this is StubChunk;

    public bool IsDisposed => IsGone && !IsStub;

    /// <summary>The cells themselves, for those who hold the chunk.</summary>
    internal BlockData[] Blocks => _blocks;

    private bool IsGone => Volatile.Read(ref _isGone) != 0;

    public static int GenerateChunkSeed(int mapSeed, Vector2i position) =>
        mapSeed | (position.X + 512) << 21 | (position.Z + 512) << 11;

    public static Vector2i ToChunkPosition(Vector3i world) => new(world.X >> SizeXBits, world.Z >> SizeZBits);

    public static Vector2i ToChunkPosition(int x, int z) => new(x >> SizeXBits, z >> SizeZBits);

    public static Vector2i ToChunkPosition(Vector2i world) => new(world.X >> SizeXBits, world.Z >> SizeZBits);

    public static Vector3i ToLocalPosition(Vector3i world) => new(world.X & SizeX - 1, world.Y, world.Z & SizeZ - 1);

    public static Vector3i ToLocalPosition(int x, int y, int z) => new(x & SizeX - 1, y, z & SizeZ - 1);

    public static Vector3i ToWorldPosition(Vector2i chunk, Vector3i local) =>
        ToWorldPosition(chunk, local.X, local.Y, local.Z);

    public static Vector3i ToWorldPosition(Vector2i chunk, int localX, int localY, int localZ) =>
        new(localX + chunk.X * SizeX, localY, localZ + chunk.Z * SizeZ);

    public static bool IsCorrectLocalPosition(Vector3i local) => IsCorrectLocalPosition(local.X, local.Y, local.Z);

    public static bool IsCorrectLocalPosition(int x, int y, int z) =>
        (uint)x < SizeX && (uint)y < SizeY && (uint)z < SizeZ;

    /// <summary>The place of a local cell in the flat array.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static int Index(int x, int y, int z) => x << SizeYZBits | y << SizeZBits | z;

    public BlockData GetBlock(Vector3i local) => GetBlock(local.X, local.Y, local.Z);

    /// <summary>The cell at a local position; x and z must lie in the chunk.</summary>
    public BlockData GetBlock(int x, int y, int z)
    {
        if ((uint)y >= SizeY || IsGone)
            return BlockData.Stub;
        var cell = new BlockData(Volatile.Read(ref Word(x, y, z)));
        // The arrays may have been given to another chunk just before the read.
        return IsGone ? BlockData.Stub : cell;
    }

    public bool SetBlock(BlockData cell, Vector3i local) => SetBlock(cell, local.X, local.Y, local.Z);

    /// <summary>Stores the cell, keeps the counts of its chunklet and marks the chunk for saving.</summary>
    /// <returns>False when there is no such cell.</returns>
    public bool SetBlock(BlockData cell, int x, int y, int z)
    {
        if ((uint)y >= SizeY || !TryHold())
            return false;
        Volatile.Read(ref _pendingCopy)?.Invoke();
        var old = new BlockData(Interlocked.Exchange(ref Word(x, y, z), cell.Word));
        Chunklets[y >> Chunklet.SizeYBits].Count(old, cell);
        WasChanged = true;
        LetGo();
        return true;
    }

    public void SetBlockLite(BlockData cell, Vector3i local) => SetBlockLite(cell, local.X, local.Y, local.Z);

    /// <summary>Stores the cell and nothing else.</summary>
    public void SetBlockLite(BlockData cell, int x, int y, int z)
    {
        if ((uint)y >= SizeY || !TryHold())
            return;
        Volatile.Write(ref Word(x, y, z), cell.Word);
        LetGo();
    }

    /// <summary>Lets the mesher look at a cell again, whatever block stands there by now.</summary>
    public void ShowBlock(int x, int y, int z)
    {
        if ((uint)y >= SizeY || !TryHold())
            return;
        Interlocked.Or(ref Word(x, y, z), BlockData.VisibleBlockMask);
        LetGo();
    }

    /// <summary>Lets the mesher pass over a cell from now on, unless another block stands there by now.</summary>
    public void HideBlock(BlockData seen, int x, int y, int z)
    {
        const uint sameBlock = 0xFF00FF00;
        if ((uint)y >= SizeY || !TryHold())
            return;
        ref uint word = ref Word(x, y, z);
        uint old = Volatile.Read(ref word);
        while (((old ^ seen.Word) & sameBlock) == 0)
        {
            uint found = Interlocked.CompareExchange(ref word, old & ~BlockData.VisibleBlockMask, old);
            if (found == old)
                break;
            old = found;
        }
        LetGo();
    }

    public byte GetHeight(int x, int z) => HeightMap[x << SizeZBits | z];

    public void SetHeight(int x, int z, int height)
    {
        if (!TryHold())
            return;
        HeightMap[x << SizeZBits | z] = (byte)height;
        LetGo();
    }

    public BiomeGenBase GetBiome(int x, int z) => BiomeGenBase.FromId(Biomes[x << SizeZBits | z]);

    /// <summary>Where one can stand on the ground of a column, or 0.</summary>
    /// <param name="stopsAtWood">Nobody stands in a column with a tree trunk.</param>
    public int FindGround(int x, int z, bool stopsAtWood = false)
    {
        byte ground = GetBiome(x, z).TopBlock;
        for (int y = GetHeight(x, z); y > 0; y--)
        {
            byte id = GetBlock(x, y - 1, z).Id;
            if (id == ground)
                return GetBlock(x, y, z).IsObstacle || GetBlock(x, y + 1, z).IsObstacle ? 0 : y;
            if (stopsAtWood && id == BlockSet.WOOD_ID)
                return 0;
        }
        return 0;
    }

    public bool CanBlockSeeTheSky(Vector3i local) => local.Y >= GetHeight(local.X, local.Z);

    /// <summary>Takes everything in the chunk out of the game and gives its arrays back.</summary>
    public void Dispose()
    {
        if (Interlocked.Exchange(ref _isGone, 1) != 0)
            return;
        DisposeLists();
        Chunklet[] chunklets = Chunklets;
        Chunklets = StubChunk.Instance.Chunklets;
        foreach (Chunklet chunklet in chunklets)
            chunklet.Dispose();
        LetGo();
    }

    /// <summary>
    /// Keeps the chunk's arrays from being reused until <see cref="LetGo"/>, for writes and for work on many cells.
    /// </summary>
    /// <returns>False for the stub and for a chunk that is gone; then there is nothing to let go of.</returns>
    internal bool TryHold()
    {
        int holds = Volatile.Read(ref _holds);
        while (holds > 0 && !IsGone)
        {
            int found = Interlocked.CompareExchange(ref _holds, holds + 1, holds);
            if (found == holds)
                return true;
            holds = found;
        }
        return false;
    }

    internal void LetGo()
    {
        if (Interlocked.Decrement(ref _holds) != 0)
            return;
        HeightMap = StubChunk.Instance.HeightMap;
        Biomes = StubChunk.Instance.Biomes;
        if (_content != null)
            ChunkContent.Dispose(_content);
    }

    /// <summary>Lets a save that has not yet read the cells do so before the next block changes, until <see cref="EndCopy"/>.</summary>
    internal void CopyBeforeNextEdit(Action copy) => Interlocked.Exchange(ref _pendingCopy, copy)?.Invoke();

    internal void EndCopy(Action copy) => Interlocked.CompareExchange(ref _pendingCopy, null, copy);

    /// <summary>Notes that a chunklet has a mark, for the next frame.</summary>
    internal void AnnounceMark(Chunklet chunklet) => Interlocked.Or(ref _markedChunklets, 1 << chunklet.Position.Y);

    /// <summary>Starts the builds that were asked for.</summary>
    internal void BuildMarkedChunklets()
    {
        if (Volatile.Read(ref _markedChunklets) == 0)
            return;
        int marked = Interlocked.Exchange(ref _markedChunklets, 0);
        Chunklet[] chunklets = Chunklets;
        for (int i = 0; i < ChunkletsCount; i++)
            if ((marked & 1 << i) != 0 && !chunklets[i].OnEngineUpdate())
                AnnounceMark(chunklets[i]);
    }

    private static Map MapOrThrow() => Map.Instance ?? throw new ArgumentNullException("map");

    private Chunklet[] NewChunklets()
    {
        var chunklets = new Chunklet[ChunkletsCount];
        for (int i = 0; i < ChunkletsCount; i++)
            chunklets[i] = new ChunkletReal(new Vector3i(Position.X, i, Position.Z), this);
        return chunklets;
    }

    /// <summary>Counts what the chunklets hold and finds the blocks that take part in the life of the chunk.</summary>
    private void CountAndAnnounceBlocks()
    {
        for (int section = 0; section < ChunkletsCount; section++)
        {
            int solid = 0;
            int empty = 0;
            bool isAlive = false;
            for (int x = 0; x < SizeX; x++)
                foreach (BlockData cell in _blocks.AsSpan(Index(x, section * Chunklet.SizeY, 0), Chunklet.SizeY * SizeZ))
                {
                    if (cell.IsAir)
                    {
                        empty++;
                        continue;
                    }
                    if (!cell.IsTransparent)
                        solid++;
                    isAlive |= LivingBlocks.Contains(cell.Id);
                }
            Chunklets[section].SetCounts(solid, empty);
            if (isAlive)
                AnnounceBlocks(section * Chunklet.SizeY);
        }
    }

    private void AnnounceBlocks(int bottom)
    {
        for (int x = 0; x < SizeX; x++)
            for (int z = 0; z < SizeZ; z++)
                for (int y = bottom; y < bottom + Chunklet.SizeY; y++)
                {
                    if (!LivingBlocks.Contains(_blocks[Index(x, y, z)].Id) || _blocks[Index(x, y, z)].Block is not { } block)
                        continue;
                    Vector3i position = ToWorldPosition(Position, x, y, z);
                    if (block.NeedsRandomTicks)
                        OnAddInteractableItem(block, position);
                    if (block.NeedGenerateParticles && !Globals.IsMultiplayerMode)
                        _loadedParticlesBlockList.Add(new InteractableItem(position.InvertXCoord(), block));
                }
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private ref uint Word(int x, int y, int z) => ref Unsafe.As<BlockData, uint>(ref _blocks[Index(x, y, z)]);
}
