using Engine.Widgets;
using Tessaly.UI;

namespace Tessaly.Hud;

/// <summary>Names the stack under the pointer.</summary>
public sealed class SlotTip : Component
{
    private const int PanelDepth = 30;
    private const int Margin = 12;
    private Sprite _background = null!;
    private Label _label = null!;

    protected override void OnCreated()
    {
        SceneObject.Add<Panel>().Depth = PanelDepth;
        _background = Look.Sprite(SceneObject, "Background", "popup", 0f, 0f, 100, 38);
        _label = Look.Text(_background.SceneObject, "Name", "", 0f, 1f, Look.SmallTextSize, depth: 1);
        _background.SceneObject.SetActive(false);
    }

    protected override void OnLateFrame()
    {
        SceneObject? slot = ToolboxWnd.IsShowing ? Pointer.Hovered?.SceneObject : null;
        string name = slot?.Get<ToolBtn>()?.ItemStack?.DisplayItemName ?? "";
        _background.SceneObject.SetActive(name != "");
        if (name == "")
            return;
        _label.Text = name;
        _background.Width = _label.Width + 2 * Margin;
        Place(slot!.Get<ToolBtn>()!.BackgroudSprite);
    }

    /// <summary>Stands above the slot, and stays on the screen.</summary>
    private void Place(Sprite slot)
    {
        Vector2 half = new Vector2(_background.Width, _background.Height) * 0.5f * SceneObject.Scale.X;
        Vector2 edge = Interface.Size * 0.5f - half;
        Vector3 top = slot.SceneObject.ToWorld(new Vector3(0f, slot.Height * 0.5f, 0f));
        _background.SceneObject.Position = new Vector3(
            Math.Clamp(top.X, -edge.X, edge.X), Math.Min(top.Y + half.Y, edge.Y), 0f);
    }
}
