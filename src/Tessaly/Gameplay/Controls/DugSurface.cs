using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Gameplay;

/// <summary>
/// The wall, floor or row that a held button digs in a creative world. Its first block is where the press began, and the rest goes as
/// fast as the cross moves along. What is beside it, or seen only through the hole that the press has dug, is no part of it.
/// </summary>
internal sealed class DugSurface(Game game)
{
    /// <summary>A cross that has moved so far since the last block means the next one.</summary>
    private const float WayToNext = 0.5f;

    /// <summary>The hand trembles no further while the cross stands still.</summary>
    private const float Tremble = 0.15f;

    /// <summary>Whoever turns back at the end of a row rests for less.</summary>
    private const float Stillness = 0.3f;

    private readonly List<Vector3i> _dug = [];
    private readonly List<Vector3> _holes = [];
    private Vector3 _lastDug;
    private Vector3 _place;
    private double _since;

    public bool IsBegun { get; private set; }

    /// <summary>The cross moves over the hole, or over soil whose plant is gone. It means what shows there only when it stands still.</summary>
    public bool IsPassingHole { get; private set; }

    public void Forget()
    {
        IsBegun = IsPassingHole = false;
        _dug.Clear();
        _holes.Clear();
    }

    public void Dig(Ray ray)
    {
        IsBegun = true;
        _lastDug = Cast(ray)?.Point ?? _lastDug;
        // A door goes with its other half, and a torch with its wall.
        game.Map.BlockRemoved += Add;
        game.UserInput.DoDig(ray);
        game.Map.BlockRemoved -= Add;
    }

    /// <summary>The cross has moved along the surface to another block of it.</summary>
    public bool HasNext(Ray ray)
    {
        if (_dug.Count == 0 || Cast(ray) is not { } hit)
            return false;
        float reach = Vector3.Distance(ray.Origin, hit.Point);
        float hole = _holes.Select(middle => RayBoxCollision.RayBoxIntersection(ray, middle, Vector3.One)).Append(reach).Min();
        Vector3 point = ray.GetPoint(hole);
        if (Vector3.Distance(point, _place) > Tremble)
            (_place, _since) = (point, Time.Now);
        IsPassingHole = Time.Now < _since + Stillness && (hole < reach || _dug.Contains(hit.Cell + Vector3i.Up));
        return hole == reach && Vector3.Distance(point, _lastDug) >= WayToNext && IsPart(hit);
    }

    private BlockHit? Cast(Ray ray) => RayBoxCollision.Cast(game.Map, ray, Globals.InteractionDistance);

    private void Add(Vector3i cell, BlockData old)
    {
        _dug.Add(cell);
        // Plants stand in front of the surface, and leave no hole in it.
        if (old.Block is not PlantBlock)
            _holes.Add(Vector3i.Map2ScenePosition(cell));
    }

    private bool IsPart(BlockHit hit)
    {
        Vector3i way = hit.Cell - _dug[0];
        if (hit.Side != CardinalDirections.Top)
            return Vector3.Dot((Vector3)way, (Vector3)(Vector3i)hit.Side) == 0f;
        // Whoever presses a little too early on the way to a row of flowers or blocks means these, and not the ground under them.
        Vector3i above = hit.Cell + Vector3i.Up;
        bool isUnderRow = Stands(above) && Vector3i.Directions[..4].Any(step => Stands(above + step));
        return way.Y == 1 || (way.Y == 0 && !isUnderRow);
    }

    /// <summary>What the press has dug still counts, or the ground under it would be next.</summary>
    private bool Stands(Vector3i cell) => _dug.Contains(cell) || !game.Map.GetBlockData(cell).IsAir;
}
