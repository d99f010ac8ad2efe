using Engine.Widgets;
using Tessaly.UI;

namespace Tessaly.Hud;

/// <summary>Shows the name of the chosen stack for a moment.</summary>
public sealed class BlockNameLabel : Component
{
    private TweenColor _tween = null!;

    public Label Label { get; set; } = null!;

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
            _tween.Fade();
        }
    }

    public static BlockNameLabel Build(SceneObject parent)
    {
        SceneObject node = Look.Open(Look.Node(parent, "BlockNameLabel"));
        BlockNameLabel name = node.Add<BlockNameLabel>();
        name.Label = Look.Text(node, "Label", "", 0f, 0f, 28, Pivot.Bottom);
        name._tween = name.Label.SceneObject.Add<TweenColor>();
        // More than opaque at first: it stays for a while before it fades.
        name._tween.From = Color.White with { A = 2f };
        name._tween.To = Color.White with { A = 0f };
        name._tween.Duration = 2.5f;
        node.SetActive(true);
        return name;
    }
}
