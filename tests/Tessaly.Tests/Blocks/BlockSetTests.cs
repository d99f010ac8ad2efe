using Tessaly.Blocks;

namespace Tessaly.Tests.Blocks;

public class BlockSetTests
{
    [Fact]
    public void Registry_holds_every_block_by_its_id()
    {
        int[] ids = [.. BlockSet.Instance.Select(block => (int)block.Id)];
        Assert.Equal(114, ids.Length);
        Assert.Equal(ids.Order(), ids);
        Assert.Equal((1, 202), (ids[0], ids[^1]));
        Assert.Null(BlockSet.Instance[0]);
        Assert.Null(BlockSet.Instance[6]);
        Assert.Same(BlockSet.StubBlock, BlockSet.Instance[255]);
        Assert.Same(BlockSet.StubBlock, BlockSet.Instance[-1]);
        Assert.All(new[] { 0, 255, -1, 6, 83, 120 }, id => Assert.False(BlockSet.Instance.IsPresent(id)));
        Assert.Equal(173, ItemSet.Instance.Count());
    }
}
