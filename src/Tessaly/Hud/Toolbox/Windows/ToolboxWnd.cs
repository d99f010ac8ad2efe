using System.Diagnostics.CodeAnalysis;
using Engine.Widgets;
using Tessaly.Ads;
using Tessaly.Blocks;
using Tessaly.Sounds;
using Tessaly.UI;

namespace Tessaly.Hud;

/// <summary>A window above the hotbar. One is open at a time.</summary>
public abstract class ToolboxWnd : Component
{
    private const float Margin = 8f;

    public static event Action? CloseButtonClicked;

    /// <summary>The window was pressed beside its slots and buttons, or let go.</summary>
    public event Action<bool>? BackgroundPressed;

    public static Toolbox.WindowType ActiveWindow => WindowStack.Find<ToolboxWnd>()?.WindowType ?? Toolbox.WindowType.None;

    public static bool IsShowing => ActiveWindow != Toolbox.WindowType.None;

    /// <summary>The atlas with the icon of a stack.</summary>
    [AllowNull]
    public static Func<ItemStack, SpriteAtlas> GetAtlasFunc { get => field ?? throw NoToolbox(); set; }

    [AllowNull]
    public static InventoryPlayer InventoryPlayer { get => field ?? throw NoToolbox(); set; }

    public required ToolboxFrame Frame { get; init; }

    public Sprite BackgroundOuter => Frame.Background;

    public UIButtonAdv CloseButton => Frame.CloseButton;

    /// <summary>The title.</summary>
    public Label Label => Frame.Title;

    /// <summary>What the window stands on.</summary>
    public Sprite? Hotbar { get; set; }

    public abstract Toolbox.WindowType WindowType { get; }

    public virtual LocationType LocationType => LocationType.None;

    public virtual bool Enabled
    {
        get => SceneObject.IsActiveSelf;
        set
        {
            WindowStack.Set(this, value);
            if (value == SceneObject.IsActiveSelf)
                return;
            SceneObject.SetActive(value);
            AdsManager.HideAllBannerAds(AdsManager.LastAdPivot == AdPivot.BottomCentered);
        }
    }

    public static void OnCloseButtonClicked()
    {
        Audio.PlayButtonClick();
        CloseButtonClicked?.Invoke();
    }

    /// <summary>Shows the stacks in the slots, in order; the slots that remain are empty.</summary>
    public static void InitPalette(IReadOnlyList<ItemStack?> items, Palette palette)
    {
        for (int i = 0; i < palette.ToolButtons.Count; i++)
            ShowStack(palette.ToolButtons[i], i < items.Count ? items[i] : null);
    }

    /// <summary>
    /// Shows the stacks without gaps. Those that show already stay where they are: the next click is meant for what lies there.
    /// </summary>
    public static void RefreshPalette(IReadOnlyCollection<ItemStack> stacks, Palette palette)
    {
        ItemStack?[] places = [.. palette.ToolButtons.Select(slot => stacks.FirstOrDefault(stack => stack == slot.ItemStack))];
        foreach (ItemStack stack in stacks.Except(places).OfType<ItemStack>())
            places[Array.IndexOf(places, null)] = stack;
        InitPalette(places, palette);
    }

    public static void ShowStack(ToolBtn button, ItemStack? stack)
    {
        if (stack?.Item == null)
            button.Clear();
        else
            button.Init(stack, GetAtlasFunc(stack), stack.StackSize);
    }

    protected override void OnCreated()
    {
        BackgroundOuter.SceneObject.GetOrAdd<TouchBox>().Pressed += state => BackgroundPressed?.Invoke(state);
        CloseButton.Clicked += OnCloseButtonClicked;
    }

    protected override void OnEnabled() => Fit();

    protected override void OnLateFrame() => Fit();

    private static InvalidOperationException NoToolbox() => new("No toolbox has been set up.");

    /// <summary>The room that a banner takes at the top. One at the bottom has raised the hotbar already.</summary>
    private static float MakeOffset() => HUD.Instance?.AdsService.TopBannerField?.Height ?? 0f;

    /// <summary>Stands in the middle of the space above the hotbar, smaller where that is too small.</summary>
    private void Fit()
    {
        if (Hotbar == null)
            return;
        float bottom = Hotbar.SceneObject.ToWorld(new Vector3(0f, Hotbar.LocalRect.YMax, 0f)).Y + Margin;
        float top = Interface.Height * 0.5f - MakeOffset() - Margin;
        float scale = MathF.Min(1f, MathF.Min(
            (top - bottom) / BackgroundOuter.Height, (Interface.Width - 2f * Margin) / BackgroundOuter.Width));
        var position = new Vector3(0f, (bottom + top) * 0.5f, 0f);
        var localScale = new Vector3(scale / SceneObject.Parent!.Scale.X);
        if (SceneObject.LocalScale != localScale)
            SceneObject.LocalScale = localScale;
        if (Vector3.DistanceSquared(SceneObject.Position, position) > 0.0001f)
            SceneObject.Position = position;
    }
}
