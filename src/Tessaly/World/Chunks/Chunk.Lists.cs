using System.Collections.Immutable;
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;

namespace Tessaly.World;

// What lives in the chunk. Each list is handed out as a snapshot, so that any thread may walk the one it holds.
public partial class Chunk
{
    private const int ParticleDistanceSquared = 256;

    // Creatures come and go all the time, so their list changes in place, under a lock, and is copied only on demand.
    private readonly Lock _entitiesLock = new();
    private readonly List<Entity> _entities = [];
    private ImmutableArray<Entity>? _entitiesSnapshot;
    private ImmutableArray<TileEntity> _tileEntities = [];
    private readonly InteractableItems _interactableItems = new();
    private readonly InteractableItems _needParticlesBlockList = new();
    private List<InteractableItem> _loadedParticlesBlockList = [];

    /// <summary>A randomly ticked block was found in a new chunk.</summary>
    public static event Action<Block, Vector3i, Chunk>? NotifyAddInteractableItem;

    public static event Action<InteractableItem, Chunk>? NotifyRemoveInteractableItem;

    public static event Action<InteractableItem, Chunk>? NotifyAddNeedParticlesBlock;

    public static event Action<InteractableItem, Chunk>? NotifyRemoveNeedParticlesBlock;

    /// <summary>A saved tile entity was loaded for the chunk.</summary>
    public static event Action<TileEntity, Chunk, Vector3i>? NotifyAddTileEntity;

    public static event Action<TileEntity, Chunk>? NotifyRemoveTileEntity;

    /// <summary>Creatures, dropped items and the player in this column of the world.</summary>
    public ImmutableArray<Entity> Entities
    {
        get
        {
            lock (_entitiesLock)
                return _entitiesSnapshot ??= [.. _entities];
        }
    }

    public ImmutableArray<TileEntity> TileEntities => _tileEntities;

    /// <summary>The blocks that receive random ticks.</summary>
    public ImmutableArray<InteractableItem> InteractableItems => _interactableItems.Snapshot;

    /// <summary>The blocks that emit particles, with x negated.</summary>
    public ImmutableArray<InteractableItem> NeedParticlesBlockList => _needParticlesBlockList.Snapshot;

    public void OnAddInteractableItem(Block block, Vector3i position) =>
        NotifyAddInteractableItem?.Invoke(block, position, this);

    public void OnRemoveInteractableItem(InteractableItem item) => NotifyRemoveInteractableItem?.Invoke(item, this);

    public void OnAddNeedParticlesBlock(InteractableItem item) => NotifyAddNeedParticlesBlock?.Invoke(item, this);

    public void OnRemoveNeedParticlesBlock(InteractableItem item) => NotifyRemoveNeedParticlesBlock?.Invoke(item, this);

    public void OnAddTileEntity(TileEntity tileEntity, Vector3i position) =>
        NotifyAddTileEntity?.Invoke(tileEntity, this, position);

    public void OnRemoveTileEntity(TileEntity tileEntity) => NotifyRemoveTileEntity?.Invoke(tileEntity, this);

    public void AddEntity(Entity entity)
    {
        ArgumentNullException.ThrowIfNull(entity);
        if (IsStub)
            return;
        lock (_entitiesLock)
        {
            _entities.Add(entity);
            _entitiesSnapshot = null;
        }
    }

    public void RemoveEntity(Entity entity)
    {
        ArgumentNullException.ThrowIfNull(entity);
        if (IsStub)
            return;
        lock (_entitiesLock)
        {
            _entities.Remove(entity);
            _entitiesSnapshot = null;
            // Without this a creature that was saved here would come back with the chunk.
            if (entity.CanBeSaved || !HasMob())
                WasChanged = true;
        }
    }

    /// <summary>Adds to the list the enabled entities that touch the box, other than the one that asks.</summary>
    public void GetEntitiesWithinAABBForEntity(Entity entity, AABB box, List<Entity> result)
    {
        lock (_entitiesLock)
            foreach (Entity other in _entities)
                if (other != entity && other.BoundingBox.IntersectWith(box) && other.Enabled)
                    result.Add(other);
    }

    /// <summary>Adds to the list the enabled entities of a kind that touch the box.</summary>
    public void GetEntitiesOfTypeWithinAABB(Type type, AABB box, List<Entity> result)
    {
        lock (_entitiesLock)
            foreach (Entity other in _entities)
                if (other.BoundingBox.IntersectWith(box) && other.Enabled && type.IsInstanceOfType(other))
                    result.Add(other);
    }

    /// <summary>Attaches a tile entity to the block at a world position.</summary>
    public void AddTileEntity(TileEntity tileEntity, Vector3i position)
    {
        ArgumentNullException.ThrowIfNull(tileEntity);
        if (IsStub)
            return;
        tileEntity.Chunk = this;
        SetChunkBlockTileEntity(position.X & SizeX - 1, position.Y, position.Z & SizeZ - 1, tileEntity);
    }

    /// <summary>Lists a tile entity in place of an older one, if the block there has one at all.</summary>
    public void SetChunkBlockTileEntity(int x, int y, int z, TileEntity tileEntity)
    {
        (tileEntity.X, tileEntity.Y, tileEntity.Z) = (x, y, z);
        if (!GetBlock(x, y, z).HasTileEntity)
            return;
        if (FindTileEntity(x, y, z) is { } older)
            RemoveTileEntity(older);
        ImmutableInterlocked.Update(ref _tileEntities, static (list, added) => list.Add(added), tileEntity);
    }

    /// <summary>The tile entity at a world position, if there is one.</summary>
    public TileEntity? GetChunkBlockTileEntity(Vector3i position) =>
        FindTileEntity(position.X & SizeX - 1, position.Y, position.Z & SizeZ - 1);

    public T? GetChunkBlockTileEntity<T>(Vector3i position) where T : TileEntity =>
        GetChunkBlockTileEntity(position) as T;

    public void RemoveTileEntity(TileEntity tileEntity)
    {
        ArgumentNullException.ThrowIfNull(tileEntity);
        if (!IsStub)
            ImmutableInterlocked.Update(ref _tileEntities, static (list, removed) => list.Remove(removed), tileEntity);
    }

    /// <summary>Adds a randomly ticked block in place of an older entry at its position.</summary>
    public void AddInteractableItem(InteractableItem item)
    {
        if (!IsStub)
            _interactableItems.Add(item);
    }

    public void RemoveInteractableItem(InteractableItem item) => _interactableItems.Remove(item);

    /// <summary>Adds a block that emits particles in place of an older entry at its position.</summary>
    public void AddNeedParticlesBlock(InteractableItem item)
    {
        if (!IsStub)
            _needParticlesBlockList.Add(item);
    }

    public void RemoveNeedParticlesBlock(InteractableItem item) => _needParticlesBlockList.Remove(item);

    /// <summary>Ticks every randomly ticked block, also those that are added meanwhile.</summary>
    public void UpdateTick()
    {
        for (int i = 0; i < InteractableItems.Length; i++)
            InteractableItems[i].OnTick();
    }

    /// <summary>Lets the blocks near the player emit particles.</summary>
    /// <param name="playerPosition">In scene orientation, like the entries.</param>
    public void GenerateParticles(Vector3i playerPosition)
    {
        foreach (InteractableItem item in NeedParticlesBlockList)
            if (item.Position.DistanceSquared(playerPosition) < ParticleDistanceSquared)
                item.Block.GenerateParticle(Map.Instance!, item.Position);
    }

    /// <summary>Announces the blocks that emit particles, once the map holds the chunk.</summary>
    public void InitializeParticlesBlocks()
    {
        if (_loadedParticlesBlockList.Count > 0)
            ThreadProcessor.AddTask(AnnounceParticlesBlocks);
    }

    private void AnnounceParticlesBlocks()
    {
        List<InteractableItem> loaded = _loadedParticlesBlockList;
        _loadedParticlesBlockList = [];
        foreach (InteractableItem item in loaded)
            OnAddNeedParticlesBlock(item);
    }

    private bool HasMob()
    {
        foreach (Entity entity in _entities)
            if (entity is Mob)
                return true;
        return false;
    }

    private TileEntity? FindTileEntity(int x, int y, int z)
    {
        foreach (TileEntity tileEntity in _tileEntities)
            if (tileEntity.X == x && tileEntity.Y == y && tileEntity.Z == z)
                return tileEntity;
        return null;
    }

    private void DisposeLists()
    {
        ImmutableArray<Entity> entities = Entities;
        for (int i = entities.Length - 1; i >= 0; i--)
            entities[i].Dispose();
        ImmutableArray<TileEntity> tileEntities = _tileEntities;
        for (int i = tileEntities.Length - 1; i >= 0; i--)
            OnRemoveTileEntity(tileEntities[i]);
        ImmutableArray<InteractableItem> ticked = InteractableItems;
        for (int i = ticked.Length - 1; i >= 0; i--)
            OnRemoveInteractableItem(ticked[i]);
        ImmutableArray<InteractableItem> emitting = NeedParticlesBlockList;
        for (int i = emitting.Length - 1; i >= 0; i--)
            OnRemoveNeedParticlesBlock(emitting[i]);
    }
}
