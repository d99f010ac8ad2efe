using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Blocks;

/// <summary>
/// What the local player carries: the main slots, the armour and the hotbar. An entry of the hotbar is a stack that lies in
/// a main slot, the same object, never a copy.
/// </summary>
public abstract partial class InventoryPlayer : IInventory
{
    public const int MaxStackSize = 64;
    public const int MaxHotBarSize = 8;
    private ItemStack? _watchedTool;

    protected InventoryPlayer(PlayerEntity player, int size)
    {
        Player = player;
        MainInventory = new ItemStack?[size];
    }

    /// <summary>Raised after stacks came, went or changed.</summary>
    public event Action? NotifyInventoryChanged;

    public PlayerEntity Player { get; }

    public abstract string Name { get; }

    public ItemStack?[] MainInventory { get; private set; }

    public ItemStack?[] HotBar { get; private set; } = new ItemStack?[MaxHotBarSize];

    /// <summary>The selected entry of the hotbar, or -1 for an empty hand.</summary>
    public int CurrentItemIndex { get; private set; } = -1;

    /// <summary>A spare stack outside the slots. It is gone once it is used up.</summary>
    public ItemStack? ItemStack
    {
        get => field is { StackSize: 0 } ? field = null : field;
        set;
    }

    /// <summary>How many main slots there are.</summary>
    public int MaxSize => MainInventory.Length;

    public int InventoryStackLimit => MaxStackSize;

    public ItemStack?[] Contents => MainInventory;

    /// <summary>The first empty main slot, or -1.</summary>
    public int FirstEmptyStackIndex => Array.IndexOf(MainInventory, null);

    /// <summary>The main slots, followed by the armour.</summary>
    public ItemStack? this[int index]
    {
        get => index < 0 ? null : SlotsOf(ref index)[index];
        set => SlotsOf(ref index)[index] = value;
    }

    /// <summary>
    /// The stack in the hand. A stack that isn't on the hotbar gets the first free entry, or else pushes the others along;
    /// the last entry is never taken for free.
    /// </summary>
    public ItemStack? CurrentItem
    {
        get => (uint)CurrentItemIndex < HotBar.Length ? HotBar[CurrentItemIndex] : null;
        set
        {
            WatchTool(value);
            CurrentItemIndex = value == null ? -1 : FindHotBarEntry(value);
            if (value != null)
                HotBar[CurrentItemIndex] = value;
        }
    }

    /// <summary>Takes over the stacks of a saved game. Missing arrays leave what is there.</summary>
    public void Init(ItemStack?[]? main, ItemStack?[]? armor, ItemStack?[]? hotBar)
    {
        MainInventory = main ?? MainInventory;
        ArmorInventory = armor ?? ArmorInventory;
        HotBar = hotBar ?? HotBar;
        SetPossibilityChangeItemStack(true);
    }

    /// <summary>Whether items are used up and wear out.</summary>
    public void SetPossibilityChangeItemStack(bool canChange) => ItemStack.CanChange = canChange;

    /// <summary>Whether the block leaves something behind when the player breaks it now.</summary>
    public virtual bool CanHarvestBlock(Block block) => false;

    /// <summary>How many times longer than usual digging takes with what is in the hand.</summary>
    public virtual float GetCurrentToolDigModifier(Block block) => 1f;

    /// <summary>The seconds that it takes to break the block with what is in the hand.</summary>
    public virtual float GetCurrentToolDigTime(Block block) => Globals.DigTime;

    public float GetStrengthVsBlock(Block block) => CurrentItem?.GetStrVsBlock(block) ?? 1f;

    public int GetDamageVsEntity(Entity entity) => CurrentItem?.GetDamageVsEntity(entity) ?? 1;

    /// <summary>The first slot with equal items and room for more, or -1.</summary>
    public int GetFirstAvailableStackIndex(ItemStack stack) => Array.FindIndex(MainInventory, held => Takes(held, stack));

    /// <summary>The slot with this very stack, or -1.</summary>
    public int GetFirstStackIndex(ItemStack stack) => Array.IndexOf(MainInventory, stack);

    /// <summary>The first slot with that item in any wear or variant, or -1.</summary>
    public int GetInventorySlotContainItem(byte itemId) => Array.FindIndex(MainInventory, held => held?.ItemId == itemId);

    public int GetInventorySlotContainItem(Item item) => GetInventorySlotContainItem(item.Id);

    public bool HasItem(byte itemId) => GetInventorySlotContainItem(itemId) >= 0;

    /// <summary>An equal stack is worn or carried.</summary>
    public bool HasItemStack(ItemStack stack) => ArmorInventory.Concat(MainInventory).Any(held => held?.IsItemEqual(stack) == true);

    /// <summary>How many such items there are. The wear of a tool doesn't matter, the variant of other items does.</summary>
    public int GetItemCount(byte itemId, short durability)
    {
        int count = 0;
        foreach (ItemStack? held in MainInventory)
            if (held?.ItemId == itemId && (!held.HasSubtypes || held.ItemDurability == durability))
                count += held.StackSize;
        return count;
    }

    /// <summary>There is room for at least one item of the stack.</summary>
    public bool CanPutToInventory(ItemStack stack) => GetRoomFor(stack) > 0;

    /// <summary>How many items like those of the stack would fit.</summary>
    public int GetRoomFor(ItemStack stack)
    {
        int room = 0;
        foreach (ItemStack? held in MainInventory)
        {
            if (held == null)
                room += stack.MaxStackSize;
            else if (Takes(held, stack))
                room += held.MaxStackSize - held.StackSize;
        }
        return room;
    }

    /// <summary>
    /// Stores what fits, first on top of equal items. The rest stays on the stack. Returns whether anything was stored.
    /// </summary>
    public bool AddItemStackToInventory(ItemStack? stack)
    {
        if (stack?.Item == null)
            return false;
        int before = stack.StackSize;
        while (stack.StackSize > 0 && StorePartialItemStack(stack) is var rest && rest < stack.StackSize)
            stack.StackSize = rest;
        return stack.StackSize < before;
    }

    /// <summary>Stores as many such items as one slot takes, and returns how many remain. The stack itself is left as it is.</summary>
    public byte StorePartialItemStack(ItemStack stack)
    {
        int slot = stack.IsStackable ? GetFirstAvailableStackIndex(stack) : -1;
        if (slot < 0)
            slot = FirstEmptyStackIndex;
        if (slot < 0)
            return stack.StackSize;
        if (MainInventory[slot] is not { } held)
        {
            held = stack.Copy(0);
            MainInventory[slot] = held;
            AddItemStackToHotBar(held);
        }
        return (byte)(stack.StackSize - held.IncreaseItemCount(stack.StackSize));
    }

    /// <summary>Gives a stack of the main slots the first free entry, if there is one.</summary>
    public void AddItemStackToHotBar(ItemStack stack)
    {
        int free = Array.IndexOf(HotBar, null);
        if (free >= 0)
            HotBar[free] = stack;
    }

    /// <summary>Frees the first entry by pushing the others along, over the one at the index.</summary>
    public void ShiftHotBarItems(int index)
    {
        Array.Copy(HotBar, 0, HotBar, 1, index);
        HotBar[0] = null;
    }

    /// <summary>Throws a stack of the main slots away.</summary>
    public bool RemoveItemStackFromInventory(ItemStack? stack)
    {
        int index = stack == null ? -1 : GetFirstStackIndex(stack);
        if (index < 0)
            return false;
        Clear(index);
        stack!.StackSize = 0;
        return true;
    }

    /// <summary>Puts another stack where this one lies, on the hotbar too.</summary>
    public bool Replace(ItemStack stack, ItemStack? replacement)
    {
        int index = GetFirstStackIndex(stack);
        if (index < 0)
            return false;
        MainInventory[index] = replacement;
        int entry = Array.IndexOf(HotBar, stack);
        if (entry >= 0)
            HotBar[entry] = replacement;
        return true;
    }

    public ItemStack? DecreaseStackSize(int index, byte count)
    {
        if (this[index] is not { } stack)
            return null;
        if (count < stack.StackSize)
            return stack.SplitStack(count);
        if (!Replace(stack, null))
            this[index] = null;
        return stack;
    }

    /// <summary>Takes the items for a craft out of the main slots.</summary>
    public void DecreaseStackSize(ItemStack component)
    {
        foreach ((ItemStack held, byte count) in FindComponents(component))
        {
            held.StackSize -= count;
            if (held.StackSize == 0)
                Replace(held, null);
        }
    }

    /// <summary>The stacks from which a craft takes this component, and how many items of each.</summary>
    public IEnumerable<(ItemStack Held, byte Count)> FindComponents(ItemStack component)
    {
        int needed = component.StackSize;
        foreach (ItemStack? held in MainInventory)
        {
            if (held?.ItemId != component.ItemId)
                continue;
            byte count = (byte)Math.Min(needed, held.StackSize);
            needed -= count;
            yield return (held, count);
        }
    }

    public void Clear(int index)
    {
        if (MainInventory[index] is { } stack)
            Replace(stack, null);
    }

    public void Clear()
    {
        Array.Clear(MainInventory);
        Array.Clear(ArmorInventory);
        Array.Clear(HotBar);
    }

    /// <summary>Drops what is used up or worn out. To be called after every use of an item.</summary>
    public void CheckInventoryItems()
    {
        RemoveSpent(MainInventory);
        RemoveSpent(ArmorInventory);
        RemoveSpent(HotBar);
        DoNotifyInventoryChanged();
    }

    public void DoNotifyInventoryChanged() => NotifyInventoryChanged?.Invoke();

    private static void RemoveSpent(ItemStack?[] slots)
    {
        for (int i = 0; i < slots.Length; i++)
            if (slots[i] is { NeedToRemove: true })
                slots[i] = null;
    }

    private static bool Takes(ItemStack? held, ItemStack stack) =>
        held != null && held.IsItemEqual(stack) && held.IsStackable && held.StackSize < held.MaxStackSize;

    private int FindHotBarEntry(ItemStack stack)
    {
        int entry = Array.IndexOf(HotBar, stack);
        if (entry < 0)
            entry = Array.IndexOf(HotBar, null, 0, HotBar.Length - 1);
        if (entry >= 0)
            return entry;
        ShiftHotBarItems(HotBar.Length - 1);
        return 0;
    }

    // A tool that breaks vanishes from the hand at once.
    private void WatchTool(ItemStack? stack)
    {
        if (_watchedTool != null)
            _watchedTool.ItemDamaged -= CheckInventoryItems;
        _watchedTool = stack is { IsItemStackDamageable: true } ? stack : null;
        if (_watchedTool != null)
            _watchedTool.ItemDamaged += CheckInventoryItems;
    }

    private ItemStack?[] SlotsOf(ref int index)
    {
        if (index < MainInventory.Length)
            return MainInventory;
        index -= MainInventory.Length;
        return ArmorInventory;
    }
}
