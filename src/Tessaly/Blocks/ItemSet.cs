using System.Collections;
using Tessaly.Foundation;

namespace Tessaly.Blocks;

/// <summary>All kinds of items by their ids. They are made at the first use and never change.</summary>
public sealed partial class ItemSet : IEnumerable<Item>
{
    public static readonly ItemSet Instance = new();

    private readonly Item?[] _items = new Item?[256];

    private ItemSet()
    {
        foreach (Block block in BlockSet.Instance)
            if (!block.DontAddToPalette)
                AddItem(block.Id == BlockSet.SLAB_ID ? new ItemSlab(block.Id, BlockSet.DOUBLE_SLAB_ID) : new ItemBlock(block.Id), block.Name);
        foreach (Row row in Table())
        {
            row.Item.SetFaces(row.IconColumn, row.IconRow);
            row.Item.DontAddToPalette = !row.Palette;
            AddItem(row.Item, row.Name);
        }
    }

    /// <summary>Null for an id that no item bears.</summary>
    public Item? this[int id] => (uint)id < _items.Length ? _items[id] : null;

    /// <summary>The first item of that name, or null.</summary>
    public Item? this[string name]
    {
        get
        {
            Item? found = this.FirstOrDefault(item => item.Name == name);
            if (found == null)
                Logger.LogWarning(Logger.LogComponents.Blocks, "Unknown tool name: ", name);
            return found;
        }
    }

    /// <summary>The items by ascending id.</summary>
    public IEnumerator<Item> GetEnumerator() => _items.OfType<Item>().GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    private void AddItem(Item item, string name)
    {
        if (_items[item.Id] != null)
            throw new InvalidOperationException("There is already such item id in the set.");
        item.Name = name;
        _items[item.Id] = item;
    }
}
