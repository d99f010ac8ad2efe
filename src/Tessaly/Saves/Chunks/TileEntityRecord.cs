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

    /// <summary>Announces the containers of a tree, filled as they were.</summary>
    public static void Read(NbtFile file, Chunk chunk)
    {
        if (file.TryQuery<NbtList>("//Level/" + ListName) is not { ElementType: NbtTagType.Compound } list)
            return;
        foreach (NbtCompound tag in list.Cast<NbtCompound>())
        {
            if (Create(tag) is not { } container)
                continue;
            var cell = new Vector3i(tag.Query<NbtInt>("//x").Value, tag.Query<NbtInt>("//y").Value, tag.Query<NbtInt>("//z").Value);
            // Without its block a furnace would burn on unseen, and put a furnace in the place of whatever stands there.
            if (chunk.GetBlock(Chunk.ToLocalPosition(cell)).HasTileEntity)
                chunk.OnAddTileEntity(container, cell);
        }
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

    private static InventoryTileEntity? Create(NbtCompound tag)
    {
        if (tag.TryQuery<NbtCompound>("//" + ItemsName) is not { } items)
            return null;
        InventoryTileEntity container;
        switch (tag.Query<NbtString>("//id").Value)
        {
            case "Chest":
                container = new ChestTileEntity();
                break;
            case "Furnace":
                int burnTime = Math.Max(0, (int)tag.Query<NbtShort>("//BurnTime").Value);
                int cookTime = Math.Clamp((int)tag.Query<NbtShort>("//CookTime").Value, 0, FurnaceTileEntity.TicksForItem);
                container = new FurnaceTileEntity { FurnaceBurnTime = burnTime, CurrentItemBurnTime = burnTime, FurnaceCookTime = cookTime };
                break;
            default:
                return null;
        }
        foreach (NbtCompound item in items.Cast<NbtCompound>())
            if (item.Query<NbtByte>("//Slot").Value is var slot && slot < container.Contents.Length && ReadStack(item) is var stack && IsUsable(stack))
                container[slot] = stack;
        return container;
    }
}
