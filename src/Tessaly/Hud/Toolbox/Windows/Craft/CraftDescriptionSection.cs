using Engine.Widgets;
using Tessaly.UI;

namespace Tessaly.Hud;

/// <summary>Says what a recipe is good for, in the crafting window and at the furnace.</summary>
public sealed class CraftDescriptionSection : Component
{
    public required Label TextLbl { get; init; }

    public string Text
    {
        get => TextLbl.Text;
        set => TextLbl.Text = value;
    }

    public static CraftDescriptionSection Build(SceneObject parent, float y, int width, int height)
    {
        Label label = Look.TextIn(parent, "Description", "", 0f, y, width, height, 17);
        label.Color = Look.Quiet;
        return label.SceneObject.Add(new CraftDescriptionSection { TextLbl = label });
    }
}
