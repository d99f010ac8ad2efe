namespace Tessaly.Hud;

/// <summary>The arrow, which fills until the next item is done.</summary>
public sealed class ProgressArrow : ProgressSprite
{
    /// <param name="progress">The share of the cooking that is still to do.</param>
    public override void SetProgress(float progress) => Lit.Fill = 1f - progress;
}
