using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Blocks;

/// <summary>
/// Some items of one kind. Stacks are objects with an identity: a slot of the hotbar shows the very stack that lies in a
/// slot of the inventory. Main thread only.
/// </summary>
public sealed class ItemStack(byte itemId, byte count = 1, short durability = 0)
{
    static ItemStack() => Application.Stopped += static () => CanChange = false;

    /// <summary>All uses of the item in these stacks are left.</summary>
    public ItemStack(Item item, byte count = 1) : this(item.Id, count, item.MaxDurability)
    {
    }

    public ItemStack(Item item, byte count, short durability) : this(item.Id, count, durability)
    {
    }

    public ItemStack(Block block, byte count = 1) : this(block.Id, count)
    {
    }

    /// <summary>What a block of that variant leaves behind.</summary>
    public ItemStack(Block block, byte count, byte variant) : this(block.IdDropped(variant), count, variant)
    {
    }

    /// <summary>Raised whenever a use wears the item.</summary>
    public event Action? ItemDamaged;

    /// <summary>False in creative games, where nothing is used up and nothing wears.</summary>
    public static bool CanChange { get; set; }

    public byte ItemId { get; } = itemId;

    public byte StackSize { get; set; } = count;

    /// <summary>The uses left of an item that wears; the variant of any other.</summary>
    public short ItemDurability { get; private set; } = durability;

    /// <summary>Null for an id that no item bears.</summary>
    public Item? Item => ItemSet.Instance[ItemId];

    public int MaxStackSize => Item?.MaxStackSize ?? 0;

    public short MaxDurability => Item?.MaxDurability ?? 0;

    public bool HasSubtypes => Item?.HasSubtypes ?? false;

    public string ItemName => Item?.GetName(this) ?? "";

    public string DisplayItemName => Item?.GetDisplayName(this) ?? "";

    public bool IsItemStackDamageable => CanChange && Item is { IsDamageable: true };

    public bool IsItemDamaged => IsItemStackDamageable && ItemDurability < MaxDurability;

    public bool IsStackable => MaxStackSize >= 2 && !IsItemDamaged;

    /// <summary>Used up or worn out.</summary>
    public bool NeedToRemove => StackSize == 0 || (IsItemStackDamageable && ItemDurability == 0);

    public int ItemDamageForDisplay => ItemDurability;

    public static ItemStack? CopyItemStack(ItemStack? stack) => stack?.Copy();

    public ItemStack Copy() => Copy(StackSize);

    public ItemStack Copy(byte count) => new(ItemId, count, ItemDurability);

    /// <summary>The same item with the same wear or variant, however many there are.</summary>
    public bool IsItemEqual(ItemStack other) => ItemId == other.ItemId && ItemDurability == other.ItemDurability;

    /// <summary>Adds at most what the stack still takes, and returns how many that were.</summary>
    public byte IncreaseItemCount(int count)
    {
        int added = Math.Clamp(MaxStackSize - StackSize, 0, count);
        StackSize += (byte)added;
        return (byte)added;
    }

    public void DecreaseItemCount(int count)
    {
        if (CanChange)
            StackSize = (byte)Math.Max(0, StackSize - count);
    }

    public ItemStack SplitStack(byte count)
    {
        count = Math.Min(count, StackSize);
        StackSize -= count;
        return Copy(count);
    }

    public void DamageItem(int damage)
    {
        if (IsItemStackDamageable)
            DecreaseItemDurability(damage);
    }

    /// <summary>Stops at 0 before it tells anybody, so that listeners see a tool that is worn out.</summary>
    public void DecreaseItemDurability(int damage)
    {
        if (!CanChange)
            return;
        ItemDurability = (short)Math.Max(0, ItemDurability - damage);
        DoItemDamage();
    }

    public void DoItemDamage() => ItemDamaged?.Invoke();

    public float GetStrVsBlock(Block block) => Item?.GetStrengthVsBlock(block) ?? 1f;

    public bool CanHarvestBlock(Block block) => Item?.CanHarvestBlock(block) ?? false;

    public int GetDamageVsEntity(Entity entity) => Item?.GetDamageVsEntity(entity) ?? 1;

    public void HitEntity(LivingEntity entity, PlayerEntity player) => Item?.HitEntity(this, entity, player);

    public void OnBlockDestroyed(Map map, byte blockId, Vector3i position) =>
        Item?.OnBlockDestroyed(map, this, blockId, position);

    /// <summary>Uses the item on an entity. True when it did something.</summary>
    public bool OnItemUse(Map map, Entity entity) => Item?.OnItemUse(map, this, entity) ?? false;

    /// <summary>Uses the item on what the ray meets.</summary>
    public void OnItemUse(Map map, Ray ray) => Item?.OnItemUse(map, this, ray);

    public ItemStack OnFoodEaten(PlayerEntity player) => Item?.OnEaten(this, player) ?? this;

    public override string ToString() => $"{StackSize} x {ItemName} ({ItemId}:{ItemDurability})";
}
