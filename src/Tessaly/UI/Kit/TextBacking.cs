using Engine.Widgets;

namespace Tessaly.UI;

/// <summary>Keeps a sprite just behind the letters of a label, however wide the label is.</summary>
public sealed class TextBacking : Component
{
    public required Label Label { get; init; }

    public required Sprite Background { get; init; }

    public Vector2 Margin { get; set; } = new(10f, 2f);

    protected override int Order => 100;

    protected override void OnLateFrame()
    {
        Vector2 text = Label.PrintedSize;
        Background.Pivot = Label.Pivot;
        Background.SetVector2Scale(text + 2f * Margin);
        Vector2 outward = (Label.Pivot.ToVector() - new Vector2(0.5f)) * 2f * Margin;
        Background.SceneObject.LocalPosition = Label.SceneObject.LocalPosition + new Vector3(outward, 0f);
    }
}
