using Tessaly.Blocks;
using Tessaly.Foundation;

namespace Tessaly.Creatures;

/// <summary>Flutters down from any height, and lays an egg every five to ten minutes.</summary>
public class Chicken(MobTemplate template) : FarmAnimal(template)
{
    private const int MinEggTicks = 6000;

    // Any part of a whole wait: who comes and goes would never see an egg.
    private int _timeUntilNextEgg = Chance.Range(0, DrawEggTime());

    public override int BearableFall => int.MaxValue;

    protected override Paces Pace => new(Walk: 0.25f, Tempted: 0.25f, Panic: 0.48f, Following: 0.28f);

    protected override MobTemplate Young => MobTemplates.Chick;

    public override IEnumerable<ItemStack> GetLoot() => [new ItemStack(BlockSet.RawChicken), .. Mostly(BlockSet.Feather)];

    public override IEnumerable<ItemStack> GetResources() => [new ItemStack(BlockSet.Egg)];

    protected override void OnLivingUpdate()
    {
        base.OnLivingUpdate();
        if (!IsGrounded && Motion.Y < 0f)
            Motion.Y *= 0.6f;
        if (IsChild || --_timeUntilNextEgg > 0)
            return;
        _timeUntilNextEgg = DrawEggTime();
        if (Globals.IsSurvival)
            LayEgg();
    }

    protected override void Fall(float distance)
    {
    }

    private static int DrawEggTime() => MinEggTicks + Chance.Range(0, MinEggTicks);

    private void LayEgg()
    {
        foreach (ItemStack egg in GetResources())
            Map!.SurvivalController.AddDroppableItem(egg, Position, isDrop: true);
    }
}
