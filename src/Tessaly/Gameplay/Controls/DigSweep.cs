using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Gameplay;

/// <summary>
/// A press of the left button in a creative world of one's own. What continues the work goes at once, and anything else waits: the
/// first block is where the press began, and the rest of its wall, floor or row goes as fast as the cross moves along.
/// </summary>
internal sealed class DigSweep(Game game, double startsAt) : ILeftPress
{
    /// <summary>Before a block that isn't the next one of the wall, floor or row.</summary>
    private const float Pause = 0.5f;

    /// <summary>As long as the cross moves, it only passes what is beside the wall or behind the hole in it.</summary>
    private const float PauseInPassing = 1f;

    /// <summary>A cross that has moved so far since the last block means the next one.</summary>
    private const float WayToNext = 0.5f;

    private const float LooksPerSecond = 60f;

    private readonly double _pressedAt = Time.Now;
    private readonly List<Vector3i> _blocks = [];
    private readonly List<Vector3i> _plants = [];
    private readonly HeldCross _cross = new();
    private Ray? _start;
    private Ray? _last;
    private double _since = startsAt;
    private Vector3i? _aimed;
    private int? _height;

    private bool IsBegun => _blocks.Count + _plants.Count > 0;

    /// <summary>Between two slow frames the cross passes whole blocks. Those that continue the work go as on a faster computer.</summary>
    public void Hold(Ray cross)
    {
        Ray last = _last ?? cross;
        _last = cross;
        if (IsBegun)
            _since += LeftButton.Standstill;
        int looks = IsBegun ? (int)MathF.Round(Time.Delta * LooksPerSecond) : 1;
        for (int i = 1; i < looks; i++)
        {
            float part = (float)i / looks;
            Vector3 way = Vector3.Lerp(last.Direction, cross.Direction, part);
            Look(new Ray(Vector3.Lerp(last.Origin, cross.Origin, part), Vector3.Normalize(way)), isPassing: true);
        }
        Look(cross, isPassing: false);
    }

    private void Look(Ray cross, bool isPassing)
    {
        if (Time.Now < _since)
            return;
        Ray ray = IsBegun ? cross : _start ?? cross;
        if (RayBoxCollision.Cast(game.Map, ray, Globals.InteractionDistance) is not { } hit)
        {
            // The time in which it shows only sky doesn't count.
            if (!isPassing)
                _since = Math.Min(Time.Now, _since + Time.Delta);
            return;
        }
        if (Time.Now == _pressedAt)
            _start = ray;
        float wait = FindWait(ray, hit);
        if (isPassing && wait > 0f)
            return;
        double due = _since + wait;
        if (LeftButton.Now >= due)
            Dig(ray, hit.Cell);
        else if (LeftButton.Now >= due - Globals.DigTime)
            Aim(ray, hit.Cell);
        else
            _aimed = null;
    }

    /// <summary>A click takes the block on which it began. One that began beside a wall came too early, and means where it ends.</summary>
    public void Release(Ray cross)
    {
        Ray ray = _start ?? cross;
        if (!IsBegun && Time.Now >= _since && RayBoxCollision.Raycast(game.Map, true, ray) is { } cell)
            Dig(ray, cell);
    }

    private void Aim(Ray ray, Vector3i cell)
    {
        if (cell != _aimed)
            game.UserInput.DoDigStart(ray);
        _aimed = cell;
    }

    private void Dig(Ray ray, Vector3i cell)
    {
        Aim(ray, cell);
        // A door goes with its other half, and a torch with its wall.
        game.Map.BlockRemoved += Add;
        game.UserInput.DoDig(ray);
        game.Map.BlockRemoved -= Add;
        // Bedrock stays, and the press goes on from there.
        if (!IsBegun)
            Add(cell, game.Map.GetBlockData(cell));
        _cross.Use();
        (_since, _aimed) = (Time.Now, null);
    }

    private void Add(Vector3i cell, BlockData old)
    {
        _height ??= cell.Y;
        (old.Block is PlantBlock ? _plants : _blocks).Add(cell);
    }

    private float FindWait(Ray ray, BlockHit hit)
    {
        float reach = Vector3.Distance(ray.Origin, hit.Point);
        // Plants stand in front of the surface, and leave no hole in it.
        float hole = reach;
        foreach (Vector3i cell in _blocks)
            hole = MathF.Min(hole, RayBoxCollision.RayBoxIntersection(ray, Vector3i.Map2ScenePosition(cell), Vector3.One));
        _cross.Follow(ray, ray.GetPoint(hole));
        if (!IsBegun)
            return Globals.DigTime;
        if (hole == reach && _cross.Way >= WayToNext && Continues(hit))
            return 0f;
        // Who stands in the hole, as in a tunnel, digs on in it.
        return _cross.IsResting || hole == 0f ? Pause : PauseInPassing;
    }

    private bool Continues(BlockHit hit)
    {
        if (_plants.Count > 0 && game.Map.GetBlock(hit.Cell) is PlantBlock)
            return true;
        Vector3i way = hit.Cell - (_blocks.Count > 0 ? _blocks : _plants)[0], above = hit.Cell + Vector3i.Up;
        if (hit.Side != CardinalDirections.Top)
            return Vector3.Dot((Vector3)way, (Vector3)(Vector3i)hit.Side) == 0f;
        // Whoever presses a little too early on the way to a row of flowers or blocks means these, and not the ground under them.
        return hit.Cell.Y - _height is 0 or 1 && game.Map.GetBlockData(above).IsAir && !_plants.Contains(above);
    }
}
