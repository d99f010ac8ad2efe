namespace Tessaly.Creatures;

/// <summary>A creature that is born small and grows up.</summary>
public abstract class AgeableEntity(MobTemplate template) : Mob(template)
{
    /// <summary>Childhood lasts one day.</summary>
    public const int NewbornAge = -24000;

    private const int GrassTicks = 1200;

    /// <summary>It is time to change into the grown form.</summary>
    public event Action? NotifyChangeMobState;

    /// <summary>Ticks until a child is grown, counted up from below 0; after breeding the ticks of rest, counted down.</summary>
    public int GrowingAge { get; set; }

    public override bool IsChild => GrowingAge < 0;

    /// <summary>Brings a child into the world, for kinds that breed.</summary>
    public abstract AgeableEntity? CreateChild(AgeableEntity partner);

    /// <summary>Grass makes a child grow, and ends a parent's rest.</summary>
    public override void EatGrassBonus()
    {
        GrowingAge = GrowingAge < -GrassTicks ? GrowingAge + GrassTicks : 0;
        if (GrowingAge == 0)
            NotifyChangeMobState?.Invoke();
    }

    protected override void OnLivingUpdate()
    {
        base.OnLivingUpdate();
        if (GrowingAge > 0)
            GrowingAge--;
        else if (GrowingAge < 0 && ++GrowingAge == 0)
            NotifyChangeMobState?.Invoke();
    }
}
