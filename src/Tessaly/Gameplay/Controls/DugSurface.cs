using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Gameplay;

/// <summary>
/// The wall, floor or row that a held button digs in a creative world. Its first block is where the press began, and the rest goes as
/// fast as the cross moves along. What is behind it or beside it is no part of it.
/// </summary>
internal sealed class DugSurface(Game game)
{
    /// <summary>A cross that has moved so far means the next block.</summary>
    private const float WayToNext = 0.5f;

    private Vector3i? _first;
    private Vector3i? _last;
    private Ray _lastRay;

    public bool IsBegun => _first != null;

    public void Forget() => _first = null;

    public void Add(Vector3i? cell, Ray ray)
    {
        _first ??= cell;
        (_last, _lastRay) = (cell, ray);
    }

    /// <summary>The cross has moved along the surface to another block of it.</summary>
    public bool HasNext(Ray ray)
    {
        if (_first is not { } first || RayBoxCollision.Cast(game.Map, ray, Globals.InteractionDistance) is not { } hit)
            return false;
        // Along the aimed side, since in the distance a small turn leads to the next block of the ground.
        Vector3 side = Vector3i.Map2ScenePosition(hit.Side);
        float reach = Vector3.Dot(hit.Point - _lastRay.Origin, side) / Vector3.Dot(_lastRay.Direction, side);
        // Whoever looked exactly along that side gets no number here, and hasn't moved.
        if (!(Vector3.Distance(hit.Point, _lastRay.GetPoint(reach)) >= WayToNext))
            return false;
        Vector3i way = hit.Cell - first;
        if (hit.Side != CardinalDirections.Top)
            return Vector3.Dot(Vector3i.Map2ScenePosition(way), side) == 0f;
        // Whoever presses a little too early on the way to a row of flowers or blocks means these, and not the ground under them.
        Vector3i above = hit.Cell + Vector3i.Up;
        bool isUnderRow = (above == _last || !IsAir(above)) && Vector3i.Directions[..4].Any(step => !IsAir(above + step));
        return way.Y == 1 || (way.Y == 0 && !isUnderRow);
    }

    private bool IsAir(Vector3i cell) => game.Map.GetBlockData(cell).IsAir;
}
