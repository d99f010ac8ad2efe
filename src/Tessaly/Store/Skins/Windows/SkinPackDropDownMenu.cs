using Engine.Widgets;
using Tessaly.Foundation;
using Tessaly.Sounds;
using Tessaly.UI;

namespace Tessaly.Store;

/// <summary>The choice of the pack in the skins window: a button that shows it, and a list that drops down.</summary>
public sealed class SkinPackDropDownMenu : Component
{
    private readonly List<SkinPackItemView> _rows = [];

    public event Action<SkinPackItemView>? ItemSelected;

    public required UIButtonAdv Button { get; init; }

    public required Sprite Icon { get; init; }

    public required Label Name { get; init; }

    public required Sprite Arrow { get; init; }

    public required SceneObject DropDownList { get; init; }

    /// <summary>Lies behind the rows, and is as long as they are.</summary>
    public required Sprite ListBackground { get; init; }

    public required Grid Container { get; init; }

    /// <summary>True while the list is open.</summary>
    public bool IsShoving
    {
        get => DropDownList.IsActiveSelf;
        set
        {
            DropDownList.SetActive(value);
            Arrow.SpriteName = value ? "dropbox_arrow_up" : "dropbox_arrow_down";
        }
    }

    /// <summary>The pack's place in <see cref="SkinPackSet.SkinPacks"/>, which need not be that of its row.</summary>
    public int SelectedIndex { get; private set; }

    public SkinPackItemView? SelectedItem { get; private set; }

    public IReadOnlyList<SkinPackItemView> Rows => _rows;

    /// <summary>Lists the packs, as soon as the wallet is known.</summary>
    public void SetEnabled(bool enabled)
    {
        StoreManager store = StoreManager.Instance;
        HideDropDown();
        store.MarketUpdated -= OnMarketUpdated;
        if (!enabled)
            return;
        SelectedIndex = SkinHelper.GetCurrentSkinPackIndx();
        Logger.Log(Logger.LogComponents.Market, store.IsInitialized ? "The skin packs are listed" : "The skin packs wait for the market");
        if (store.IsInitialized)
            InitItems();
        else
            store.MarketUpdated += OnMarketUpdated;
    }

    public void HideDropDown() => IsShoving = false;

    public void SetVisible(bool visible) => Button.Enabled = visible;

    public void SetButtonsState(bool state) => Button.Collider.IsEnabled = state;

    /// <summary>Selects the pack at a place of the table. If it has no row, the list opens for the player to choose.</summary>
    public void SetSelectedItemIndex(int indx) =>
        SelectOrOpen(_rows.FindLast(row => row.SkinPack == SkinPackSet.SkinPacks.ElementAtOrDefault(indx)));

    /// <summary>The same by a pack's key.</summary>
    public void SetSelectedItem(string id) => SelectOrOpen(_rows.Find(row => row.SkinPack.Id == id));

    protected override void OnCreated()
    {
        Button.Collider.IsClickedOnce = true;
        Button.Clicked += OnButtonClicked;
    }

    protected override void OnDisabled() => StoreManager.Instance.MarketUpdated -= OnMarketUpdated;

    private void OnMarketUpdated()
    {
        StoreManager.Instance.MarketUpdated -= OnMarketUpdated;
        SkinPackSet.UpdateAvailableSkinPacks();
        InitItems();
    }

    private void InitItems()
    {
        _rows.ForEach(row => row.SceneObject.DestroyNow());
        _rows.Clear();
        foreach (SkinPack pack in SkinPackSet.SkinPacks)
        {
            if (StoreManager.Instance.GetItem(pack.Id) == null && !pack.IsUnlocked)
                continue;
            SkinPackItemView row = SkinTemplates.PackRow.Clone<SkinPackItemView>(Container.SceneObject);
            row.Init(pack, _rows.Count);
            row.Clicked += Select;
            _rows.Add(row);
        }
        Container.Reposition();
        ListBackground.Height = (int)(_rows.Count * Container.CellHeight) + 2 * SkinTemplates.ListRim;
    }

    private void SelectOrOpen(SkinPackItemView? row)
    {
        if (row == null)
            IsShoving = true;
        else
            Select(row);
    }

    private void Select(SkinPackItemView row)
    {
        SelectedIndex = SkinPackSet.GetSkinPackIndex(row.SkinPack);
        SelectedItem = row;
        _rows.ForEach(other => other.IsSelected = other == row);
        HideDropDown();
        Icon.SpriteName = row.Icon.SpriteName;
        Name.Text = row.Name.Text;
        Audio.PlayButtonClick();
        ItemSelected?.Invoke(row);
    }

    private void OnButtonClicked()
    {
        IsShoving = !IsShoving;
        _rows.ForEach(row => row.UpdateSkinPackAppearance());
        Audio.PlayButtonClick();
    }
}
