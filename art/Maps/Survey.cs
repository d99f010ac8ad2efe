/*
 * Checks a finished plot and reports what is broken as lines of text. The constructor floods the
 * plot twice through Spread: over blocks that touch, to learn what is held up, and over a player's
 * steps from the start, to learn what can be reached. Faults then asks FindFault about each cell
 * that isn't air. The floods aren't repeated, so the plot must be complete before the survey is
 * made.
 */
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;
using static Tessaly.Blocks.BlockSet;

namespace Art.Maps;

/// <summary>Looks a built world over for what a player would take for a mistake.</summary>
public sealed class Survey
{
    /// <summary>
    /// This bit marks a door's upper half and the second half of a bed. The two halves differ in
    /// nothing else: data 3 goes with 11.
    /// </summary>
    private const int SecondHalf = 8;
    /// <summary>
    /// Relies on the four level directions coming first in the list.
    /// </summary>
    private static readonly Vector3i[] Sideways = Vector3i.Directions[..4];

    // Blocks that meet at an edge or a corner hold together too: roofs and branches are built so.
    private static readonly Vector3i[] Around = [.. Enumerable.Range(0, 27).Select(i => new Vector3i(i % 3 - 1, i / 3 % 3 - 1, i / 9 - 1))];

    private readonly Plot _plot;
    private readonly bool[,,] _carried;
    private readonly bool[,,] _walked;

    public Survey(Plot plot)
    {
        // Has to be set before the second flood, because Walk reads it.
        _plot = plot;
        // The flood starts from a corner of the plot and from the cells that are allowed to hover.
        // Neighbours are read before Spread checks the bounds, so the plot must answer for cells
        // just outside it.
        _carried = Spread([.. plot.Hovering, new Vector3i(0, 1, 0)],
            cell => Around.Select(step => cell + step).Where(next => plot[next].Id != AIR_ID));
        _walked = Spread([plot.Start], Walk);
    }

    /// <summary>Each fault with its place, counted from the middle of the plot.</summary>
    public IEnumerable<string> Faults =>
        from cell in Plot.Cells
        where _plot[cell].Id != AIR_ID && Plot.Contains(cell)
        let fault = FindFault(cell)
        where fault != null
        select $"{At(cell).Name} at {Plot.FromMiddle(cell)} {fault}";

    /// <summary>
    /// A breadth-first flood. Cells are marked as they enter the queue, which keeps them from being
    /// queued again and lets the flood end. A start isn't marked until a step leads back to it.
    /// </summary>
    private static bool[,,] Spread(Vector3i[] starts, Func<Vector3i, IEnumerable<Vector3i>> next)
    {
        var reached = new bool[Plot.Size, Plot.Size, Plot.Size];
        var queue = new Queue<Vector3i>(starts);
        while (queue.TryDequeue(out Vector3i from))
            foreach (Vector3i cell in next(from))
                if (Plot.Contains(cell) && !reached[cell.X, cell.Y, cell.Z])
                {
                    reached[cell.X, cell.Y, cell.Z] = true;
                    queue.Enqueue(cell);
                }
        return reached;
    }

    private string? FindFault(Vector3i cell)
    {
        (byte id, byte data) = _plot[cell];
        Block block = Instance[id]!;
        Vector3i below = cell + Vector3i.Down;
        bool isSecond = (data & SecondHalf) != 0;
        // The first arm that fits wins, so a floating door is only said to float. Reach is judged
        // at the first half, which spares a second report for the other.
        return block switch
        {
            _ when !_carried[cell.X, cell.Y, cell.Z] => "floats",
            DoorBlock when _plot[isSecond ? below : cell + Vector3i.Up] != (id, data ^ SecondHalf) => "is half a door",
            BedBlock when _plot[cell + BedBlock.GetDirectionV3i(data) * (isSecond ? -1 : 1)] != (id, data ^ SecondHalf) => "is half a bed",
            DoorBlock or BedBlock or ChestBlock
                when !isSecond && !Sideways.Any(step => IsWalked(cell + step)) => "can't be reached on foot",
            DoorBlock when !isSecond && !IsPassage(cell, block.GetDirection(data)) => "leads nowhere",
            TorchBlock when !IsCarried(block, cell) => "hangs on nothing",
            LadderBlock or TrapDoorBlock when !_plot.IsFirm(cell + block.GetDirection(data).Inverse()) => "hangs on nothing",
            PlantBlock when _plot[below].Id is not (DIRT_WITH_GRASS_ID or FARMLAND_ID) => "has no soil",
            StationaryWaterBlock or StationaryBlock when Sideways.Append(Vector3i.Down).Any(step => _plot[cell + step].Id == AIR_ID) =>
                "would run out",
            _ => null,
        };
    }

    /// <summary>
    /// Finds the side by trying which one would give the torch its present data; First throws if
    /// none does.
    /// </summary>
    private bool IsCarried(Block torch, Vector3i cell)
    {
        CardinalDirections side = Enum.GetValues<CardinalDirections>()
            .First(side => torch.GetMetaData(side, null!, cell).DataLo == _plot[cell].Data);
        return _plot.IsFirm(cell + side.Inverse()) || (side == CardinalDirections.Top && At(cell + Vector3i.Down).Id == FenceId);
    }

    private bool IsPassage(Vector3i door, Vector3i through) => HasRoom(door + through) && HasRoom(door - through);

    /// <summary>Where somebody gets to in one step, jump, climb or fall.</summary>
    private IEnumerable<Vector3i> Walk(Vector3i feet)
    {
        Vector3i up = feet + Vector3i.Up, down = feet + Vector3i.Down;
        bool isHeld = At(feet) is { Id: LADDER_ID or WATER_ID or STILL_WATER_ID };
        if (HasRoom(down))
            yield return down;
        // In mid air one can only fall, and the top of a fence is no footing, but the top of a
        // ladder is.
        if (!isHeld && (HasRoom(down) || At(down).Id == FenceId) && At(down).Id != LADDER_ID)
            yield break;
        if (isHeld && HasRoom(up))
            yield return up;
        // A jump is tried only where the level step is blocked, and it needs headroom above the
        // present cell as well.
        foreach (Vector3i step in Sideways)
            if (HasRoom(feet + step))
                yield return feet + step;
            else if (HasRoom(up) && HasRoom(up + step))
                yield return up + step;
    }

    private bool IsWalked(Vector3i cell) => Plot.Contains(cell) && _walked[cell.X, cell.Y, cell.Z];

    private bool HasRoom(Vector3i feet) => IsOpen(feet) && IsOpen(feet + Vector3i.Up);

    /// <summary>
    /// Doors and trapdoors count as open even when shut, since a player can open them. Lava is
    /// ruled out whether or not it is an obstacle.
    /// </summary>
    private bool IsOpen(Vector3i cell) =>
        At(cell) is { IsObstacle: false, Id: not (LAVA_ID or STILL_LAVA_ID) } or { Block: DoorBlock or TrapDoorBlock };

    private BlockData At(Vector3i cell) => new(_plot[cell].Id, _plot[cell].Data, 0, 0);
}
