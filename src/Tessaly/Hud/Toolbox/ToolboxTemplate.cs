using Engine.Widgets;
using Tessaly.Blocks;
using Tessaly.UI;

namespace Tessaly.Hud;

/// <summary>The templates of the hotbar and of the slots.</summary>
public static class ToolboxTemplate
{
    public const int SlotSize = 56;
    private const float HotbarY = 20f;
    private const int Rim = 8;
    private const float CubeEdge = 29f;
    private const int FlatSize = 42;

    /// <summary>How far an icon's block is tilted towards the player.</summary>
    private const float Tilt = -28f;

    public static readonly Template Slot = new("Slot", root => FillSlot(root, SlotSize, isTouchable: true));

    /// <summary>A slot as a part of a window. One that can't be touched leaves the pointer to what lies around it.</summary>
    public static ToolBtn AddSlot(SceneObject parent, string name, float x, float y, int size, bool isTouchable = true) =>
        FillSlot(Look.Node(parent, name, x, y), size, isTouchable);

    /// <summary>Builds the hotbar into the overlay. Its slots and windows come when the overlay is laid out.</summary>
    public static Toolbox Build(SceneObject parent)
    {
        SceneObject node = Look.Open(Look.Node(parent, "Toolbox", 0f, -304f));
        SceneObject strip = Look.Node(node, "Hotkeys");
        Hotkeys hotkeys = strip.Add(new Hotkeys
        {
            BackOuter = Look.Sprite(strip, "BackOuter", "panel", 0f, HotbarY, 100, SlotSize + 2 * Rim, -10),
            Items = Look.Node(strip, "Items", 0f, HotbarY).Add(new UITablePositioned
            {
                Padding = new Vector2(2f, 0f),
                Pivot = UITablePositioned.PivotPosition.Center,
                VectivalPivotPosition = UITablePositioned.VerticalPivotPosition.Center,
            }),
            ShowPaletteBtn = Look.IconButton(strip, "ShowPalette", "icon-bag", 0f, HotbarY),
            BlockNameLabel = BlockNameLabel.Build(strip),
        });
        SlotTip.Build(node);
        Toolbox toolbox = node.Add(new Toolbox { Hotkeys = hotkeys });
        node.SetActive(true);
        return toolbox;
    }

    /// <summary>Makes the strip as long as its slots, with the button beside it.</summary>
    public static void FitHotbar(Hotkeys hotkeys)
    {
        float pitch = SlotSize + 2f * hotkeys.Items.Padding.X;
        hotkeys.BackOuter.Width = (int)(InventoryPlayer.MaxHotBarSize * pitch) + 2 * Rim;
        Vector3 place = hotkeys.ShowPaletteBtn.SceneObject.LocalPosition;
        hotkeys.ShowPaletteBtn.SceneObject.LocalPosition = place with { X = hotkeys.BackOuter.Width * 0.5f + SlotSize * 0.5f + Rim };
    }

    private static ToolBtn FillSlot(SceneObject root, int size, bool isTouchable)
    {
        float scale = (float)size / SlotSize;
        SceneObject icons = Look.Node(root, "IconContainer");
        icons.LocalScale = new Vector3(scale);
        ToolBtn button = root.Add(new ToolBtn
        {
            IsTouchable = isTouchable,
            BackgroudSprite = root.Add(new Sprite { SpriteName = "slot", Width = size, Height = size }),
            FrameSprite = Look.Sprite(root, "Frame", "slot-selected", 0f, 0f, size, size, 1),
            ProgressSprite = Look.Sprite(root, "Progress", "white", 0f, -size * 0.5f + 5f, size - 10, size - 10, 2),
            IconContainer = icons,
            Icon = Look.Sprite(icons, "Icon", "", 0f, 0f, FlatSize, FlatSize, 3),
            IconLeft = AddFace(icons, "IconLeft", Rotations.FromEuler(0f, 45f, 0f)),
            IconRight = AddFace(icons, "IconRight", Rotations.FromEuler(0f, -45f, 0f)),
            IconTop = AddFace(icons, "IconTop", Rotations.FromEuler(90f, 45f, 0f)),
            DurabilitySprite = Look.Sprite(root, "Durability", "white", -20f * scale, -20f * scale, (int)(40f * scale), (int)(4f * scale), 5),
            CountLbl = Look.Text(root, "Count", "", 24f * scale, -25f * scale, 18, Pivot.BottomRight, 6),
        });
        button.Selected = false;
        button.ProgressSprite!.Pivot = Pivot.Bottom;
        button.ProgressSprite.Color = new Color(1f, 0.72f, 0.25f, 0.55f);
        button.ProgressSprite.SceneObject.SetActive(false);
        button.DurabilitySprite!.Pivot = Pivot.Left;
        button.DisableDurabilityProgress();
        if (isTouchable)
            root.Add<PressScale>().Target = icons;
        return button;
    }

    /// <summary>A side of the block in an icon, seen from its front and a little from above.</summary>
    private static Sprite AddFace(SceneObject icons, string name, Quaternion turn)
    {
        Quaternion rotation = Rotations.FromEuler(Tilt, 0f, 0f) * turn;
        Vector3 middle = Vector3.Transform(-Vector3.UnitZ, rotation) * (CubeEdge * 0.5f);
        Sprite face = Look.Sprite(icons, name, "", middle.X, middle.Y, (int)CubeEdge, (int)CubeEdge, 3);
        face.SceneObject.LocalRotation = rotation;
        return face;
    }
}
