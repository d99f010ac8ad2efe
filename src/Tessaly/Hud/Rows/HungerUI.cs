namespace Tessaly.Hud;

/// <summary>How much the player has eaten.</summary>
public sealed class HungerUI : PoisonableStatsUIBase
{
    protected override void AwakeInternal()
    {
        SpritePrefix = "eat";
        base.AwakeInternal();
    }
}
