using Engine.Widgets;

namespace Tessaly.Ads;

/// <summary>A tile on which two actors swing at each other.</summary>
public sealed class PVPCrossAd : CrossAd
{
    private TweenRotation _leftActor = null!;

    protected override void AwakeInternal()
    {
        base.AwakeInternal();
        _leftActor = FindActor("LeftActor");
    }

    protected override void RightActorTweenOnFinished()
    {
        base.RightActorTweenOnFinished();
        Swing(_leftActor);
    }
}
