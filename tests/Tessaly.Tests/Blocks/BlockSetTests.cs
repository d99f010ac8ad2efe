/*
 * Pins down the shared registries BlockSet.Instance and ItemSet.Instance: which ids are taken,
 * what a lookup returns for a free or invalid id, and that names are present and distinct. The
 * last two tests cover how tile numbers become texture rectangles and how a wrong tile row is
 * refused. The sets are shared singletons, so the tests that try bad input leave them as they
 * were.
 */
using Tessaly.Blocks;

namespace Tessaly.Tests.Blocks;

public class BlockSetTests
{
    [Fact]
    public void Every_block_stands_under_its_id()
    {
        int[] ids = [.. BlockSet.Instance.Select(block => (int)block.Id)];

        Assert.Equal(114, ids.Length);
        Assert.Equal(ids.Order(), ids);
        Assert.Equal((1, 202), (ids[0], ids[^1]));
        // A gap inside the id range gives null, while 255 and -1 give the stub block. IsPresent is
        // false for both kinds, so it is the check that tells a real block from the stub.
        Assert.All([0, 6], id => Assert.Null(BlockSet.Instance[id]));
        Assert.All([255, -1], id => Assert.Same(BlockSet.StubBlock, BlockSet.Instance[id]));
        Assert.All([0, 255, -1, 6, 83, 120], id => Assert.False(BlockSet.Instance.IsPresent(id)));
        Assert.All(ids, id => Assert.True(BlockSet.Instance.IsPresent(id)));
    }

    [Fact]
    public void An_id_is_given_once()
    {
        Block stone = BlockSet.Instance[BlockSet.STONE_ID]!;

        var error = Assert.Throws<InvalidOperationException>(
            () => BlockSet.Instance.AddBlock(new Block(BlockSet.STONE_ID, BlockMaterial.Rock), [0, 0]));

        Assert.Equal("There is already such block id in the set.", error.Message);
        // The refused call must not have replaced the stone that was registered first.
        Assert.Same(stone, BlockSet.Instance[BlockSet.STONE_ID]);
    }

    [Fact]
    public void Items_fill_the_ids_that_blocks_leave()
    {
        Assert.Equal(173, ItemSet.Instance.Count());
        // Unlike the block set, the item set answers null even for -1 and 256, which lie outside a
        // byte.
        Assert.All([-1, 0, 140, 141, 142, 143, 256], id => Assert.Null(ItemSet.Instance[id]));
        Assert.IsType<ItemSlab>(ItemSet.Instance[BlockSet.SLAB_ID]);
    }

    [Fact]
    public void Blocks_and_items_are_found_by_their_exact_names()
    {
        Block glass = BlockSet.Instance[BlockSet.GLASS_ID]!;
        Item stick = ItemSet.Instance[BlockSet.STICK_ID]!;

        Assert.Same(glass, BlockSet.Instance[glass.Name]);
        Assert.Same(stick, ItemSet.Instance[stick.Name]);
        Assert.Null(BlockSet.Instance[glass.Name.ToUpperInvariant()]);
        Assert.Null(ItemSet.Instance[""]);
    }

    [Fact]
    public void Only_an_item_that_does_not_stack_leaves_a_container()
    {
        Item bucket = ItemSet.Instance[BlockSet.BucketEmpty]!;

        Assert.True(new ItemBucketMilk(BlockSet.BucketMilk) { ContainerItem = bucket }.HasContainerItem);
        // The refusal comes from setting the property, so a stackable item can't even be
        // constructed with a container.
        Assert.Throws<ArgumentException>(() => new ItemCoal(BlockSet.Coal) { ContainerItem = bucket });
    }

    /// <summary>The toolbox finds its pictures by name.</summary>
    [Fact]
    public void Every_text_is_there_and_no_two_things_share_a_name()
    {
        // A block item can have several variants, so the display name of each sub item is
        // compared, not just the item's own name.
        string[] blocks = [.. ItemSet.Instance.Where(item => item.IsBlock).SelectMany(item => item.GetSubItems())
            .Select(stack => stack.DisplayItemName)];
        string[] items = [.. ItemSet.Instance.Where(item => !item.IsBlock).Select(item => item.Name)];
        // These texts may repeat, as two recipes can share a description. They are therefore left
        // out of the Distinct checks and tested only for being filled in.
        string[] others = [.. BlockSet.Instance.Select(block => block.Name),
            .. CraftingFactory.AllRecipes.Select(recipe => recipe.Description),
            .. new[] { BlockSet.GLASS_ID, BlockSet.Coal, BlockSet.STEAK_ID }.Select(id => FurnaceFactory.GetDescriptionRecipe(id)),
            Potion.Hunger.Name, Potion.Poison.Name];

        Assert.Equal(blocks.Distinct(), blocks);
        Assert.Equal(items.Distinct(), items);
        Assert.All([.. blocks, .. items, .. others], text => Assert.False(text.Length == 0 || text.Contains("#!#"), text));
    }

    [Fact]
    public void Tiles_count_from_the_top_of_the_atlas()
    {
        // The atlas is 16 tiles wide and high and texture coordinates start at the bottom, so row
        // 0 begins at 1 - 1/16 = 0.9375.
        Assert.Equal(new Rect(0f, 0.9375f, 0.0625f, 0.0625f), Block.ConvertCoords(0, 0));
        // A factor of -1 mirrors the tile: X stays at 2/16 = 0.125 and the width turns negative,
        // so the rectangle covers 0.125 back to 0.0625.
        Assert.Equal(new Rect(0.125f, 0.9375f, -0.0625f, 0.0625f), Block.ConvertCoords(2, 0, -1f));
    }

    [Fact]
    public void A_row_with_a_wrong_number_of_tiles_is_refused()
    {
        // This block is not added to the set; its name and id are there to be found in the
        // message.
        var block = new Block(83, BlockMaterial.Rock) { Name = "Odd" };

        var error = Assert.Throws<ArgumentOutOfRangeException>(() => block.Init([0, 0, 0, 0, 0, 0, 0, 0]));

        Assert.StartsWith("Block Odd (83) contains incompartible faces params!", error.Message);
    }
}
