using Engine.Widgets;

namespace Tessaly.Ads;

/// <summary>A tile on which each swing knocks a block away. After the last one all come back.</summary>
public sealed class BuildCrossAd : CrossAd
{
    public required Sprite[] Blocks { get; init; }

    public override bool Enabled
    {
        get => base.Enabled;
        set
        {
            base.Enabled = value;
            Reset();
        }
    }

    public void Reset()
    {
        foreach (Sprite block in Blocks)
            block.IsEnabled = true;
    }

    protected override void RightActorTweenOnFinished()
    {
        base.RightActorTweenOnFinished();
        if (!Finished)
            return;
        if (Array.Find(Blocks, static block => block.IsEnabled) is { } next)
            next.IsEnabled = false;
        else
            Reset();
    }
}
