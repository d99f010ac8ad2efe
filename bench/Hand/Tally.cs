using Tessaly.Foundation;
using Tessaly.World;

namespace Bench;

/// <summary>What a gesture did to the blocks, in all its runs together.</summary>
internal sealed class Tally
{
    private readonly HashSet<Vector3i> _meant = [];
    private readonly HashSet<Vector3i> _changed = [];
    private double _wait;

    public Tally(Gesture gesture, Map map)
    {
        Gesture = gesture;
        map.BlockAdded += Note;
        map.BlockRemoved += Note;
    }

    public Gesture Gesture { get; }

    public int Meant { get; private set; }

    public int Missing { get; private set; }

    public int Unmeant { get; private set; }

    /// <summary>How long the button was held.</summary>
    public double Seconds { get; private set; }

    /// <summary>The longest time in which the button was held and no block changed.</summary>
    public double LongestWait { get; private set; }

    /// <summary>The left button is to take what stands in the gesture's cells, and the right one to fill those that are free.</summary>
    public void BeginRun(Yard yard)
    {
        _meant.Clear();
        _meant.UnionWith(Gesture.Meant.Where(cell => yard.IsFree(cell) == (Gesture.Button == MouseButton.Right)).Select(yard.FindCell));
        _changed.Clear();
    }

    /// <summary>Counts a frame in which the button was held, or wasn't.</summary>
    public void Pass(double seconds, bool isHeld)
    {
        Seconds += isHeld ? seconds : 0d;
        _wait = isHeld ? _wait + seconds : 0d;
        LongestWait = Math.Max(LongestWait, _wait);
    }

    public void EndRun()
    {
        Meant += _meant.Count;
        Missing += _meant.Except(_changed).Count();
        Unmeant += _changed.Except(_meant).Count();
    }

    private void Note(Vector3i cell, BlockData block)
    {
        _changed.Add(cell);
        _wait = 0d;
    }
}
