using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Blocks;

/// <summary>How a held item becomes a block of the world.</summary>
internal static class BlockPlacement
{
    /// <summary>Nothing is built into the topmost layer.</summary>
    public const int TopLayer = Map.MaxBlockY - 1;

    /// <summary>Builds onto the face that the ray hits, or into the grass or snow that it hits.</summary>
    public static void Place(Map map, ItemStack stack, Ray ray, Block block)
    {
        Site? site = FindHole(map, ray, block.Material) ?? LiftFluid(map, FindSite(map, ray), block.Material);
        if (stack.StackSize == 0 || site is not var (target, support, side))
            return;
        if (target.Y >= TopLayer || !block.CanBePlaced(map, side, support))
            return;

        CardinalDirections direction = block.IsPlacedRelativePlayer ? Player.Instance!.GetPlayerDirection() : side;
        BlockMetaData data = block.GetMetaData(direction, map, support);
        var cell = new BlockData(block, data.DataLo, 1, 1);
        Vector3 toSecond = Vector3i.Map2ScenePosition(data.Direction);
        AABB box = block.GetCollisionBoundingBox(cell, target, map).AddCoord(toSecond.X, toSecond.Y, toSecond.Z);
        bool isNew = map.GetBlock(target) != block;
        if ((cell.IsObstacle && IsOccupied(map, box)) || !Write(map, target, cell))
            return;
        if (data.Direction != Vector3i.Zero)
            Write(map, target + data.Direction, cell.WithData(data.DataHi));
        // Snow on snow and grass on grass change nothing, and are not lost.
        if (isNew)
            TakeOne(stack);
        block.OnBlockAdded(map, target);
        map.NotifyBlockChange(target);
    }

    /// <summary>The face that the ray hits, or the grass or snow that makes room.</summary>
    public static Site? FindSite(Map map, Ray ray) => FindSite(map, RayBoxCollision.Cast(map, ray, Globals.InteractionDistance));

    public static Site? FindSite(Map map, BlockHit? aimed)
    {
        if (aimed is not { } hit || map.GetBlock(hit.Cell) is not { } hitBlock)
            return null;
        return hitBlock.Material.Replaceable
            ? new Site(hit.Cell, hit.Cell + Vector3i.Down, CardinalDirections.Top)
            : new Site(hit.Cell + hit.Side, hit.Cell, hit.Side);
    }

    /// <summary>The player stands where the held block would go.</summary>
    public static bool IsPlayerInTheWay(Map map, Item item, Site site) =>
        BlockSet.Instance[item.GetBlockId()] is { } block && new BlockData(block, 0, 1, 1) is { IsObstacle: true } cell
        && Player.Instance!.BoundingBox.IntersectWith(block.GetCollisionBoundingBox(cell, site.Target, map));

    /// <summary>Writes a cell and tells the other players; false where nothing can be written.</summary>
    public static bool Write(Map map, Vector3i position, BlockData cell)
    {
        BlockData previous = map.GetBlockData(position);
        if (!map.SetBlockAndRecompute(cell, position, true))
            return false;
        map.OnSetBlock(position, cell.Id, previous.Block?.Id ?? 0, cell.Data, previous.Data);
        return true;
    }

    /// <summary>A player or a creature is in the way.</summary>
    public static bool IsOccupied(Map map, AABB box) =>
        Player.Instance is { } player && player.BoundingBox.IntersectWith(box)
        || map.IsOtherPlayerIn?.Invoke(box) == true
        || map.GetEntitiesWithinAABB(typeof(LivingEntity), box).Count > 0;

    public static void TakeOne(ItemStack stack)
    {
        stack.DecreaseItemCount(1);
        Player.Instance?.Inventory.CheckInventoryItems();
    }

    /// <summary>The hole that blocks leave in a lake: the first free cell along the look with the fluid on three sides, or its floor.</summary>
    private static Site? FindHole(Map map, Ray ray, BlockMaterial material)
    {
        if (!material.Liquid)
            return null;
        float reach = Globals.InteractionDistance;
        if (RayBoxCollision.Cast(map, ray, reach) is { } hit)
            reach = Vector3.Distance(ray.Origin, hit.Point);
        for (float way = 0f; way < reach; way += 0.1f)
        {
            Vector3i cell = Vector3i.Scene2MapPosition(ray.GetPoint(way));
            if (!map.GetBlockData(cell).IsAir || Vector3i.Directions.Count(side => map.GetBlock(cell + side)?.Material == material) < 3)
                continue;
            while (map.GetBlockData(cell + Vector3i.Down).IsAir)
                cell += Vector3i.Down;
            return new Site(cell, cell + Vector3i.Down, CardinalDirections.Top);
        }
        return null;
    }

    /// <summary>
    /// A fluid that is poured onto itself rises by one cell, beside a wall or more of it: a pool fills up to its rim, and an open lake
    /// stays as it is.
    /// </summary>
    private static Site? LiftFluid(Map map, Site? site, BlockMaterial material)
    {
        if (!material.Liquid || site is not var (cell, _, _) || map.GetBlock(cell)?.Material != material)
            return site;
        while (map.GetBlock(cell)?.Material == material)
            cell += Vector3i.Up;
        foreach (Vector3i side in Vector3i.Directions[..4])
            if (map.GetBlockData(cell + side) is var beside && (beside.IsObstacle || beside.Block?.Material == material))
                return new Site(cell, cell + Vector3i.Down, CardinalDirections.Top);
        return null;
    }

    /// <summary>Where something can be built: the cell, the one that carries it, and on which side of that.</summary>
    public readonly record struct Site(Vector3i Target, Vector3i Support, CardinalDirections Side);
}
