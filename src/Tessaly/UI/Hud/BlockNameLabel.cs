/*
 * Shows a name and fades it to full transparency. Build makes the node, the label and the tween;
 * after that each write to Text switches the node on, replaces the words and calls Fade, even if
 * the words are the same. Nothing here switches the node off after the fade.
 */
using Engine.Widgets;

namespace Tessaly.UI;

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

    /// <summary>
    /// Label and _tween stay null until this method sets them, so a component added without it
    /// fails at the first use of Text.
    /// </summary>
    public static BlockNameLabel Build(SceneObject parent)
    {
        SceneObject node = Look.Open(Look.Node(parent, "BlockNameLabel"));
        BlockNameLabel name = node.Add<BlockNameLabel>();
        name.Label = Look.Text(node, "Label", "", 0f, 0f);
        name._tween = name.Label.SceneObject.Add<TweenColor>();
        // Only the alpha goes to 0; the colour stays white on the way out.
        name._tween.To = Color.White with { A = 0f };
        name._tween.Duration = 2f;
        // Comes last, when the label and the tween are in place.
        node.SetActive(true);
        return name;
    }
}
