namespace Tessaly.Blocks;

// What the player wears.
public abstract partial class InventoryPlayer
{
    /// <summary>Raised after a hit wore the armour.</summary>
    public event Action? ArmorDamaged;

    /// <summary>One slot for each <see cref="ArmorType"/>.</summary>
    public ItemStack?[] ArmorInventory { get; private set; } = new ItemStack?[4];

    public ItemStack?[] ArmorContents => ArmorInventory;

    /// <summary>How many of 25 parts of a damage the armour holds off.</summary>
    public int TotalArmorValue => ArmorInventory.Sum(worn => (worn?.Item as ItemArmor)?.DamageReduceAmount ?? 0);

    public static bool IsWearable(Item? item) => item is ItemArmor or { Id: BlockSet.PUMPKIN_ID };

    /// <summary>A pumpkin makes a helmet.</summary>
    public static ArmorType GetArmorType(Item? item) => item switch
    {
        ItemArmor armor => armor.Type,
        { Id: BlockSet.PUMPKIN_ID } => ArmorType.Helmet,
        _ => throw new InvalidOperationException("Item isn't armor"),
    };

    public ItemStack? ArmorItemInSlot(int index) => ArmorInventory[index];

    /// <summary>Null for an empty slot, and for a pumpkin.</summary>
    public ItemArmor? GetArmorInSlot(int index) => ArmorInventory[index]?.Item as ItemArmor;

    /// <summary>
    /// Puts on one item of a stack from the main slots. What was worn before comes back into the inventory; when there is no
    /// room for it, nothing changes and it returns false.
    /// </summary>
    public bool WearArmor(ItemStack stack)
    {
        var slot = (int)GetArmorType(stack.Item);
        ItemStack? before = ArmorInventory[slot];
        if (GetFirstStackIndex(stack) < 0)
            return false;
        if (stack.StackSize == 1)
        {
            Replace(stack, before);
            ArmorInventory[slot] = stack;
        }
        else
        {
            if (before != null && !AddItemStackToInventory(before))
                return false;
            ArmorInventory[slot] = stack.SplitStack(1);
        }
        DoNotifyInventoryChanged();
        return true;
    }

    /// <summary>Takes a piece off, if there is room for it.</summary>
    public bool RemoveArmor(ArmorType type)
    {
        if (!AddItemStackToInventory(ArmorInventory[(int)type]))
            return false;
        ArmorInventory[(int)type] = null;
        DoNotifyInventoryChanged();
        return true;
    }

    /// <summary>Wears every piece by a quarter of the damage.</summary>
    public void DamageArmor(int damage)
    {
        foreach (ItemStack? worn in ArmorInventory)
            if (worn?.Item is ItemArmor)
                worn.DamageItem(Math.Max(1, damage / 4));
        RemoveSpent(ArmorInventory);
        OnArmorDamaged();
    }

    public void OnArmorDamaged() => ArmorDamaged?.Invoke();
}
