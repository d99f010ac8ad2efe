using System.Collections.Immutable;
using System.Runtime.InteropServices;
using Tessaly.Foundation;

namespace Tessaly.World;

/// <summary>
/// A chunk's living blocks, one for each cell, in the order in which they came. Any thread may change the list, or walk the
/// snapshot that it holds.
/// </summary>
internal sealed class InteractableItems
{
    private readonly OrderedDictionary<Vector3i, InteractableItem> _items = [];
    private volatile InteractableItem[]? _snapshot = [];

    public ImmutableArray<InteractableItem> Snapshot => ImmutableCollectionsMarshal.AsImmutableArray(_snapshot ?? Copy());

    /// <summary>Adds a block in place of an older one in its cell.</summary>
    public void Add(InteractableItem item)
    {
        lock (_items)
        {
            _items.Remove(item.Position);
            _items.Add(item.Position, item);
            _snapshot = null;
        }
    }

    public void Remove(InteractableItem item)
    {
        lock (_items)
            if (_items.TryGetValue(item.Position, out InteractableItem listed) && listed == item)
            {
                _items.Remove(item.Position);
                _snapshot = null;
            }
    }

    private InteractableItem[] Copy()
    {
        lock (_items)
            return _snapshot ??= [.. _items.Values];
    }
}
