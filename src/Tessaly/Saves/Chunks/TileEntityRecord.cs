using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Saves;

/// <summary>The furnaces and chests in the tree of a chunk.</summary>
internal static class TileEntityRecord
{
    private const string ListName = "TileEntities";
    private const string ItemsName = "Items";

    public static NbtList Write(Chunk chunk)
    {
        var list = new NbtList(ListName, NbtTagType.Compound);
        foreach (TileEntity tileEntity in chunk.TileEntities)
            list.Add(CreateTag(tileEntity, Chunk.ToWorldPosition(chunk.Position, tileEntity.X, tileEntity.Y, tileEntity.Z)));
        return list;
    }

    /// <summary>
    /// Takes all containers but the last out of a cell that has several. No play puts them there, but some thousand of them would hold
    /// up the game for minutes.
    /// </summary>
    /// <returns>Whether there were any.</returns>
    public static bool RemoveDoubles(NbtFile file)
    {
        if (file.TryQuery<NbtList>("//Level/" + ListName) is not { Count: > 1, ElementType: NbtTagType.Compound } list)
            return false;
        NbtTag[] single = [.. list.Cast<NbtCompound>().Reverse().DistinctBy(FindCell).Reverse()];
        if (single.Length == list.Count)
            return false;
        file.Query<NbtCompound>("//Level").Set(new NbtList(ListName, single));
        return true;
    }

    public static IEnumerable<NbtCompound> FindChests(NbtFile file) =>
        file.TryQuery<NbtList>("//Level/" + ListName) is { ElementType: NbtTagType.Compound } list
            ? list.Cast<NbtCompound>().Where(static tag => tag.TryQuery<NbtString>("//id")?.Value == "Chest")
            : [];

    /// <summary>Announces the containers of a tree, filled as they were.</summary>
    /// <returns>False when something of them could not be used.</returns>
    public static bool Read(NbtFile file, Chunk chunk)
    {
        if (file.TryQuery<NbtList>("//Level/" + ListName) is not { ElementType: NbtTagType.Compound } list)
            return true;
        bool isWhole = true;
        foreach (NbtCompound tag in list.Cast<NbtCompound>())
            isWhole &= ReadContainer(tag, chunk);
        return isWhole;
    }

    public static NbtCompound CreateItemTag(byte slot, ItemStack stack) =>
    [
        new NbtByte("Slot", slot),
        new NbtShort("id", stack.ItemId),
        new NbtShort("Damage", stack.ItemDurability),
        new NbtByte("Count", stack.StackSize),
    ];

    public static ItemStack ReadStack(NbtCompound tag) => new(
        (byte)tag.Query<NbtShort>("//id").Value, tag.Query<NbtByte>("//Count").Value, tag.Query<NbtShort>("//Damage").Value);

    /// <summary>False for a stack of nothing, or of a thing that this game does not have.</summary>
    public static bool IsUsable(ItemStack stack) => stack is { Item: not null, StackSize: > 0 };

    private static NbtCompound CreateTag(TileEntity tileEntity, Vector3i position)
    {
        NbtCompound tag =
        [
            new NbtString("id", tileEntity.Id),
            new NbtInt("x", position.X),
            new NbtInt("y", position.Y),
            new NbtInt("z", position.Z),
        ];
        if (tileEntity is FurnaceTileEntity furnace)
        {
            tag.Add(new NbtShort("BurnTime", (short)furnace.FurnaceBurnTime));
            tag.Add(new NbtShort("CookTime", (short)furnace.FurnaceCookTime));
        }
        if (tileEntity is IInventory inventory)
            tag.Add(CreateItemsTag(inventory.Contents));
        return tag;
    }

    // Not a list but a compound, in which every stack has the same empty name.
    private static NbtCompound CreateItemsTag(ItemStack?[] contents)
    {
        var items = new NbtCompound(ItemsName);
        for (int slot = 0; slot < contents.Length; slot++)
            if (contents[slot] is { } stack)
                items.Add(CreateItemTag((byte)slot, stack));
        return items;
    }

    /// <summary>The cell inside the chunk.</summary>
    private static Vector3i? FindCell(NbtCompound tag) =>
        tag.TryQuery<NbtInt>("//x") is { } x && tag.TryQuery<NbtInt>("//y") is { } y && tag.TryQuery<NbtInt>("//z") is { } z
            ? Chunk.ToLocalPosition(new Vector3i(x.Value, y.Value, z.Value))
            : null;

    private static bool ReadContainer(NbtCompound tag, Chunk chunk)
    {
        if (tag.TryQuery<NbtCompound>("//" + ItemsName) is not { } items || Create(tag) is not { } container)
            return false;
        var cell = new Vector3i(tag.Query<NbtInt>("//x").Value, tag.Query<NbtInt>("//y").Value, tag.Query<NbtInt>("//z").Value);
        // Without its block a furnace would burn on unseen.
        if (!chunk.GetBlock(Chunk.ToLocalPosition(cell)).HasTileEntity)
            return false;
        foreach (NbtCompound item in items.Cast<NbtCompound>())
            if (item.Query<NbtByte>("//Slot").Value is var slot && slot < container.Contents.Length && ReadStack(item) is var stack && IsUsable(stack))
                container[slot] = stack;
        bool isWhole = container.Contents.Count(static stack => stack != null) == items.Count;
        chunk.OnAddTileEntity(container, cell);
        return isWhole;
    }

    private static InventoryTileEntity? Create(NbtCompound tag) => tag.Query<NbtString>("//id").Value switch
    {
        "Chest" => new ChestTileEntity(),
        "Furnace" => CreateFurnace(tag),
        _ => null,
    };

    private static FurnaceTileEntity CreateFurnace(NbtCompound tag)
    {
        int burnTime = Math.Max(0, (int)tag.Query<NbtShort>("//BurnTime").Value);
        int cookTime = Math.Clamp((int)tag.Query<NbtShort>("//CookTime").Value, 0, FurnaceTileEntity.TicksForItem);
        return new FurnaceTileEntity { FurnaceBurnTime = burnTime, CurrentItemBurnTime = burnTime, FurnaceCookTime = cookTime };
    }
}
