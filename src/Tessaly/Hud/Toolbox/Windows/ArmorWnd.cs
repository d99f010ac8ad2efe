using Tessaly.Ads;
using Tessaly.Blocks;
using Tessaly.Store;

namespace Tessaly.Hud;

/// <summary>What the player wears, beside what there is to wear. A click puts a piece on or takes it off. No button leads here.</summary>
public sealed class ArmorWnd : ToolboxWnd
{
    public required Palette Palette { get; init; }

    public required PlayerIcon PlayerIcon { get; init; }

    public required ArmorIcons ArmorIcons { get; init; }

    public override Toolbox.WindowType WindowType => Toolbox.WindowType.Armor;

    public override LocationType LocationType => LocationType.Armor;

    /// <summary>Makes the figure, the slots and the palette show the inventory.</summary>
    public void Initialize()
    {
        PlayerIcon.Init(playAnimation: true);
        PlayerIcon.SetItemGO(InventoryPlayer.CurrentItem);
        foreach (ArmorType type in Enum.GetValues<ArmorType>())
            ShowWorn(type);
        InitPalette([.. InventoryPlayer.Contents.Where(stack => InventoryPlayer.IsWearable(stack?.Item))], Palette);
    }

    /// <summary>Puts on one piece of a stack of the inventory, if there is room for the one that it replaces.</summary>
    public void SetArmor(ItemStack stack)
    {
        if (InventoryPlayer.WearArmor(stack))
            ShowWorn(InventoryPlayer.GetArmorType(stack.Item));
    }

    /// <summary>Takes off the piece of a slot, if there is room for it.</summary>
    public void ClearArmorIcon(ToolBtn button)
    {
        ArmorType type = InventoryPlayer.GetArmorType(button.ItemStack?.Item);
        if (InventoryPlayer.RemoveArmor(type))
            ClearArmorIcon(type);
    }

    public void ClearArmorIcon(ArmorType type)
    {
        PlayerIcon.RemoveArmor(type);
        ArmorIcons.ClearIcon(type);
    }

    private void ShowWorn(ArmorType type)
    {
        if (InventoryPlayer.ArmorContents[(int)type] is not { Item: { } item } stack)
        {
            ClearArmorIcon(type);
            return;
        }
        if (item is ItemArmor armor)
            PlayerIcon.WearArmor(type, armor.Material.Type);
        else
            PlayerIcon.WearArmor(stack);
        ArmorIcons.SetArmor(stack, GetAtlasFunc(stack), type);
    }
}
