/*
 * Holds spawn entries for a draw in proportion to their weights. Add and Clear keep TotalWeight
 * equal to the sum over the list, and the weighted draw relies on that.
 */
using System.Collections;
using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>The creatures that may appear, each with its weight.</summary>
public sealed class SpawnList : IEnumerable<SpawnListEntry>
{
    private readonly List<SpawnListEntry> _entries = [];

    public int TotalWeight { get; private set; }

    /// <summary>
    /// Built anew on each read. Entries are records, compared by value, so two equal ones make
    /// ToDictionary throw.
    /// </summary>
    public IReadOnlyDictionary<SpawnListEntry, int> Weights =>
        _entries.ToDictionary(static entry => entry, static entry => entry.ItemWeight);

    public void Add(SpawnListEntry entry)
    {
        _entries.Add(entry);
        TotalWeight += entry.ItemWeight;
    }

    public void Clear()
    {
        _entries.Clear();
        TotalWeight = 0;
    }

    /// <summary>Any entry, whatever its weight.</summary>
    public SpawnListEntry GetRandomItem(SeededRandom random) => _entries[random.Next(_entries.Count)];

    public SpawnListEntry GetRandomItemWeighted(SeededRandom random)
    {
        // With weights 10 and 5, a draw of 12 passes the first entry, drops to 2 and picks the
        // second.
        int rest = random.Next(TotalWeight);
        foreach (SpawnListEntry entry in _entries)
        {
            if (rest < entry.ItemWeight)
                return entry;
            rest -= entry.ItemWeight;
        }
        throw new ArgumentException("Weights or Entries lists are incorrect");
    }

    public IEnumerator<SpawnListEntry> GetEnumerator() => _entries.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
