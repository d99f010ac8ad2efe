using System.Collections;
using Tessaly.Foundation;

namespace Tessaly.Blocks;

/// <summary>All kinds of blocks by their ids. They are made at the first use and never change.</summary>
public sealed partial class BlockSet : IEnumerable<Block>
{
    /// <summary>The light level that each id emits.</summary>
    public static readonly byte[] Luminous = new byte[256];

    /// <summary>What every cell outside the loaded world consists of.</summary>
    public static readonly Block StubBlock = new(StubBlockId, BlockMaterial.Unused);

    /// <summary>The items that place blocks of another id.</summary>
    public static readonly IReadOnlyDictionary<byte, byte> BlockToItemMap = new Dictionary<byte, byte>
    {
        [CLOSED_WOOD_DOOR_ID] = WoodDoorItem,
        [CLOSED_IRON_DOOR_ID] = IronDoorItem,
        [BED_ID] = BedItem,
        [CellDoorId] = CellDoorItem,
    };

    public static readonly BlockSet Instance = new();

    private readonly Block?[] _blocks = new Block?[256];

    private BlockSet()
    {
        _blocks[StubBlockId] = StubBlock;
        foreach (Row row in Table())
        {
            row.Block.Name = row.Name;
            row.Block.BlockHardness = row.Hardness;
            row.Block.BlockResistance = row.Resistance;
            row.Block.DontAddToPalette = !row.Item;
            Luminous[row.Block.Id] = row.Light;
            AddBlock(row.Block, row.Tiles);
        }
    }

    /// <summary>Null for air and for an id that no block bears.</summary>
    public Block? this[int id] => _blocks[(byte)id];

    /// <summary>The first block of that name, or null.</summary>
    public Block? this[string name]
    {
        get
        {
            Block? found = this.FirstOrDefault(block => block.Name == name);
            if (found == null)
                Logger.LogWarning(Logger.LogComponents.Blocks, "Unknown block name: ", name);
            return found;
        }
    }

    /// <summary>A block of the world bears this id.</summary>
    public bool IsPresent(int id) => this[id] is { } block && block != StubBlock;

    /// <summary>The blocks by ascending id.</summary>
    public IEnumerator<Block> GetEnumerator() =>
        _blocks.Where(block => block != null && block != StubBlock).GetEnumerator()!;

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    internal void AddBlock(Block block, byte[] tiles)
    {
        if (_blocks[block.Id] != null)
            throw new InvalidOperationException("There is already such block id in the set.");
        block.Init(tiles);
        _blocks[block.Id] = block;
    }
}
