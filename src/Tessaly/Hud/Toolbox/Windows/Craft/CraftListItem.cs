using Tessaly.Blocks;
using Tessaly.UI;

namespace Tessaly.Hud;

/// <summary>A recipe in the list: what comes out, and how many of it the player has.</summary>
public sealed class CraftListItem : ListItem
{
    private static readonly Color Missing = new(0.74f, 0.69f, 0.65f);

    public required ToolBtn ToolBtn { get; init; }

    public bool Selected
    {
        set => Background!.SpriteName = value ? "row-selected" : "row";
    }

    public bool CanBeCrafted
    {
        set => Label.Color = value ? Color.White : Missing;
    }

    public void Init(Recipe recipe, InventoryPlayer inventory)
    {
        ItemStack result = recipe.CraftingResult;
        // Some blocks are placed by an item of another kind.
        ItemStack shown = BlockSet.BlockToItemMap.TryGetValue(result.ItemId, out byte itemId)
            ? new ItemStack(itemId, result.StackSize, result.ItemDurability)
            : result;
        SetValue(recipe);
        Text = shown.DisplayItemName;
        ToolBtn.Init(shown, ToolboxWnd.GetAtlasFunc(shown), 0);
        Selected = false;
        Refresh(inventory);
    }

    public void Refresh(InventoryPlayer inventory)
    {
        Recipe recipe = GetValue<Recipe>()!;
        ItemStack result = recipe.CraftingResult;
        CanBeCrafted = recipe.CanBeCrafted(inventory);
        int held = inventory.GetItemCount(result.ItemId, result.ItemDurability);
        if (held > 0)
            ToolBtn.SetCountLabelText(held.ToString());
        else
            ToolBtn.Count = 0;
    }

    // The labels of a row show more than one colour.
    protected override void OnFirstFrame()
    {
    }
}
