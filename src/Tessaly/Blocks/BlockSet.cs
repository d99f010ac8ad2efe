using System.Collections;

namespace Tessaly.Blocks;

public sealed partial class BlockSet : IEnumerable<Block>
{
    public static readonly byte[] Luminous = new byte[256];
    public static readonly BlockSet Instance = new();
    private readonly Block?[] _blocks = new Block?[256];

    public Block? this[int id] => _blocks[(byte)id];

    public IEnumerator<Block> GetEnumerator() => _blocks.Where(block => block != null).GetEnumerator()!;

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
