using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;

namespace Tessaly.World;

// What bodies, creatures and the player's hand ask of the world. All of it belongs to the main thread.
public sealed partial class Map
{
    // A look may graze the corner of a block that is thinner than this.
    private const float SightStep = 0.2f;

    /// <summary>By how many cells an obstacle may be higher than its own.</summary>
    public const int MostOverhang = 3;

    private readonly List<AABB> _collidingBoundingBoxes = [];

    /// <summary>Whether somebody else of the room stands in a box. Null where the player is alone.</summary>
    public Func<AABB, bool>? IsOtherPlayerIn { get; set; }

    /// <summary>The obstacles that touch a box. The list is good until the next such query.</summary>
    public List<AABB> GetAllCollidingBoundingBoxes(AABB box) => CollectBoxes(box, null);

    /// <summary>The obstacles that touch a box, as they stand in the way of an entity.</summary>
    public List<AABB> GetCollidingBoundingBoxes(Entity? entity, AABB box) => CollectBoxes(box, entity);

    /// <summary>Whether no obstacle stands between two points that are near each other.</summary>
    public bool IsWayFree(Vector3 from, Vector3 to)
    {
        Vector3 way = to - from;
        float length = way.Length();
        var ray = new Ray(from, way.NormalizedOrZero());
        AABB area = AABB.AABBPool.GetAABB(from.X, from.Y, from.Z, from.X, from.Y, from.Z).AddCoord(way.X, way.Y, way.Z);
        foreach (AABB obstacle in GetAllCollidingBoundingBoxes(area))
            if (RayBoxCollision.RayBoxIntersection(ray, obstacle.Center, obstacle.Size) < length)
                return false;
        return true;
    }

    /// <summary>Whether one can look from a point to another: through glass, fences and whatever else doesn't fill its cell.</summary>
    public bool IsViewFree(Vector3 from, Vector3 to)
    {
        int steps = (int)(Vector3.Distance(from, to) / SightStep) + 1;
        for (int i = 1; i <= steps; i++)
        {
            BlockData cell = GetBlockData(Vector3i.Scene2MapPosition(Vector3.Lerp(from, to, (float)i / steps)));
            if (cell is { IsTransparent: false, IsPartlyTransparent: false })
                return false;
        }
        return true;
    }

    /// <summary>Whether a whole block stands there.</summary>
    public bool CheckAverageLength(int x, int y, int z)
    {
        BlockData cell = GetBlockData(x, y, z);
        return cell is { IsObstacle: true, Block: { } block }
            && block.GetCollisionBoundingBox(cell, new Vector3i(x, y, z), this).GetAverageEdgeLength() >= 1f;
    }

    public bool IsAnyLiquid(AABB box)
    {
        CellRange range = CellRange.Around(box);
        range.MinX -= box.MinX < 0f ? 1 : 0;
        range.MinY -= box.MinY < 0f ? 1 : 0;
        range.MinZ -= box.MinZ < 0f ? 1 : 0;
        for (int x = range.MinX; x <= range.MaxX; x++)
            for (int y = range.MinY; y <= range.MaxY; y++)
                for (int z = range.MinZ; z <= range.MaxZ; z++)
                    if (GetBlock(x, y, z) is { Material.Liquid: true })
                        return true;
        return false;
    }

    public bool IsMaterialInAABB(AABB box, BlockMaterial material)
    {
        CellRange range = CellRange.Around(box);
        for (int x = range.MinX; x <= range.MaxX; x++)
            for (int y = range.MinY; y <= range.MaxY; y++)
                for (int z = range.MinZ; z <= range.MaxZ; z++)
                    if (GetBlock(x, y, z)?.Material == material)
                        return true;
        return false;
    }

    /// <summary>Lets every cell of a material in the box act on the entity, and returns whether there was one.</summary>
    public bool HandleMaterialAcceleration(AABB box, BlockMaterial material, Entity entity)
    {
        bool isFound = false;
        CellRange range = CellRange.Around(box);
        for (int x = range.MinX; x <= range.MaxX; x++)
            for (int y = range.MinY; y <= range.MaxY; y++)
                for (int z = range.MinZ; z <= range.MaxZ; z++)
                {
                    if (GetBlock(x, y, z) is not { } block || block.Material != material)
                        continue;
                    block.VelocityToAddToEntity(this, x, y, z, entity, Vector3.Zero);
                    isFound = true;
                }
        return isFound;
    }

    /// <summary>All of a kind in the loaded land.</summary>
    public IEnumerable<T> GetEntities<T>() where T : Entity => this.SelectMany(static chunk => chunk?.Entities ?? []).OfType<T>();

    /// <summary>The enabled entities of a kind that touch a box.</summary>
    public List<Entity> GetEntitiesWithinAABB(Type type, AABB box)
    {
        List<Entity> entities = [];
        GetEntitiesWithinAABB(type, box, entities);
        return entities;
    }

    /// <summary>The same for those who ask often and keep their list.</summary>
    public void GetEntitiesWithinAABB(Type type, AABB box, List<Entity> entities)
    {
        entities.Clear();
        (Vector2i min, Vector2i max) = ChunksAround(box);
        for (int x = min.X; x <= max.X; x++)
            for (int z = min.Z; z <= max.Z; z++)
                Find(x, z)?.GetEntitiesOfTypeWithinAABB(type, box, entities);
    }

    /// <summary>The enabled entities that touch a box, without the one that asks.</summary>
    public List<Entity> GetEntitiesWithinAABBExcludingEntity(Entity entity, AABB box)
    {
        List<Entity> entities = [];
        GetEntitiesWithinAABBExcludingEntity(entity, box, entities);
        return entities;
    }

    /// <summary>The same for those who ask in each tick and keep their list.</summary>
    public void GetEntitiesWithinAABBExcludingEntity(Entity entity, AABB box, List<Entity> entities)
    {
        entities.Clear();
        (Vector2i min, Vector2i max) = ChunksAround(box);
        for (int x = min.X; x <= max.X; x++)
            for (int z = min.Z; z <= max.Z; z++)
                Find(x, z)?.GetEntitiesWithinAABBForEntity(entity, box, entities);
    }

    /// <summary>The nearest other entity of a kind that touches a box; of two equally near ones the later.</summary>
    public Entity? FindNearestEntityWithinAABB(Type type, AABB box, Entity entity)
    {
        Entity? nearest = null;
        float best = float.MaxValue;
        foreach (Entity other in GetEntitiesWithinAABB(type, box))
        {
            if (other == entity || entity.GetDistanceSqrToEntity(other) is var distance && distance > best)
                continue;
            best = distance;
            nearest = other;
        }
        return nearest;
    }

    public PathEntity GetEntityPathToXYZ(Entity entity, int x, int y, int z, PathOptions options) =>
        new PathFinder(options).CreateEntityPathTo(entity, x, y, z);

    public PathEntity GetPathEntityToEntity(Entity fromEntity, Entity toEntity, PathOptions options) =>
        new PathFinder(options).CreateEntityPathTo(fromEntity, toEntity);

    /// <summary>Whether all chunks that a small box reaches into are loaded. Touching one doesn't count.</summary>
    public bool IsLoaded(AABB box)
    {
        CellRange range = CellRange.Around(box.Contract(0.01f, 0f, 0.01f));
        for (int x = range.MinX >> Chunk.SizeXBits; x <= range.MaxX >> Chunk.SizeXBits; x++)
            for (int z = range.MinZ >> Chunk.SizeZBits; z <= range.MaxZ >> Chunk.SizeZBits; z++)
                if (Find(x, z) == null)
                    return false;
        return true;
    }

    /// <summary>The cell in front of the face that a ray hits, and the cell that it hits.</summary>
    public void GetPositions(Ray ray, out Vector3i? point, out Vector3i? pointOut) =>
        RayBoxCollision.Raycast(this, ray, blockPos: out pointOut, outBlockPos: out point, out _);

    public void UseItem(Ray ray, ItemStack stack) => stack.OnItemUse(this, ray);

    /// <summary>A tap on a block. Returns whether the block dealt with it.</summary>
    public bool PerformActionOnBlock(Ray ray)
    {
        if (RayBoxCollision.Raycast(this, inside: true, ray) is not { } position)
            return false;
        BlockData cell = GetBlockData(position);
        if (cell.Block is not { } block)
            return false;
        // Who closed a door on themselves gets it open again.
        if (block is not (DoorBlock or TrapDoorBlock) && Player.Instance is { } player
            && player.BoundingBox.IntersectWith(block.GetCollisionBoundingBox(cell, position, this)))
            return false;
        return block.OnBlockActivated(this, position, cell.Data);
    }

    /// <summary>Writes once a second into the name of the map's object how many chunklets are to be seen. For debugging.</summary>
    public IEnumerator<Wait?> MapStats()
    {
        while (true)
        {
            SceneObject.Name = $"Map (visibles: {this.Sum(chunk => chunk?.Chunklets.Count(chunklet => chunklet.IsVisible) ?? 0)})";
            yield return Wait.Seconds(1);
        }
    }

    private List<AABB> CollectBoxes(AABB box, Entity? entity)
    {
        _collidingBoundingBoxes.Clear();
        int minX = MathUtils.FastFloor(-box.MaxX), maxX = MathUtils.FastFloor(-box.MinX + 1f);
        int minY = MathUtils.FastFloor(box.MinY) - MostOverhang, maxY = MathUtils.FastFloor(box.MaxY + 1f);
        int minZ = MathUtils.FastFloor(box.MinZ), maxZ = MathUtils.FastFloor(box.MaxZ + 1f);
        for (int x = minX; x <= maxX; x++)
            for (int z = minZ; z <= maxZ; z++)
                for (int y = minY; y <= maxY; y++)
                    GetBlock(x, y, z)?.AddCollisionBoxesToList(this, x, y, z, box, _collidingBoundingBoxes, entity);
        return _collidingBoundingBoxes;
    }

    /// <summary>The chunks that may list an entity touching the box.</summary>
    private static (Vector2i Min, Vector2i Max) ChunksAround(AABB box) => (
        Chunk.ToChunkPosition(
            MathUtils.FastFloor(-box.MaxX - MaxEntityRadius), MathUtils.FastFloor(box.MinZ - MaxEntityRadius)),
        Chunk.ToChunkPosition(
            MathUtils.FastFloor(-box.MinX + MaxEntityRadius), MathUtils.FastFloor(box.MaxZ + MaxEntityRadius)));

    private struct CellRange
    {
        public int MinX, MinY, MinZ, MaxX, MaxY, MaxZ;

        public static CellRange Around(AABB box) => new()
        {
            MinX = Vector3i.RoundToInt(-box.MaxX), MaxX = Vector3i.RoundToInt(-box.MinX),
            MinY = Vector3i.RoundToInt(box.MinY), MaxY = Vector3i.RoundToInt(box.MaxY),
            MinZ = Vector3i.RoundToInt(box.MinZ), MaxZ = Vector3i.RoundToInt(box.MaxZ),
        };
    }
}
