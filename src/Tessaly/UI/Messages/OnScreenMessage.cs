using Engine.Widgets;

namespace Tessaly.UI;

/// <summary>One line of a message list. Lines are used again and again while their list lives.</summary>
public sealed class OnScreenMessage : Component
{
    public required Label Label { get; init; }

    /// <summary>Backs the line.</summary>
    public required Sprite Background { get; init; }

    /// <summary>The line's key in its list.</summary>
    public int Id { get; private set; }

    public SceneObject CachedTransform => SceneObject;

    /// <summary>Whether the line's object is active.</summary>
    public bool Enabled
    {
        get => SceneObject.IsActiveSelf;
        set => SceneObject.SetActive(value);
    }

    public string Text
    {
        get => Label.Text;
        set => Label.Text = value;
    }

    public Vector2 Size => Label.GetVector2Scale();

    public Pivot Pivot
    {
        get => Label.Pivot;
        set
        {
            Label.Pivot = value;
            Label.SceneObject.LocalPosition = Vector3.Zero;
        }
    }

    public void Init(string text, int id, bool isEnabled, Color colour, Pivot pivot, int messageWith, int maxLines,
        SceneObject parentTransform, bool withBackground)
    {
        Id = id;
        // Sorted by name, lines keep the order of their ids.
        SceneObject.Name = id.ToString("0000000");
        Label.MaxLines = maxLines;
        Label.Width = messageWith;
        Label.Color = colour;
        Text = text;
        Pivot = pivot;
        SceneObject.Parent = parentTransform;
        Enabled = isEnabled;
        if (withBackground)
            Background.Pivot = pivot;
        Background.SceneObject.SetActive(withBackground);
    }

    /// <summary>Puts the line directly beyond another one.</summary>
    public void SetAfter(OnScreenMessage other)
    {
        float y = other.SceneObject.LocalPosition.Y;
        float step = (Size.Y + other.Size.Y) * 0.5f;
        SceneObject.LocalPosition = SceneObject.LocalPosition with { Y = y >= 0f ? y + step : y - step };
    }
}
