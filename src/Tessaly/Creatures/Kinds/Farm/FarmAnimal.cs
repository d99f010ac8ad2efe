using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>
/// An animal that flees, follows its food and breeds. A young kind derives from its parents' and names what it grows into.
/// </summary>
public abstract class FarmAnimal(MobTemplate template) : AnimalEntity(template)
{
    private const int RoomCheckPeriod = 20;

    protected abstract Paces Pace { get; }

    /// <summary>The kind of its children.</summary>
    protected abstract MobTemplate Young { get; }

    /// <summary>The kind that replaces it when it is grown; null for one that is.</summary>
    protected virtual MobTemplate? Adult => null;

    protected virtual bool StopsAtGrass => true;

    /// <summary>Land that is switched off is the last to stroll to: there the animal would stand until the player comes that way.</summary>
    public override float GetBlockPathWeight(int x, int y, int z) =>
        Map!.GetChunkletData(Chunklet.ToChunkletPosition(new Vector3i(x, y, z))).IsDisabled ? float.MinValue : base.GetBlockPathWeight(x, y, z);

    public override AgeableEntity? CreateChild(AgeableEntity partner) => (AgeableEntity?)MobGenerator.SpawnAt(this, Young);

    protected static ItemStack OneToThree(byte itemId) => new(itemId, (byte)Chance.Range(1, 4));

    /// <summary>One of the item, two times in three.</summary>
    protected static ItemStack[] Mostly(byte itemId) => Chance.OneIn(3) ? [] : [new ItemStack(itemId)];

    protected override void AwakeInternal()
    {
        base.AwakeInternal();
        if (Adult == null)
            return;
        GrowingAge = NewbornAge;
        NotifyChangeMobState += GrowUp;
    }

    protected override void AddTasks()
    {
        Tasks.AddTask(0, new EntityAiSwimming(this));
        Tasks.AddTask(1, new EntityAiPanic(this, Pace.Panic));
        Tasks.AddTask(2, new EntityAiMate(this, Pace.Walk));
        Tasks.AddTask(3, new EntityAiTempt(this, Pace.Tempted, LuringItemId, scaredByPlayerMovement: false));
        if (StopsAtGrass)
            Tasks.AddTask(5, new EntityAiEatGrass(this));
        Tasks.AddTask(6, new EntityAiWander(this, Pace.Walk));
        Tasks.AddTask(7, new EntityAiWatchClosest(this, typeof(Player), 6f));
        Tasks.AddTask(8, new EntityAiLookIdle(this));
        if (Adult != null)
            Tasks.AddTask(4, new EntityAiFollowParent(this, Pace.Following));
    }

    private void GrowUp()
    {
        if (!IsEntityAlive)
            return;
        if (MobGenerator.SpawnAt(this, Adult!) is not { } adult)
        {
            // A foal in a narrow stall stays one: the horse would stand in the walls, and walk out through them.
            GrowingAge = -RoomCheckPeriod;
            return;
        }
        adult.MetaData = MetaData;
        adult.Rotation = Rotation;
        adult.Motion = Motion;
        Dispose();
    }

    /// <summary>How fast the kind goes about its business.</summary>
    protected readonly record struct Paces(float Walk, float Tempted, float Panic, float Following = 0.25f);
}
