using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Gameplay;

/// <summary>
/// A press of the right button. What continues the work goes at once, and anything else waits: a wall, floor or row grows as fast as
/// the cross moves along.
/// </summary>
internal sealed class BuildSweep(Game game)
{
    private const float Pause = 0.25f;

    /// <summary>A cross that moves over the work is on its way to the next cell, or begins the next row.</summary>
    private const float PauseOnWork = 0.5f;

    /// <summary>As long as the cross moves, it only passes what is neither on nor beside the work.</summary>
    private const float PauseInPassing = 1f;

    /// <summary>At the edge of a bridge the cross falls back a little, and doesn't mean the block behind.</summary>
    private const float WayToNext = 0.3f;

    /// <summary>From the last block to the next one, in cells.</summary>
    private const int LongestStep = 3;

    private readonly List<BlockPlacement.Site> _laid = [];
    private readonly HeldCross _cross = new();

    // Whoever flies passes several cells until the press is surely no click.
    private readonly Queue<Ray> _nextUses = [];

    // Where the cross went from the last block on along the edge of the work, and how to build there.
    private readonly Dictionary<BlockPlacement.Site, Ray> _edge = [];
    private double _pressedAt = double.NegativeInfinity;
    private double _since = double.NegativeInfinity;
    private Vector3 _usedFrom;

    private ItemStack? Held => game.Player.Inventory.CurrentItem;

    public void Begin(Ray ray)
    {
        BlockPlacement.Site? site = Look(ray, out _);
        // A block that the player's own body keeps out is laid as soon as there is room.
        if (!IsInOwnWay(site))
        {
            _pressedAt = Time.Now;
            Note(site);
        }
        Use(ray, TapKind.Use);
    }

    public void Hold(Ray ray)
    {
        BlockPlacement.Site? site = Look(ray, out BlockHit? hit);
        bool mayBeClick = LeftButton.MayBeClick(_pressedAt, _cross.IsAtStart);
        if (site is { } seen && IsOnEdge(seen))
            _edge.TryAdd(seen, FaceOn(hit!.Value));
        _since += LeftButton.Standstill;
        float pause = FindPause(site);
        if ((pause == 0f || (!mayBeClick && LeftButton.Now >= _since + pause)) && !IsInOwnWay(site))
        {
            _nextUses.Enqueue(mayBeClick ? FaceOn(hit!.Value) : ray);
            if (site is { } next && _edge.Remove(next))
                LayPassed(next);
            _edge.Clear();
            Note(site);
        }
        while (!mayBeClick && _nextUses.TryDequeue(out Ray next))
            Use(next, TapKind.UseAgain);
    }

    /// <summary>The cross went round the corner of the last block, and from there along the row. The front of a wall is no edge.</summary>
    private bool IsOnEdge(BlockPlacement.Site next) =>
        _laid.Count > 0 && (next.Support == _laid[^1].Target || _edge.Keys.Any(passed => IsNear(next, passed, 1)))
        && (next.Side == CardinalDirections.Top
            || !_laid.Exists(laid => laid.Target == next.Support + Vector3i.Up || laid.Target == next.Support + Vector3i.Down));

    /// <summary>Each row of a roof hangs on the one before. When it is surely meant, the cross has already passed its first blocks.</summary>
    private void LayPassed(BlockPlacement.Site next)
    {
        bool hangs = next.Side != CardinalDirections.Top && (IsOverAir(next.Target) || IsOverAir(next.Support));
        if (!hangs || next.Support == _laid[^1].Target)
            return;
        foreach ((BlockPlacement.Site passed, Ray use) in _edge)
            if (IsNear(passed, next, _edge.Count))
            {
                _laid.Add(passed);
                _nextUses.Enqueue(use);
            }
    }

    private BlockPlacement.Site? Look(Ray ray, out BlockHit? hit)
    {
        hit = RayBoxCollision.Cast(game.Map, ray, Globals.InteractionDistance);
        _cross.Follow(ray, hit?.Point ?? ray.Origin);
        return BlockPlacement.FindSite(game.Map, hit);
    }

    private void Note(BlockPlacement.Site? site)
    {
        (_since, _usedFrom) = (Time.Now, game.Player.Position);
        _cross.Use();
        if (site is { } next)
            _laid.Add(next);
    }

    private float FindPause(BlockPlacement.Site? site)
    {
        if (site is not { } next || _laid.Count == 0 || Held?.Item is ItemThrowable)
            return Pause;
        if (next.Support != _laid[^1].Target && _cross.Way >= WayToNext && Continues(next))
            return 0f;
        int carrier = _laid.FindIndex(laid => laid.Target == next.Support);
        if (carrier >= 0 && _laid[carrier].Side == next.Side && _edge.ContainsKey(next))
            return _cross.IsResting || IsBridge(next) ? Pause : PauseOnWork;
        // Whoever rests on top of a roof is looking for its next row.
        bool isOnRoof = carrier >= 0 && next.Side == CardinalDirections.Top && IsOverAir(next.Support);
        return _cross.IsResting && !isOnRoof ? Pause : PauseInPassing;
    }

    /// <summary>The row runs that way over an abyss, where the cross finds nothing but the last block.</summary>
    private bool IsBridge(BlockPlacement.Site next) =>
        _laid.Count > 1 && _laid[^1].Target - _laid[^2].Target == (Vector3i)next.Side && IsOverAir(next.Target);

    private bool IsOverAir(Vector3i cell) => game.Map.GetBlockData(cell + Vector3i.Down).IsAir;

    /// <summary>Beside the last block or the work on the same wall or floor, or a little further on, as behind a doorway.</summary>
    private bool Continues(BlockPlacement.Site next) =>
        _laid.TrueForAll(laid => laid.Target != next.Target)
        && (next.Target.DistanceSquared(_laid[^1].Target) == 1 || IsNear(next, _laid[^1], LongestStep) || IsRoad(next)
            || _laid.Exists(laid => IsNear(next, laid, 1)));

    /// <summary>Whoever walks or flies on lays a road, and the land has steps in which the cross meets other sides.</summary>
    private bool IsRoad(BlockPlacement.Site next) =>
        Vector3.Distance(game.Player.Position, _usedFrom) >= WayToNext
        && _laid.Exists(static laid => laid.Side == CardinalDirections.Top)
        && Vector3i.MaxiDistance(next.Target, _laid[^1].Target) <= LongestStep;

    /// <summary>A floor may have steps.</summary>
    private static bool IsNear(BlockPlacement.Site next, BlockPlacement.Site laid, int reach)
    {
        Vector3i way = next.Target - laid.Target, side = next.Side;
        int depth = way.X * side.X + way.Y * side.Y + way.Z * side.Z;
        return next.Side == laid.Side && Math.Abs(depth) <= reach * Math.Max(0, side.Y) && way.DistanceSquared(side * depth) <= reach * reach;
    }

    private void Use(Ray ray, TapKind kind)
    {
        byte? item = Held?.ItemId;
        game.UserInput.DoBuild(ray, kind);
        // A bucket that has just been filled is not to be emptied by the same press.
        if (Held is { } held && held.ItemId != item)
        {
            _nextUses.Clear();
            game.RightButton.End();
        }
    }

    /// <summary>A look straight at the aimed side, which what is built beside it meanwhile doesn't hide.</summary>
    private static Ray FaceOn(BlockHit hit)
    {
        Vector3 side = Vector3i.Map2ScenePosition(hit.Side);
        return new Ray(hit.Point + side * 0.1f, -side);
    }

    private bool IsInOwnWay(BlockPlacement.Site? site) =>
        site is { } next && Held?.Item is { } item && BlockPlacement.IsPlayerInTheWay(game.Map, item, next);
}
