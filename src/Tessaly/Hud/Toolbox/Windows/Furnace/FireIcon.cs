namespace Tessaly.Hud;

/// <summary>The flame, which burns down with the fuel.</summary>
public sealed class FireIcon : ProgressSprite
{
    /// <param name="progress">The share of the fuel item that is left.</param>
    public override void SetProgress(float progress) => Lit.Fill = progress;
}
