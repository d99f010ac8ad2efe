/*
 * Shows a small label with the item's name above the toolbox slot under the pointer. Build hangs
 * the component on a node of its own and the visible box below it, so the per-frame check goes on
 * while the box is hidden. Each late frame looks up the hovered slot, hides the box when there is
 * no name, or else fills, sizes and places it.
 */
using Engine.Widgets;
using Tessaly.UI;

namespace Tessaly.Hud;

/// <summary>Names the stack under the pointer.</summary>
public sealed class SlotTip : Component
{
    private const int PanelDepth = 30;
    private const int Margin = 12;

    public required Sprite Background { get; init; }

    public required Label Label { get; init; }

    public static SlotTip Build(SceneObject parent)
    {
        SceneObject node = Look.Node(parent, "Tip");
        node.Add<Panel>().Depth = PanelDepth;
        Sprite background = Look.Sprite(node, "Background", "popup", 0f, 0f, 100, 38);
        background.SceneObject.SetActive(false);
        return node.Add(new SlotTip { Background = background, Label = Look.Text(background.SceneObject, "Name", "", 0f, 1f, Look.SmallTextSize, depth: 1) });
    }

    protected override void OnLateFrame()
    {
        SceneObject? slot = ToolboxWnd.IsShowing ? Pointer.Hovered?.SceneObject : null;
        string name = slot?.Get<ToolBtn>()?.ItemStack?.DisplayItemName ?? "";
        Background.SceneObject.SetActive(name != "");
        if (name == "")
            return;
        Label.Text = name;
        // The text must be set first, as the box takes its width from it: a 60 wide name gives 84.
        // Place then reads this width.
        Background.Width = Label.Width + 2 * Margin;
        Place(slot!.Get<ToolBtn>()!.BackgroudSprite);
    }

    /// <summary>Stands above the slot, and stays on the screen.</summary>
    private void Place(Sprite slot)
    {
        Vector2 half = new Vector2(Background.Width, Background.Height) * 0.5f * SceneObject.Scale.X;
        // The farthest the tip's middle may lie from the screen's middle.
        Vector2 edge = Interface.Size * 0.5f - half;
        Vector3 top = slot.SceneObject.ToWorld(new Vector3(0f, slot.Height * 0.5f, 0f));
        Background.SceneObject.Position = new Vector3(
            Math.Clamp(top.X, -edge.X, edge.X), Math.Min(top.Y + half.Y, edge.Y), 0f);
    }
}
