using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Meshing;

namespace Tessaly.World;

/// <summary>
/// A section of 16 × 16 × 16 cells: the unit in which the world is meshed and shown. Marks ask for a rebuild and may come
/// from any thread; the next frame turns them into one build on a worker, whose mesh comes back to the main thread.
/// </summary>
public abstract class Chunklet
{
    public const int SizeXBits = 4;
    public const int SizeYBits = 4;
    public const int SizeZBits = 4;
    public const int SizeX = 1 << SizeXBits;
    public const int SizeY = 1 << SizeYBits;
    public const int SizeZ = 1 << SizeZBits;
    public const int BlocksCount = SizeX * SizeY * SizeZ;

    public static readonly Vector3i MaxPositionVector = new(SizeX - 1, SizeY - 1, SizeZ - 1);

    private int _solidBlocksCount;
    private int _emptyBlocksCount = BlocksCount;
    private int _dirty;
    private volatile bool _isDisposed;

    // Of the mesh that was built last.
    private int _vertexCount;

    // Counts the builds that were begun. A mesh that comes back after a newer build began, or after the chunklet was
    // switched off, is out of date.
    private int _buildNumber;
    private volatile bool _isBuilding;

    protected Chunklet(Vector3i position, Chunk chunk)
    {
        Position = position;
        Chunk = chunk;
    }

    /// <summary>The scene's map, kept here since <see cref="World.Map.Instance"/> takes longer, and meshes ask for each block.</summary>
    public static Map? Map { get; set; }

    /// <summary>The chunk's x and z with the number of the section, 0 to 7, between them.</summary>
    public Vector3i Position { get; }

    public Chunk Chunk { get; }

    /// <summary>The shown object. It exists from the first mesh on.</summary>
    public ChunkletGO? ChunkletGo { get; private set; }

    /// <summary>The opaque cells.</summary>
    public int SolidBlocksCount => Volatile.Read(ref _solidBlocksCount);

    /// <summary>The cells of air.</summary>
    public int EmptyBlocksCount => Volatile.Read(ref _emptyBlocksCount);

    /// <summary>The last mesh came back empty, though there are blocks here.</summary>
    public bool IsHidden { get; private set; }

    /// <summary>The player is too far away for this chunklet to be shown.</summary>
    public bool IsDisabled { get; private set; }

    /// <summary>Only chunklets near the player take marks and are built.</summary>
    public bool NearPlayer { get; set; }

    /// <summary>The last full build left out what was beyond <see cref="ViewBudget.MostInChunklet"/>.</summary>
    internal bool IsShownInPart { get; set; }

    /// <summary>A build is under way and its mesh hasn't come back.</summary>
    public bool IsBuilding => _isBuilding;

    public bool IsDisposed => _isDisposed;

    public DirtyStatus Dirty => (DirtyStatus)Volatile.Read(ref _dirty);

    public bool IsEmpty => EmptyBlocksCount == BlocksCount;

    public virtual bool IsSolid => SolidBlocksCount == BlocksCount;

    /// <summary>Nobody can look in. Whoever has closed the way behind them sees it from inside.</summary>
    public virtual bool IsSurroundedBySolids
    {
        get
        {
            if (Player.Instance is { } player && ToChunkletPosition(player.Position3i) == Position)
                return false;
            foreach (Vector3i direction in Vector3i.Directions)
                if (!Map!.GetChunkletData(Position + direction).IsSolid)
                    return false;
            return true;
        }
    }

    public bool IsVisible => !IsEmpty && !IsSurroundedBySolids && !IsHidden;

    public bool IsMeshEmpty => ChunkletGo is not { IsEmpty: false };

    public Bounds3i Bounds => ToChunkletBounds(Position);

    public static Vector3i ToChunkletPosition(Vector3i world) => ToChunkletPosition(world.X, world.Y, world.Z);

    public static Vector3i ToChunkletPosition(int x, int y, int z) => new(x >> SizeXBits, y >> SizeYBits, z >> SizeZBits);

    public static Vector3i ToLocalPosition(Vector3i world) => ToLocalPosition(world.X, world.Y, world.Z);

    public static Vector3i ToLocalPosition(int x, int y, int z) => new(x & SizeX - 1, y & SizeY - 1, z & SizeZ - 1);

    public static Vector3i ToWorldPosition(Vector3i chunklet, Vector3i local) => local + chunklet * SizeX;

    public static bool IsCorrectLocalPosition(Vector3i local) => IsCorrectLocalPosition(local.X, local.Y, local.Z);

    public static bool IsCorrectLocalPosition(int x, int y, int z) =>
        (uint)x < SizeX && (uint)y < SizeY && (uint)z < SizeZ;

    public static Bounds3i ToChunkletBounds(Vector3i chunklet) =>
        new(chunklet * SizeX, chunklet * SizeX + MaxPositionVector);

    public BlockData GetBlock(Vector3i local) => GetBlock(local.X, local.Y, local.Z);

    public virtual BlockData GetBlock(int x, int y, int z) => Chunk.GetBlock(x, y + Position.Y * SizeY, z);

    /// <summary>Asks for a full rebuild before all others.</summary>
    public void SetPriorityDirty() => Mark(DirtyStatus.PriorityDirty);

    /// <summary>Asks for a full rebuild.</summary>
    public void SetDirty() => Mark(DirtyStatus.Dirty);

    /// <summary>Asks for new colours, where a mesh is shown.</summary>
    public void SetLightDirty() => Mark(DirtyStatus.LightDirty);

    /// <summary>Builds the whole mesh on this thread.</summary>
    public void BuildSync()
    {
        ThrowIfDisposed();
        Build(BeginBuild(), onlyLight: false);
    }

    public void Enable()
    {
        NearPlayer = true;
        // First, or an entity that has a frame in between would switch itself off again.
        IsDisabled = false;
        // Whoever asks next for the mesh either finds it hidden already, or HideMesh finds the chunklet enabled.
        Interlocked.MemoryBarrier();
        SwitchEntities();
    }

    public void Disable()
    {
        ThrowIfDisposed();
        Interlocked.Increment(ref _buildNumber);
        _isBuilding = false;
        IsHidden = false;
        IsDisabled = true;
        CountVertices(0);
        if (ChunkletGo != null)
            ThreadProcessor.OnMainThread(HideMesh);
        SwitchEntities();
    }

    /// <summary>Switches the entities that stand in this section.</summary>
    public void EnableEntities(bool enable)
    {
        foreach (Entity entity in Chunk.Entities)
        {
            if (ToChunkletPosition(entity.Position3i) != Position)
                continue;
            if (!enable)
                entity.Disable();
            // A dead player would die once more.
            else if (entity is not PlayerEntity { IsDead: true })
                entity.Enable();
        }
    }

    public void Dispose()
    {
        if (_isDisposed)
            return;
        _isDisposed = true;
        CountVertices(0);
        ChunkletGo?.Destroy();
        ChunkletGo = null;
    }

    /// <summary>Marks the chunklet, unless it is far from the player, has a mark that asks for more or is gone.</summary>
    internal void TryMark(DirtyStatus status)
    {
        if (_isDisposed || !NearPlayer || status == DirtyStatus.None)
            return;
        // The first mesh may be under way and have read the old light already.
        if (status == DirtyStatus.LightDirty && !IsBuilding && ChunkletGo is not { IsActive: true })
            return;
        int old = Volatile.Read(ref _dirty);
        // The more urgent mark has the lower number, but for none.
        while (old == (int)DirtyStatus.None || old > (int)status)
        {
            int found = Interlocked.CompareExchange(ref _dirty, (int)status, old);
            if (found == old)
            {
                Chunk.AnnounceMark(this);
                break;
            }
            old = found;
        }
    }

    /// <summary>Turns a mark into a build. The main thread calls this in each frame, while there is a mark.</summary>
    /// <returns>False while an older build has to come back first.</returns>
    internal bool OnEngineUpdate()
    {
        if (_isDisposed)
            return true;
        if (_isBuilding)
            return false;
        var mark = (DirtyStatus)Interlocked.Exchange(ref _dirty, (int)DirtyStatus.None);
        if (mark == DirtyStatus.None || (mark == DirtyStatus.LightDirty && ChunkletGo is not { IsActive: true }))
            return true;
        // Only now: an older build may have come back empty since the mark was set.
        if (mark != DirtyStatus.LightDirty)
            IsHidden = false;
        int number = BeginBuild();
        ThreadProcessor.Priority priority =
            mark == DirtyStatus.PriorityDirty ? ThreadProcessor.Priority.High : ThreadProcessor.Priority.Normal;
        ThreadProcessor.AddTask(() => Build(number, mark == DirtyStatus.LightDirty), priority);
        return true;
    }

    internal void CountVertices(int count)
    {
        Map?.ViewBudget.Replace(ref _vertexCount, count);
        // A build may end after its chunklet was switched off, and then nobody shows what it made.
        if (count > 0 && (_isDisposed || IsDisabled))
            CountVertices(0);
    }

    internal void SetCounts(int solid, int empty)
    {
        _solidBlocksCount = solid;
        _emptyBlocksCount = empty;
    }

    /// <summary>Keeps the counts right when one cell takes the place of another.</summary>
    internal void Count(BlockData old, BlockData cell)
    {
        if (old.IsTransparent != cell.IsTransparent)
            Interlocked.Add(ref _solidBlocksCount, old.IsTransparent ? 1 : -1);
        if (old.IsEmpty != cell.IsEmpty)
            Interlocked.Add(ref _emptyBlocksCount, old.IsEmpty ? -1 : 1);
    }

    /// <summary>
    /// Only the main thread knows where everybody stands: one that is crossing the border would be switched off here, and listed
    /// beyond it, where nobody switches it on again.
    /// </summary>
    private void SwitchEntities()
    {
        if (!Chunk.Entities.IsEmpty)
            ThreadProcessor.OnMainThread(() => EnableEntities(!IsDisabled));
    }

    private int BeginBuild()
    {
        _isBuilding = true;
        return Interlocked.Increment(ref _buildNumber);
    }

    private void Build(int number, bool onlyLight)
    {
        try
        {
            ChunkletBuilder.Build(this, mesh => OnChunkletBuilded(mesh, number, onlyLight), onlyLight);
        }
        catch
        {
            // Without this the chunklet would wait for ever for a mesh that never comes.
            if (number == Volatile.Read(ref _buildNumber))
                _isBuilding = false;
            throw;
        }
    }

    private void OnChunkletBuilded(MeshData mesh, int number, bool onlyLight) =>
        ThreadProcessor.OnMainThread(() => ShowMesh(mesh, number, onlyLight));

    private void ShowMesh(MeshData mesh, int number, bool onlyLight)
    {
        if (_isDisposed || number != Volatile.Read(ref _buildNumber))
        {
            MeshData.Dispose(mesh);
            return;
        }
        // Blocks have changed meanwhile, so these colours fit no mesh. The full build that is asked for brings its own.
        if (onlyLight && Dirty is DirtyStatus.PriorityDirty or DirtyStatus.Dirty)
        {
            _isBuilding = false;
            MeshData.Dispose(mesh);
            return;
        }
        ChunkletGo ??= ChunkletGO.Create(Position, Map!, this);
        ChunkletGo.SceneObject.SetActive(true);
        ChunkletGo.SetMesh(mesh);
        _isBuilding = false;
        if (mesh != MeshData.Empty)
            IsHidden = !IsEmpty && ChunkletGo.IsEmpty;
        else if (IsVisible)
            // The builder didn't look at the cells, for a reason that is gone by now.
            TryMark(DirtyStatus.Dirty);
        MeshData.Dispose(mesh);
        // A worker may have switched the chunklet off since this build was asked for.
        if (IsDisabled)
            HideMesh();
    }

    /// <summary>
    /// The player may have come back since a worker asked for this. The rebuild then found a mesh and made none, but that mesh has
    /// missed the marks in between, or is hidden just now.
    /// </summary>
    private void HideMesh()
    {
        if (IsDisabled)
            ChunkletGo?.Disable();
        Interlocked.MemoryBarrier();
        if (!IsDisabled)
            TryMark(DirtyStatus.Dirty);
    }

    private void Mark(DirtyStatus status)
    {
        ThrowIfDisposed();
        TryMark(status);
    }

    private void ThrowIfDisposed()
    {
        if (_isDisposed)
            throw new InvalidOperationException($"ChunkletGO {Position} was disposed");
    }
}
