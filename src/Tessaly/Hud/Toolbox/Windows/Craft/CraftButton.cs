/*
 * Draws one recipe against the player's inventory, with its result, its component slots and the
 * face of the button, and passes a press on through Clicked without testing whether the craft is
 * possible.
 */
using Tessaly.Blocks;
using Tessaly.UI;

namespace Tessaly.Hud;

/// <summary>Shows what a recipe makes and what it takes, and asks for the craft.</summary>
public sealed class CraftButton : Component
{
    private const int CountedItems = 100;

    public event Action? Clicked;

    public required UIButtonAdv Button { get; init; }

    public required ToolBtn Result { get; init; }

    /// <summary>A slot for each component that a recipe can have.</summary>
    public required ToolBtn[] Items { get; init; }

    public void Init(Recipe? recipe, InventoryPlayer inventory)
    {
        ItemStack? result = recipe?.CraftingResult;
        ToolboxWnd.ShowStack(Result, result);
        for (int i = 0; i < Items.Length; i++)
        {
            // Without a recipe this compares with null, which gives false, so each slot is hidden
            // and cleared. With 2 components, the slots from index 2 on are.
            bool isNeeded = i < recipe?.Components.Length;
            Items[i].SceneObject.SetActive(isNeeded);
            if (isNeeded)
                ShowComponent(Items[i], recipe!.Components[i], inventory);
            else
                Items[i].Clear();
        }
        Button.SetFace(recipe?.CanBeCrafted(inventory) == true && recipe.HasRoomIn(inventory) ? "button" : "button-quiet");
    }

    public void OnClick() => Clicked?.Invoke();

    protected override void OnCreated() => Button.Clicked += OnClick;

    private static void ShowComponent(ToolBtn slot, ItemStack component, InventoryPlayer inventory)
    {
        int held = inventory.GetItemCount(component.ItemId, component.ItemDurability);
        slot.Init(component, ToolboxWnd.GetAtlasFunc(component), 0);
        // Only the text is capped: 99 held reads 99, 100 reads 99+. The colour below compares the
        // real count, so 110 held of 120 needed still shows Trouble.
        slot.SetCountLabelText($"{(held < CountedItems ? held : "99+")}/{component.StackSize}");
        slot.CountLbl.Color = held < component.StackSize ? CraftDescriptionSection.Trouble : Color.White;
    }
}
