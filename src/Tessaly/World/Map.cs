using System.Collections;
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Meshing;

namespace Tessaly.World;

/// <summary>
/// The world of the running game: a window of loaded chunks that slides with the player, inside the limits of the world.
/// Any thread may read it. Outside the loaded chunks every cell reads as the stub, and nothing can be changed.
/// </summary>
public sealed partial class Map : Component, IEnumerable<Chunk?>
{
    public const int MaxBlockY = Chunk.SizeY;
    public const int MaxChunkletY = Chunk.ChunkletsCount;

    /// <summary>How far an entity may reach out of the chunk that lists it.</summary>
    public const float MaxEntityRadius = 2f;

    // Readers take the grid as they find it. A slide makes a new one, so nobody ever sees half a slide.
    private readonly Lock _gridLock = new();
    private volatile Grid<Chunk>? _chunks;
    private SurvivalController? _survivalController;

    public delegate void SetBlockDelegate(
        Vector3i cursorPosition, byte blockId, byte prevBlockId, byte blockData, byte prevBlockData);

    /// <summary>The live map, or null outside the game scene.</summary>
    public static Map? Instance => One<Map>.Instance;

    public int Seed { get; private set; }

    /// <summary>The chunk positions that belong to the world.</summary>
    public Bounds2i Limits { get; private set; }

    /// <summary>The rules of survival. Creative games have none.</summary>
    public SurvivalController SurvivalController
    {
        get
        {
            if (!Globals.IsSurvival)
                throw new InvalidOperationException("SurvivalController shouldn't be used in Creative mode!");
            return _survivalController ??= SceneObject.GetOrAdd<SurvivalController>();
        }
    }

    public BlockSet BlockSet => BlockSet.Instance;

    public ViewBudget ViewBudget { get; } = new();

    /// <summary>The window: rows by z, columns by x. Nothing is loaded where it holds null.</summary>
    public Chunk?[,] Chunks => _chunks?.GridArray ?? new Chunk?[0, 0];

    /// <summary>The corners of the window.</summary>
    public Vector2i MinChunk => _chunks!.Bounds.Min;

    public Vector2i MaxChunk => _chunks!.Bounds.Max;

    /// <summary>Opens the window over a range of chunk positions, all of them empty.</summary>
    public void Init(Bounds2i size, Bounds2i limits, int seed)
    {
        Limits = limits;
        Seed = seed;
        lock (_gridLock)
            _chunks = new Grid<Chunk>(size.Min, size.Max);
    }

    /// <summary>The chunk at a position, or the stub where none is loaded.</summary>
    public Chunk GetChunk(Vector2i position) => Find(position.X, position.Z) ?? StubChunk.Instance;

    /// <summary>
    /// The same, but an empty place of the world's window gets a chunk of air. It stands in the way of the land that belongs
    /// there, so neither edits nor light use this.
    /// </summary>
    public Chunk GetChunkInstance(Vector2i position)
    {
        if (IsCorrectChunkPosition(position) && !IsChunkPresent(position))
            SetChunk(new Chunk(position));
        return GetChunk(position);
    }

    /// <summary>Whether the position lies both in the window and in the world.</summary>
    public bool IsCorrectChunkPosition(Vector2i position) =>
        _chunks is { } chunks && chunks.IsCorrectIndex(position) && Limits.Contains(position);

    public bool IsCorrectChunkletPosition(Vector3i position) =>
        (uint)position.Y < MaxChunkletY && IsCorrectChunkPosition((Vector2i)position);

    public bool IsChunkPresent(Vector2i position) => Find(position.X, position.Z) != null;

    /// <summary>The chunklet at a position, or a stub above, below and beside the loaded world.</summary>
    public Chunklet GetChunkletData(Vector3i position) => (uint)position.Y < MaxChunkletY
        ? GetChunk((Vector2i)position).Chunklets[position.Y]
        : StubChunk.Instance.Chunklets[0];

    /// <summary>
    /// Puts a new chunk into the window, with no more light than its cells have by themselves: that of its neighbours has changed
    /// since it was saved. One that comes too late, because its place has left the window or is taken, is disposed of.
    /// </summary>
    /// <returns>Whether the map holds the chunk now.</returns>
    public bool SetChunk(Chunk chunk)
    {
        LightComputer.PutOut(chunk);
        bool isStored;
        lock (_gridLock)
        {
            isStored = IsCorrectChunkPosition(chunk.Position) && Find(chunk.Position.X, chunk.Position.Z) is not { IsDisposed: false };
            if (isStored)
                _chunks!.Set(chunk, chunk.Position);
        }
        if (isStored)
            chunk.InitializeParticlesBlocks();
        else
            chunk.Dispose();
        return isStored;
    }

    /// <summary>Empties the window. The chunks stay with whoever disposes of them.</summary>
    public void Clear()
    {
        lock (_gridLock)
            if (_chunks is { } chunks)
                _chunks = new Grid<Chunk>(chunks.Bounds.Min, chunks.Bounds.Max);
    }

    /// <summary>Slides the window. The chunks that leave it are the caller's to save and to dispose of.</summary>
    public ResizeResult Resize(Vector2i min, Vector2i max)
    {
        lock (_gridLock)
        {
            Grid<Chunk> chunks = _chunks!;
            var bounds = new Bounds2i(min, max);
            if (bounds.Size != chunks.Bounds.Size)
                throw new NotSupportedException("Change map size unsupported for now");
            if (bounds == chunks.Bounds)
                return new ResizeResult([], []);

            List<Vector2i> left = [];
            chunks.Bounds.Substract(bounds, left);
            List<Vector2i> entered = [];
            bounds.Substract(chunks.Bounds, entered);
            var result = new ResizeResult(entered, left.ConvertAll(GetChunk));
            _chunks = chunks.Resize(bounds);
            return result;
        }
    }

    /// <summary>Asks for a rebuild of a chunklet before all others.</summary>
    public Chunklet Build(Vector3i chunkletPosition)
    {
        Chunklet chunklet = GetChunkletData(chunkletPosition);
        chunklet.TryMark(DirtyStatus.PriorityDirty);
        return chunklet;
    }

    public BlockData GetBlockData(Vector3i position) => GetBlockData(position.X, position.Y, position.Z);

    public BlockData GetBlockData(int x, int y, int z) =>
        Find(x >> Chunk.SizeXBits, z >> Chunk.SizeZBits) is { } chunk
            ? chunk.GetBlock(x & Chunk.SizeX - 1, y, z & Chunk.SizeZ - 1)
            : BlockData.Stub;

    /// <summary>The kind of block in a cell, or null for air.</summary>
    public Block? GetBlock(Vector3i position) => GetBlockData(position).Block;

    public Block? GetBlock(int x, int y, int z) => GetBlockData(x, y, z).Block;

    public bool CanBlockSeeTheSky(Vector3i position) => CanBlockSeeTheSky(position.X, position.Y, position.Z);

    public bool CanBlockSeeTheSky(int x, int y, int z) =>
        GetChunk(Chunk.ToChunkPosition(x, z)).CanBlockSeeTheSky(Chunk.ToLocalPosition(x, y, z));

    public Chunk SetBlock(BlockData cell, int x, int y, int z) => SetBlock(cell, new Vector3i(x, y, z));

    /// <summary>Stores a cell without light, events or rebuilds.</summary>
    /// <returns>The chunk, which is the stub when nothing was stored.</returns>
    public Chunk SetBlock(BlockData cell, Vector3i position)
    {
        Chunk chunk = GetChunk(Chunk.ToChunkPosition(position));
        chunk.SetBlock(cell, Chunk.ToLocalPosition(position));
        return chunk;
    }

    /// <summary>Stores a cell and changes nothing else, not even whether the chunk has to be saved.</summary>
    public void SetBlockLite(BlockData cell, Vector3i position) =>
        GetChunk(Chunk.ToChunkPosition(position)).SetBlockLite(cell, Chunk.ToLocalPosition(position));

    public IEnumerator<Chunk?> GetEnumerator()
    {
        foreach (Chunk? chunk in Chunks)
            yield return chunk;
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    protected override void OnCreated()
    {
        One.Claim(this, "There is a map already.");
        Chunklet.Map = this;
    }

    protected override void OnFrame()
    {
        if (_chunks is not { } chunks)
            return;
        foreach (Chunk? chunk in chunks.GridArray)
            chunk?.BuildMarkedChunklets();
    }

    // Else the whole world would stay in memory for as long as the player is in the menu.
    protected override void OnDestroyed()
    {
        _chunks = null;
        Chunklet.Map = null;
    }

    private Chunk? Find(int x, int z) =>
        _chunks is { } chunks && chunks.IsCorrectIndex(x, z) ? chunks.Get(x, z) : null;
}
