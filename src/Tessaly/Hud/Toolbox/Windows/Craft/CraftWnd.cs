/*
 * Runs the crafting list: SetRecipesList stores the recipes and fills the rows for one group, a
 * click on a row makes its recipe the selected one, and ShowSelected draws that on the button and
 * in the description. A press of the craft button ends in one of two events, depending on whether
 * the inventory holds the components. The listener has to change the inventory before its handler
 * returns, because Initialize reads it right afterwards. The selected recipe and the pool of rows
 * are the state that these steps share.
 */
using Tessaly.Ads;
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.Sounds;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Hud;

/// <summary>
/// Lists what can be made, one group at a time, with what it takes. It changes no inventory: whoever listens does the craft.
/// </summary>
public sealed class CraftWnd : ToolboxWnd
{
    private const int MaxIdleRows = 50;
    private IReadOnlyList<Recipe> _recipes = [];
    private Recipe? _selectedRecipe;
    private CraftGroup _selectedCraftGroup;
    /// <summary>
    /// Set after a craft and back to null when a row is chosen. A comparison with null is false, so
    /// a shortage is then reported at once.
    /// </summary>
    private double? _craftedAt;

    /// <summary>There is everything for this recipe.</summary>
    public event Action<Recipe>? CraftButtonClicked;

    /// <summary>These items are missing.</summary>
    public event Action<List<ItemStack>>? CraftShortageRsources;

    public override Toolbox.WindowType WindowType => Toolbox.WindowType.Craft;

    public override LocationType LocationType => LocationType.Craft;

    public required CraftButton CraftButton { get; init; }

    public required CraftDescriptionSection CraftDescriptionSection { get; init; }

    public required CraftRecipesList CraftRecipesList { get; init; }

    /// <summary>The button of each group that is offered.</summary>
    public required IReadOnlyDictionary<CraftGroup, UIButtonAdv> GroupButtons { get; init; }

    /// <summary>
    /// Created on first use, since a field initializer would run before CraftRecipesList is set.
    /// </summary>
    private SceneObjectPool<CraftListItem> Rows => field ??= new(ToolboxWindows.Recipe, CraftRecipesList.Table.SceneObject, 0, MaxIdleRows);

    /// <summary>Offers other recipes, the blocks first.</summary>
    public void SetRecipesList(IReadOnlyList<Recipe> recipes)
    {
        _recipes = recipes;
        // Bypasses the check in CraftTypeButtonOnClick, so new recipes appear even when the blocks
        // are already the selected group.
        InitRecipesList(CraftGroup.Block);
    }

    /// <summary>Shows what the inventory allows now.</summary>
    public void Initialize()
    {
        // Refreshes the rows in place instead of filling them again, so the scroll position and
        // the selection outlast a craft.
        ReInitRecipesList();
        ShowSelected();
    }

    public void SetSelectedCraftTypeButton(CraftGroup selected)
    {
        foreach ((CraftGroup group, UIButtonAdv button) in GroupButtons)
            button.SetFace(group == selected ? "button-blue" : "button-quiet");
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        CraftButton.Clicked += CraftButtonOnClicked;
        foreach ((CraftGroup group, UIButtonAdv button) in GroupButtons)
            button.Clicked += () => CraftTypeButtonOnClick(group);
    }

    private void CraftTypeButtonOnClick(CraftGroup group)
    {
        if (group != _selectedCraftGroup)
            InitRecipesList(group);
    }

    private void InitRecipesList(CraftGroup selected)
    {
        _selectedCraftGroup = selected;
        SetSelectedCraftTypeButton(selected);
        Rows.PutAll();
        int index = 0;
        foreach (Recipe recipe in _recipes)
        {
            if (recipe.CraftGroup != selected)
                continue;
            CraftListItem row = Rows.Get();
            // The padding keeps text order equal to number order: 0002 sorts before 0010, while 2
            // would sort after 10.
            row.SceneObject.Name = index++.ToString("0000");
            row.DragScrollView.ScrollView = CraftRecipesList.ScrollView;
            row.OnClick += RecipeListItemOnOnClick;
            row.Init(recipe, InventoryPlayer);
        }
        CraftRecipesList.Reposition();
        CraftRecipesList.ResetDraggablePanel();
        SelectFirst();
    }

    private void ReInitRecipesList()
    {
        foreach (CraftListItem row in Rows)
            row.Refresh(InventoryPlayer);
    }

    private void SelectFirst()
    {
        if (Rows.FirstOrDefault() is { } first)
        {
            // Takes the same path as a click, so the first recipe is also drawn, its row is marked
            // and _craftedAt is cleared.
            RecipeListItemOnOnClick(first);
            return;
        }
        _selectedRecipe = null;
        ShowSelected();
    }

    private void ShowSelected()
    {
        CraftButton.Init(_selectedRecipe, InventoryPlayer);
        // Planks and torches may be clicked quickly, but nobody wants two picks.
        CraftButton.Button.Collider.IsClickedOnce = _selectedRecipe is { CraftingResult.IsStackable: false };
        // Warns only when the components suffice and room alone is lacking. Missing components
        // already show in the counts of the slots, so the description stays.
        if (_selectedRecipe is { } recipe && recipe.CanBeCrafted(InventoryPlayer) && !recipe.HasRoomIn(InventoryPlayer))
            CraftDescriptionSection.Warn(Language.Get("Toolbox_NoRoom"));
        else
            CraftDescriptionSection.Text = _selectedRecipe?.Description ?? "";
    }

    private void RecipeListItemOnOnClick(ListItem chosen)
    {
        Audio.PlayButtonClick();
        _selectedRecipe = chosen.GetValue<Recipe>()!;
        _craftedAt = null;
        ShowSelected();
        foreach (CraftListItem row in Rows)
            row.Selected = row == chosen;
    }

    private void CraftButtonOnClicked()
    {
        if (_selectedRecipe is not { } recipe)
            return;
        Audio.PlayButtonClick();
        if (!recipe.CanBeCrafted(InventoryPlayer))
        {
            // Whoever has just made the last one often clicks once more, and lacks nothing.
            if (!(Time.Now < _craftedAt + Clicks.LongestHaste))
                CraftShortageRsources?.Invoke(recipe.GetShortageRsources(InventoryPlayer));
            Logger.Log(Logger.LogComponents.GUI, "selected recipe is not null");
            return;
        }
        CraftButtonClicked?.Invoke(recipe);
        // Initialize doesn't choose a row anew, so this time is still there at the next press of
        // the button.
        _craftedAt = Time.Now;
        Initialize();
        Logger.Log(Logger.LogComponents.GUI, "Initialize");
    }
}
