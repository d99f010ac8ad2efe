using Engine.Widgets;

namespace Tessaly.Hud;

/// <summary>A picture of the furnace that is lit in part, over a dark copy of itself.</summary>
public abstract class ProgressSprite : Component
{
    public required Sprite Lit { get; init; }

    public abstract void SetProgress(float progress);

    /// <summary>All dark.</summary>
    public void Reset() => Lit.Fill = 0f;
}
