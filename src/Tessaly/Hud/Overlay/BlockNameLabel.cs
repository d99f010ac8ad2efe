using Engine.Widgets;
using Tessaly.UI;

namespace Tessaly.Hud;

/// <summary>Shows the name of the chosen stack for a moment.</summary>
public sealed class BlockNameLabel : Component
{
    public required TweenColor Tween { get; init; }

    public required Label Label { get; init; }

    public bool Enabled
    {
        get => SceneObject.IsActiveSelf;
        set => SceneObject.SetActive(value);
    }

    public string Text
    {
        get => Label.Text;
        set
        {
            Enabled = true;
            Label.Text = value;
            Tween.Fade();
        }
    }

    public static BlockNameLabel Build(SceneObject parent)
    {
        SceneObject node = Look.Node(parent, "BlockNameLabel");
        Label label = Look.Text(node, "Label", "", 0f, 0f, 28, Pivot.Bottom);
        // More than opaque at first: it stays for a while before it fades.
        var tween = new TweenColor { From = Color.White with { A = 2f }, To = Color.White with { A = 0f }, Duration = 2.5f };
        return node.Add(new BlockNameLabel { Label = label, Tween = label.SceneObject.Add(tween) });
    }
}
