namespace Engine;

/// <summary>How long hands take to click, in seconds, and how many clicks follow each other at one thing.</summary>
public sealed class Clicks
{
    /// <summary>A shorter press is a click. It does one thing, there where it began.</summary>
    public const float Longest = 0.3f;

    /// <summary>Unpractised hands take so long for a click, and go on to nothing else meanwhile.</summary>
    public const float LongestSlow = 0.8f;

    /// <summary>Within a double click the button is up for less, however long it was down. Nobody reads a question faster, either.</summary>
    public const float LongestPause = 0.42f;

    /// <summary>Whoever still goes on clicking then has seen what came, and means it.</summary>
    public const float LongestHaste = 1f;

    private object? _thing;
    private double _releasedAt = double.NegativeInfinity;

    /// <summary>2 for the second half of a double click.</summary>
    public int Count { get; private set; }

    /// <summary>For so many seconds the button was up between the last two clicks at one thing.</summary>
    public double Pause { get; private set; } = double.PositiveInfinity;

    public void Press(object? thing)
    {
        Pause = Equals(thing, _thing) ? Time.RealNow - _releasedAt : double.PositiveInfinity;
        Count = Pause < LongestPause ? Count + 1 : 1;
        _thing = thing;
    }

    public void Release() => _releasedAt = Time.RealNow;
}
