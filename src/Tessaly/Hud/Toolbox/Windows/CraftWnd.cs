/*
 * Shows the recipes of one group as rows and keeps one of them selected. SetRecipesList and the
 * group buttons both lead to ShowGroup, which refills the pool and then selects the first row;
 * selecting a row fills the description and the craft button. OnCreated has to run before
 * SetRecipesList or Initialize, because it creates the pool that both use. Pressing the craft
 * button raises one of two events, and after CraftButtonClicked the rows and counts are read
 * again, so its listener has to finish the craft within the call.
 */
using Engine.Widgets;
using Tessaly.Ads;
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.Sounds;
using Tessaly.UI;

namespace Tessaly.Hud;

/// <summary>
/// Lists what can be made, one group at a time, with what it takes. It changes no inventory: whoever listens does the craft.
/// </summary>
public sealed class CraftWnd : ToolboxWnd
{
    private const int MaxIdleRows = 50;
    private SceneObjectPool<CraftListItem> _craftListItemsCache = null!;
    private IReadOnlyList<Recipe> _recipes = [];
    private Recipe? _selectedRecipe;
    private CraftGroup _selectedCraftGroup;

    /// <summary>There is everything for this recipe.</summary>
    public event Action<Recipe>? CraftButtonClicked;

    /// <summary>These items are missing.</summary>
    public event Action<List<ItemStack>>? CraftShortageRsources;

    public override Toolbox.WindowType WindowType => Toolbox.WindowType.Craft;

    public override LocationType LocationType => LocationType.Craft;

    public CraftButton CraftButton { get; set; } = null!;

    public Label Description { get; set; } = null!;

    public UIScrollViewAdv ScrollView { get; set; } = null!;

    /// <summary>Places the rows.</summary>
    public Grid Rows { get; set; } = null!;

    /// <summary>The button of each group that is offered.</summary>
    public Dictionary<CraftGroup, UIButtonAdv> GroupButtons { get; } = [];

    /// <summary>Offers other recipes, the blocks first.</summary>
    public void SetRecipesList(IReadOnlyList<Recipe> recipes)
    {
        _recipes = recipes;
        ShowGroup(CraftGroup.Block);
    }

    /// <summary>Shows what the inventory allows now.</summary>
    public void Initialize()
    {
        foreach (CraftListItem row in _craftListItemsCache)
            row.Refresh(InventoryPlayer);
        CraftButton.Init(_selectedRecipe, InventoryPlayer);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _craftListItemsCache = new SceneObjectPool<CraftListItem>(ToolboxWindows.Recipe, Rows.SceneObject, 0, MaxIdleRows);
        CraftButton.Clicked += CraftButtonOnClicked;
        // The buttons have to be in GroupButtons by now, as one added later gets no handler here.
        // Each pass has its own group variable, so each handler keeps the group of its own button.
        foreach ((CraftGroup group, UIButtonAdv button) in GroupButtons)
            button.Clicked += () => CraftTypeButtonOnClick(group);
    }

    private void CraftTypeButtonOnClick(CraftGroup group)
    {
        // Pressing the group that is already shown changes nothing, so the selection and the
        // scroll position stay.
        if (group != _selectedCraftGroup)
            ShowGroup(group);
    }

    private void ShowGroup(CraftGroup selected)
    {
        _selectedCraftGroup = selected;
        foreach ((CraftGroup group, UIButtonAdv button) in GroupButtons)
            button.SetFace(group == selected ? "button-blue" : "button-quiet");
        // The rows of the previous group go back first, or they would stay in the list among the
        // new ones.
        _craftListItemsCache.PutAll();
        int index = 0;
        foreach (Recipe recipe in _recipes)
        {
            if (recipe.CraftGroup != selected)
                continue;
            CraftListItem row = _craftListItemsCache.Get();
            row.SceneObject.Name = index++.ToString("0000");
            row.DragScrollView.ScrollView = ScrollView;
            row.OnClick += RecipeListItemOnOnClick;
            row.Init(recipe, InventoryPlayer);
        }
        Rows.Reposition();
        ScrollView.ResetPosition();
        SelectFirst();
    }

    private void SelectFirst()
    {
        if (_craftListItemsCache.FirstOrDefault() is { } first)
        {
            RecipeListItemOnOnClick(first);
            return;
        }
        // A group without recipes must not keep the previous recipe, or the craft button would
        // still make it. With null, a press returns at once.
        _selectedRecipe = null;
        Description.Text = "";
        CraftButton.Init(null, InventoryPlayer);
    }

    private void RecipeListItemOnOnClick(ListItem chosen)
    {
        Audio.PlayButtonClick();
        _selectedRecipe = chosen.GetValue<Recipe>()!;
        Description.Text = _selectedRecipe.Description;
        CraftButton.Init(_selectedRecipe, InventoryPlayer);
        // Goes over the other rows too, so the one chosen before loses its mark.
        foreach (CraftListItem row in _craftListItemsCache)
            row.Selected = row == chosen;
    }

    private void CraftButtonOnClicked()
    {
        if (_selectedRecipe is not { } recipe)
            return;
        Audio.PlayButtonClick();
        // Tested again at the press, since the face of the button is only as recent as its last
        // Init.
        if (!recipe.CanBeCrafted(InventoryPlayer))
        {
            CraftShortageRsources?.Invoke(recipe.GetShortageRsources(InventoryPlayer));
            return;
        }
        CraftButtonClicked?.Invoke(recipe);
        Initialize();
    }
}
