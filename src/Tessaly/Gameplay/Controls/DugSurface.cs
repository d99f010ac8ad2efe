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

    private readonly List<(Vector3i Cell, BlockData Old)> _dug = [];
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
        float hole = _dug.Min(dug => FindHole(dug.Cell, dug.Old, ray));
        Vector3 point = ray.GetPoint(MathF.Min(hole, reach));
        if (Vector3.Distance(point, _place) > Tremble)
            (_place, _since) = (point, Time.Now);
        IsPassingHole = Time.Now < _since + Stillness && (hole < reach || IsDug(hit.Cell + Vector3i.Up));
        return hole >= reach && Vector3.Distance(point, _lastDug) >= WayToNext && IsPart(hit);
    }

    /// <summary>How far away the ray enters a cell that was dug. Plants stand in front of the surface, and leave no hole in it.</summary>
    private static float FindHole(Vector3i cell, BlockData old, Ray ray) =>
        old.Block is PlantBlock ? float.MaxValue : RayBoxCollision.RayBoxIntersection(ray, Vector3i.Map2ScenePosition(cell), Vector3.One);

    private BlockHit? Cast(Ray ray) => RayBoxCollision.Cast(game.Map, ray, Globals.InteractionDistance);

    private void Add(Vector3i cell, BlockData old) => _dug.Add((cell, old));

    private bool IsPart(BlockHit hit)
    {
        Vector3i way = hit.Cell - _dug[0].Cell;
        if (hit.Side != CardinalDirections.Top)
            return Vector3.Dot((Vector3)way, (Vector3)(Vector3i)hit.Side) == 0f;
        // Whoever presses a little too early on the way to a row of flowers or blocks means these, and not the ground under them.
        Vector3i above = hit.Cell + Vector3i.Up;
        bool isUnderRow = Stands(above) && Vector3i.Directions[..4].Any(step => Stands(above + step));
        return way.Y == 1 || (way.Y == 0 && !isUnderRow);
    }

    /// <summary>What the press has dug still counts, or the ground under it would be next.</summary>
    private bool Stands(Vector3i cell) => IsDug(cell) || !game.Map.GetBlockData(cell).IsAir;

    private bool IsDug(Vector3i cell) => _dug.Any(dug => dug.Cell == cell);
}
