using Tessaly.Texts;

namespace Tessaly.Blocks;

/// <summary>What can be made, and out of what. The order of the components doesn't matter.</summary>
public class Recipe(ItemStack result, CraftGroup group, string key, ItemStack[] components)
{
    /// <summary>A stack of the caller's own.</summary>
    public ItemStack CraftingResult => result.Copy();

    public CraftGroup CraftGroup => group;

    public ItemStack[] Components => components;

    public string Description => Language.Get($"{key}_{result.ItemId}");

    public virtual bool IsWorkBenchNeeded => false;

    public bool CanBeCrafted(InventoryPlayer inventory) =>
        Array.TrueForAll(components, component => GetShortage(component, inventory) <= 0);

    /// <summary>Whether the inventory takes the whole result, once the components have made room.</summary>
    public bool HasRoomIn(InventoryPlayer inventory)
    {
        int emptied = components.Sum(component => inventory.FindComponents(component).Count(part => part.Count == part.Held.StackSize));
        return inventory.GetRoomFor(result) + emptied * result.MaxStackSize >= result.StackSize;
    }

    /// <summary>How many items of each kind are missing.</summary>
    public List<ItemStack> GetShortageRsources(InventoryPlayer inventory)
    {
        var missing = new List<ItemStack>();
        foreach (ItemStack component in components)
            if (GetShortage(component, inventory) is > 0 and var count)
                missing.Add(new ItemStack(component.ItemId, (byte)count, component.MaxDurability));
        return missing;
    }

    private static int GetShortage(ItemStack component, InventoryPlayer inventory) =>
        component.StackSize - inventory.GetItemCount(component.ItemId, component.ItemDurability);
}
