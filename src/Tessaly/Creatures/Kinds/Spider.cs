/*
 * Adds wall climbing, loot and idle behaviour to the hunting that PassiveMob provides.
 */
using Tessaly.Blocks;

namespace Tessaly.Creatures;

/// <summary>Climbs any wall that it walks into.</summary>
public sealed class Spider(MobTemplate template) : PassiveMob(template)
{
    /// <summary>
    /// Any wall counts as a ladder, so bumping into one makes MoveOnLand set the upward speed to
    /// 0.2 instead of leaving the spider stuck.
    /// </summary>
    public override bool IsOnLadder => IsCollidedHorizontally;

    public override IEnumerable<ItemStack> GetLoot()
    {
        if (Chance.Range(0, 3) is > 0 and var count)
            yield return new ItemStack(BlockSet.Silk, (byte)count);
        if (CanDropRareItems && Chance.OneIn(3))
            yield return new ItemStack(BlockSet.SpiderEye);
    }

    protected override void AddTasks()
    {
        AddHuntingTasks(MoveSpeed, callsForHelp: false);
        Tasks.AddTask(7, new EntityAiWander(this, MoveSpeed));
        Tasks.AddTask(9, new EntityAiLookIdle(this));
    }
}
