/*
 * Gives the poisonable row the prefix "life", from which its picture names are built.
 */
namespace Tessaly.Hud;

/// <summary>The player's health.</summary>
public sealed class LivesUI : PoisonableStatsUIBase
{
    protected override void AwakeInternal()
    {
        SpritePrefix = "life";
        base.AwakeInternal();
    }
}
