using Engine.Widgets;
using Tessaly.UI;

namespace Tessaly.Hud;

/// <summary>Says what a recipe is good for, in the crafting window and at the furnace.</summary>
public sealed class CraftDescriptionSection : Component
{
    /// <summary>The colour of what keeps a recipe from being made.</summary>
    internal static readonly Color Trouble = new(1f, 0.55f, 0.45f);

    public required Label TextLbl { get; init; }

    public string Text
    {
        get => TextLbl.Text;
        set => Show(value, Look.Quiet);
    }

    public static CraftDescriptionSection Build(SceneObject parent, float y, int width, int height)
    {
        Label label = Look.TextIn(parent, "Description", "", 0f, y, width, height, 17);
        label.Color = Look.Quiet;
        return label.SceneObject.Add(new CraftDescriptionSection { TextLbl = label });
    }

    /// <summary>Says what is in the way of a recipe, in place of what it is good for.</summary>
    public void Warn(string text) => Show(text, Trouble);

    private void Show(string text, Color color)
    {
        TextLbl.Text = text;
        TextLbl.Color = color;
    }
}
