/*
 * Gives monsters their shared tasks, loot and taste for darkness. A kind supplies LootId and calls
 * AddMonsterTasks with its own tasks, which join the common ones in the same list. Bright light
 * makes a monster age faster, on top of what Mob counts.
 */
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>A monster: it hunts the player in any light, likes the dark and burns in the sun.</summary>
public abstract class EntityMob(MobTemplate template) : Mob(template)
{
    private const int DimLight = 7;
    private static readonly byte[] RareDrops = [BlockSet.IRON_INGOT_ID, BlockSet.Carrot, BlockSet.Potato];

    public override bool IsAfraidOfSunlight => true;

    /// <summary>What it leaves up to two of.</summary>
    protected abstract byte LootId { get; }

    public override IEnumerable<ItemStack> GetLoot()
    {
        // The upper bound is exclusive: 0, 1 or 2, and 0 leaves nothing.
        if (Chance.Range(0, 3) is > 0 and var count)
            yield return new ItemStack(LootId, (byte)count);
        if (GetRareDropItem() is { } rare)
            yield return rare;
    }

    /// <summary>
    /// Runs from 0.5 at light level 0 down to -0.5 at MaxLight, the reverse of an animal's liking.
    /// </summary>
    public override float GetBlockPathWeight(int x, int y, int z) =>
        0.5f - (float)LightComputer.GetLightLevel(Map!.GetBlockData(x, y, z)) / LightComputer.MaxLight;

    /// <summary>The tasks of all monsters; the priorities 3 to 5 are left for those of the kind.</summary>
    protected void AddMonsterTasks(float fleeSpeed, params ReadOnlySpan<(int Priority, EntityAIBase Task)> ownTasks)
    {
        Tasks.AddTask(0, new EntityAiSwimming(this));
        Tasks.AddTask(1, new EntityAiRestrictSun(this));
        Tasks.AddTask(2, new EntityAiFleeSun(this, fleeSpeed));
        foreach ((int priority, EntityAIBase task) in ownTasks)
            Tasks.AddTask(priority, task);
        Tasks.AddTask(6, new EntityAiWander(this, MoveSpeed));
        Tasks.AddTask(7, new EntityAiWatchClosest(this, typeof(Player), 8f));
        Tasks.AddTask(7, new EntityAiLookIdle(this));
        TargetTasks.AddTask(1, new EntityAiHurtByTarget(this, broadcastTarget: false));
        TargetTasks.AddTask(2, new EntityAiNearestAttackableTarget(this, distance: 16f));
    }

    protected override void AwakeInternal()
    {
        base.AwakeInternal();
        // Only a warning: with no clips, PlayAttackAnimation plays nothing and the monster can
        // still strike.
        if (Template.AttackAnimations.Length == 0)
            Logger.LogWarning(Logger.LogComponents.Mobs, "Mob ", SceneObject.Name, " has not attack animation");
    }

    protected override void OnLivingUpdate()
    {
        // Mob adds 1 in its AI update, so a tick in bright light can count as 3; a hit sets Age
        // back to 0.
        if (Model.GetLight() > DimLight)
            Age += 2;
        base.OnLivingUpdate();
    }

    /// <summary>
    /// Needs a hit from some source within the last 100 ticks. Then one in 40 drops something,
    /// which makes one in 120 for each of the three items.
    /// </summary>
    private ItemStack? GetRareDropItem() =>
        CanDropRareItems && Chance.OneIn(40) ? new ItemStack(RareDrops[Chance.Range(0, RareDrops.Length)]) : null;
}
