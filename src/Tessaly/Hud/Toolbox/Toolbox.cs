/*
 * Builds the hotbar and its windows, lays them out and keeps them in step with the player's
 * inventory. Init must come first: it hands the inventory and the atlas lookup to ToolboxWnd, then
 * makes the slots and windows, and starts the layout routine that ends in Initialized. Touches
 * arrive through the events of the slots, which are wired here to selecting, moving items or
 * changing armor. SyncWithInventory goes the other way and shows the inventory's contents again.
 */
using Engine.Widgets;
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Meshing;

namespace Tessaly.Hud;

/// <summary>The hotbar with the windows that open above it.</summary>
public sealed partial class Toolbox : Component
{
    private const float HotbarMargin = 4f;

    private readonly List<ToolboxWnd> _windows = [];
    /// <summary>
    /// The part of a full hold reached so far, shared by the held slots of the furnace and the
    /// chest. ShowHeldCount writes it; letting go reads it and sets it back to 0.
    /// </summary>
    private float _pressingProgress;

    public enum WindowType : byte
    {
        None = 0,
        Inventory = 1,
        Craft = 2,
        Furnace = 3,
        Chest = 4,
        Armor = 5,
    }

    public event Action? ArmorChanged;

    /// <summary>The hotbar is laid out; its top edge in screen pixels.</summary>
    public event Action<float>? Initialized;

    public required Hotkeys Hotkeys { get; init; }

    public InventoryWnd Inventory => GetWindow<InventoryWnd>();

    // A creative game has the inventory alone.
    public CraftWnd Craft => GetWindow<CraftWnd>();

    public FurnaceWnd Furnace => GetWindow<FurnaceWnd>();

    public ChestWnd Chest => GetWindow<ChestWnd>();

    public ArmorWnd Armor => GetWindow<ArmorWnd>();

    /// <summary>
    /// The windows are cloned below this object, so switching it off hides them as well, and the
    /// handlers of taps and long presses then do nothing.
    /// </summary>
    public bool Enabled
    {
        get => SceneObject.IsActiveSelf;
        set => SceneObject.SetActive(value);
    }

    private static InventoryPlayer Carried => ToolboxWnd.InventoryPlayer;

    private IconAtlases Icons => field ??= new IconAtlases(AtlasResources.Instance!, ItemSet.Instance);

    /// <summary>Makes the icons, the windows and all slots. <see cref="Initialized"/> follows when the hotbar stands.</summary>
    public void Init()
    {
        // Leaves the list of windows empty, which SyncWithInventory takes as a sign to do nothing.
        if (!SceneObject.IsActive)
            return;
        AtlasResources resources = AtlasResources.Instance!;
        resources.UpdateAtlas += OnAtlasUpdate;
        AtEnd(() => resources.UpdateAtlas -= OnAtlasUpdate);
        ToolboxWnd.GetAtlasFunc = GetAtlas;
        // Must be set before any slot is made: Carried reads it, and the numbers of slots come
        // from there.
        ToolboxWnd.InventoryPlayer = Player.Instance!.Inventory;
        // They would keep the whole world of this game.
        AtEnd(static () => (ToolboxWnd.GetAtlasFunc, ToolboxWnd.InventoryPlayer) = (null, null));
        CreateHotkeys();
        CreateWindows();
        Reposition();
    }

    /// <summary>Lays the hotbar out. <see cref="Initialized"/> follows.</summary>
    public void Reposition() => StartRoutine(RepositionRoutine());

    public SpriteAtlas GetAtlas(ItemStack stack) => Icons[stack];

    /// <summary>Puts the hotbar into the middle of the screen, smaller where it would not fit with its button.</summary>
    public void SetHotbarPosition()
    {
        // Half the screen in the hotbar's own units, since it stands centred. With 800 pixels and
        // a scale of 1 the room is 396: a Reach of 440 shrinks the strip to 0.9, while one of 300
        // leaves it at 1.
        float room = (Tools.Resolution.X * 0.5f - HotbarMargin) / SceneObject.Scale.X;
        Hotkeys.SceneObject.LocalScale = new Vector3(MathF.Min(1f, room / Hotkeys.Reach));
        Hotkeys.Position = Hotkeys.Position with { X = 0f };
    }

    /// <summary>Tells once more where the hotbar ends.</summary>
    public void UpdatePosition()
    {
        Sprite back = Hotkeys.BackOuter;
        OnInitialized(Interface.ToScreen(back.SceneObject.ToWorld(new Vector3(0f, back.LocalRect.YMax, 0f))).Y);
    }

    /// <summary>Opens a window, and then closes the others: between the two, the world would be free.</summary>
    public void ShowToolboxWindow(WindowType type)
    {
        Hotkeys.BlockNameLabel.Enabled = false;
        // True sorts above false, so the wanted window comes first. A type that no window has
        // closes them all.
        foreach (ToolboxWnd window in _windows.OrderByDescending(window => window.WindowType == type))
            window.Enabled = window.WindowType == type;
    }

    /// <summary>Shows on the hotbar and in the open window what the inventory holds now.</summary>
    public void SyncWithInventory()
    {
        // Inventories change before the slots are made, and while a game ends.
        if (_windows.Count == 0 || IsDestroyed)
            return;
        SyncHudWithHotBar();
        switch (ToolboxWnd.ActiveWindow)
        {
            case WindowType.None:
                break;
            case WindowType.Inventory:
                Inventory.Initialize();
                break;
            case WindowType.Craft:
                Craft.Initialize();
                break;
            case WindowType.Furnace:
                Furnace.Initialize(null);
                break;
            case WindowType.Chest:
                Chest.Initialize(null);
                break;
            case WindowType.Armor:
                Armor.Initialize();
                break;
            default:
                // A new WindowType needs a case above, or the first sync with its window open ends
                // here.
                throw new ArgumentOutOfRangeException(nameof(ToolboxWnd.ActiveWindow), ToolboxWnd.ActiveWindow, null);
        }
    }

    public void OnArmorChanged() => ArmorChanged?.Invoke();

    public void OnInitialized(float hotbarsTop) => Initialized?.Invoke(hotbarsTop);

    /// <summary>The items that a hold moves: one at least, and all after the full time.</summary>
    public static byte GetHeldCount(float progress, byte stackSize) =>
        (byte)Math.Max(1f, MathF.Ceiling(progress * stackSize));

    public static ToolBtn CreateButton(Palette palette, int index)
    {
        ToolBtn button = CreateEmptyBtn(palette.Items.SceneObject, index);
        palette.AddButton(button);
        return button;
    }

    public static ToolBtn CreateEmptyBtn(SceneObject parent, int index)
    {
        ToolBtn button = ToolboxTemplate.Slot.Clone<ToolBtn>(parent);
        // Padded, so that 7 becomes 007 and names sort like numbers below 1000.
        button.SceneObject.Name = index.ToString("000");
        button.Selected = false;
        button.Clear();
        return button;
    }

    private void CreateWindows()
    {
        int slots = Carried.Contents.Length;
        Create<InventoryWnd>(Globals.IsSurvival ? ToolboxWindows.Inventory : ToolboxWindows.Everything);
        for (int i = 0; i < slots; i++)
        {
            // Nothing is ever added to what there is.
            if (!Globals.IsSurvival && Carried[i] == null)
                continue;
            // The slot is named after its place in the inventory, so a creative game may have gaps
            // in the names.
            ToolBtn button = CreateButton(Inventory.Palette, i);
            button.Clicked += PaletteOnClick;
            button.LongPress += OnLongPress;
        }
        if (Globals.IsSurvival)
            CreateSurvivalWindows(slots);
        foreach (ToolboxWnd window in _windows)
        {
            // Comes after all slots are added, the survival windows' too, so that the layout
            // covers them.
            foreach (Palette palette in window.SceneObject.GetAllInChildren<Palette>())
                palette.InitLayout();
            window.Enabled = false;
        }
    }

    private void CreateSurvivalWindows(int slots)
    {
        Create<FurnaceWnd>(ToolboxWindows.Furnace);
        Create<CraftWnd>(ToolboxWindows.Craft);
        Create<ChestWnd>(ToolboxWindows.Chest);
        Create<ArmorWnd>(ToolboxWindows.Armor);
        Armor.ArmorIcons.IconClicked += ArmorIconsOnIconClicked;
        for (int i = 0; i < slots; i++)
            CreateButton(Armor.Palette, i).Clicked += ArmorBtnOnClicked;
        AddHeldButtons(Furnace.Palette, slots, FurnaceOnPressed);
        // Both palettes of the chest move through MoveItem; the flag tells from which side the
        // stack comes.
        AddHeldButtons(Chest.ChestPalette, World.ChestTileEntity.ChestSize, (stack, count) => Chest.MoveItem(stack, count, isInventoryPalette: false));
        AddHeldButtons(Chest.InventoryPalette, slots, (stack, count) => Chest.MoveItem(stack, count, isInventoryPalette: true));
    }

    private void Create<T>(Template template) where T : ToolboxWnd
    {
        T window = template.Clone<T>(SceneObject);
        window.Hotbar = Hotkeys.BackOuter;
        _windows.Add(window);
    }

    /// <summary>
    /// Throws for a window that was not created: before CreateWindows that is any of them, and in a
    /// creative game all but the inventory.
    /// </summary>
    private T GetWindow<T>() where T : ToolboxWnd =>
        (T?)_windows.Find(static window => window is T) ?? throw new InvalidOperationException($"This game has no {typeof(T).Name}.");

    /// <summary>Slots that give away a part of their stack, as long as they were held, when they are let go. With Shift it is all.</summary>
    private void AddHeldButtons(Palette palette, int count, Action<ItemStack, byte> move)
    {
        for (int i = 0; i < count; i++)
        {
            // Declared inside the loop, so that the handlers below each keep their own slot.
            ToolBtn button = CreateButton(palette, i);
            button.Pressing += ShowHeldCount;
            // A drag ends the hold without a Pressed event, so a label such as 3/5 would stay.
            // Showing the stack again brings back the plain count; the next hold starts its
            // progress with a report of 0.
            button.Dragged += () => ToolboxWnd.ShowStack(button, button.ItemStack);
            button.Pressed += (_, state) =>
            {
                // Only letting go moves items. A full hold also arrives here, without the finger
                // being lifted, because ToolBtn reports a progress of 1 and then releases itself.
                if (state || button.ItemStack is not { StackSize: > 0 } stack)
                    return;
                // Rounded up: half a hold on a stack of 5 gives 3. A short tap has a progress of 0
                // and gives 1.
                byte part = GetHeldCount(Input.IsShiftDown ? 1f : _pressingProgress, stack.StackSize);
                _pressingProgress = 0f;
                // Puts the whole count back before the move, so that it can't write over what the
                // move shows.
                button.Count = stack.StackSize;
                move(stack, part);
            };
        }
    }

    private void ShowHeldCount(ToolBtn button, float progress)
    {
        // Both are seconds, so their quotient is the part of a hold that still counts as a tap. If
        // LongestSlow were 0.5, progress below 0.25 would become 0, and the label would stay as it
        // is.
        _pressingProgress = progress < Clicks.LongestSlow / ToolBtn.LongPressTime ? 0f : progress;
        if (_pressingProgress > 0f && button.ItemStack is { StackSize: > 1 } stack)
            button.SetCountLabelText($"{GetHeldCount(progress, stack.StackSize)}/{stack.StackSize}");
    }

    private void ArmorBtnOnClicked(ToolBtn button) => ChangeArmor(button, Armor.SetArmor);

    private void ArmorIconsOnIconClicked(ToolBtn button) => ChangeArmor(button, _ => Armor.ClearArmorIcon(button));

    /// <summary>
    /// Does nothing for an empty slot. The window is filled again before ArmorChanged is raised, so
    /// listeners find it up to date.
    /// </summary>
    private void ChangeArmor(ToolBtn button, Action<ItemStack> change)
    {
        if (button.ItemStack is not { } stack)
            return;
        change(stack);
        Armor.Initialize();
        OnArmorChanged();
    }

    private void FurnaceOnPressed(ItemStack stack, byte count)
    {
        Furnace.SetSourceOrFuel(stack, count);
        Carried.CheckInventoryItems();
        // Stays last, after the stack was handed over and the inventory checked.
        Furnace.InitPalette();
    }

    /// <summary>
    /// The slots are arranged and the strip scaled at the end of one frame, and the top edge is
    /// measured at the end of the next, because it depends on that scale. Each call of Reposition
    /// runs its own routine and so raises Initialized once.
    /// </summary>
    private IEnumerator<Wait?> RepositionRoutine()
    {
        yield return Wait.EndOfFrame;
        Hotkeys.Items.Reposition();
        SetHotbarPosition();
        yield return Wait.EndOfFrame;
        UpdatePosition();
    }

    private void OnAtlasUpdate()
    {
        // The pack must change before the hotbar's stacks are shown again, or they would be drawn
        // from the old one.
        Icons.ChangePack(AtlasResources.Instance!);
        SetHotkeys(Carried.HotBar);
    }
}
