/*
 * Shows a skin as a figure that the mouse turns, with its price, where Init must run before
 * Enabled is set, as it stores the Skin that Buy reads, and Close hides the window before it
 * raises Closed.
 */
using Engine.Widgets;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Store;

/// <summary>Lets the player look at a skin from all sides before buying it.</summary>
public sealed class SkinPreviewWnd : Component, IAnswered
{
    public event Action? Closed;

    public required UIButtonAdv BuyBtn { get; init; }

    public UIButtonAdv EnterButton => BuyBtn;

    public required UIButtonAdv CloseBtn { get; init; }

    public required Label Name { get; init; }

    public required Label Price { get; init; }

    public required Label Hint { get; init; }

    public required PlayerIcon PlayerIcon { get; init; }

    public Skin? Skin { get; private set; }

    public bool Enabled
    {
        get => SceneObject.IsActiveSelf;
        set
        {
            SceneObject.SetActive(value);
            WindowStack.Set(this, value, Close);
        }
    }

    public void Init(int skinIndx, int skinPackIndx)
    {
        StoreManager.Instance.RestorePurchaseCoroutine();
        // Both arguments are places counted from zero, not keys; one out of range throws here,
        // before any text has changed.
        Skin = SkinPackSet.SkinPacks[skinPackIndx].Skins[skinIndx];
        Name.Text = Skin.Name;
        Price.Text = Skin.Price.ToString();
        Hint.Text = Language.Get("SkinListWnd_TurnHint");
        BuyBtn.Text = Language.Get("Store_BUY");
        CloseBtn.Text = Language.Get("Common.Close");
        PlayerIcon.Init(skinIndx, skinPackIndx, playAnimation: false);
        PlayerIcon.RotationByMouse(true);
    }

    public void OnClose() => Closed?.Invoke();

    protected override void OnCreated()
    {
        BuyBtn.Clicked += Buy;
        BuyBtn.Collider.IsAnswer = true;
        CloseBtn.Clicked += Close;
    }

    private void Buy()
    {
        // Closing comes first, so the owner's Resume unlocks its controls before the purchase
        // starts, and a failed purchase can lock them again without being undone.
        Close();
        StoreManager.Instance.Purchase(Skin!.Id);
    }

    private void Close()
    {
        Enabled = false;
        OnClose();
    }
}
