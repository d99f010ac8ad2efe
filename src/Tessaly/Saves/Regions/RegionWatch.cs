using System.Collections.Concurrent;
using Tessaly.Foundation;

namespace Tessaly.Saves;

/// <summary>
/// Remembers how the game left the file of each region. Programs that synchronise or scan folders take files away for a moment, and
/// may bring back older ones.
/// </summary>
internal sealed class RegionWatch
{
    /// <summary>So long has a file the time to come back.</summary>
    private const double Patience = 5d;

    private static readonly string NoFile = new RegionFile([]).GetTablesSum();

    // Since when, in real seconds.
    private readonly ConcurrentDictionary<Vector2i, double> _missed = [];

    // The sums of the tables as the game found them, and behind it as it wrote them, until it is sure that they got to the disk.
    private readonly ConcurrentDictionary<Vector2i, string[]> _left = [];

    /// <summary>The regions whose files were away or replaced, and haven't been written since.</summary>
    public ICollection<Vector2i> Missed => _missed.Keys;

    /// <summary>The regions for which <see cref="HadFile"/> holds.</summary>
    public IEnumerable<Vector2i> Met => _left.Keys.Where(HadFile);

    public bool IsMissed(Vector2i region) => _missed.ContainsKey(region);

    public void Miss(Vector2i region) => _missed.TryAdd(region, Time.RealNow);

    /// <summary>
    /// Whether a save that holds the world as it was at some time may go on without a file, or with another one than the game left.
    /// One from before the file was missed lacks what was loaded there.
    /// </summary>
    public bool IsPreparedFor(Vector2i region, bool isThere, double time) =>
        _missed.TryGetValue(region, out double since) && time >= since + (isThere ? 0d : Patience);

    /// <summary>Notes a file that was loaded. What the game knows of it already still counts.</summary>
    public void Meet(Vector2i region, RegionFile file)
    {
        _left.TryAdd(region, [file.GetTablesSum()]);
        if (IsAsLeft(region, file))
            _missed.TryRemove(region, out _);
    }

    /// <summary>Whether a file was there when the game needed it last.</summary>
    public bool HadFile(Vector2i region) => _left.TryGetValue(region, out string[]? sums) && sums is [var found, ..] && found != NoFile;

    /// <summary>True also for a file that the game meets for the first time.</summary>
    public bool IsAsLeft(Vector2i region, RegionFile file) =>
        !_left.TryGetValue(region, out string[]? sums) || sums.Contains(file.GetTablesSum());

    /// <param name="region">The region.</param>
    /// <param name="sums">What the sum of its tables may be from now on; nothing where there is no file.</param>
    public void Leave(Vector2i region, params string[] sums)
    {
        _left[region] = sums;
        _missed.TryRemove(region, out _);
    }

    /// <summary>The file has come to the disk as it was written last.</summary>
    public void Confirm(Vector2i region) => _left[region] = _left[region][^1..];
}
