using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>Keeps its distance and throws its own head, which is back on its neck as soon as it has hit something.</summary>
public sealed class PumpkinHead(MobTemplate template) : EntityMob(template), IRangedAttackMob
{
    public SceneObject NeckPlace => Head;

    public override float EyeHeight => NeckPlace.Position.Y - Position.Y;

    protected override byte LootId => BlockSet.PUMPKIN_ID;

    public void AttackEntityWithRangedAttack(LivingEntity target)
    {
        Head.SetActive(true);
        // A worker may have switched it on already while its object still waits for the main thread.
        if (IsLive)
            StartRoutine(Attack(target));
    }

    protected override void AddTasks() =>
        AddMonsterTasks(fleeSpeed: 0.7f, (4, new EntityAiArrowAttack(this, 0.7f, 20, 60, attackDistance: 15f)));

    protected override void Kill()
    {
        base.Kill();
        Head.SetActive(true);
    }

    private IEnumerator<Wait?> Attack(LivingEntity target)
    {
        Rotate(target.Position);
        Model.Stop();
        TimeController clock = TimeController.Instance!;
        yield return clock.Seconds(Model.Play("AttackBegin"));
        yield return clock.Seconds(Model.Play("AttackMiddle"));
        ThrowHead(target);
        PlayAttackSound();
        Model.Play("AttackEnd");
    }

    private void ThrowHead(LivingEntity target)
    {
        Vector3 neck = NeckPlace.Position;
        Vector3 aim = target.Position + Vector3.UnitY * (Player.Instance ?? target).EyeHeight;
        var head = (PumpkinHeadHead)EntityList.Instance!.Instantiate(PumpkinHeadHead.EntityId, neck);
        head.Model.Skin = Model.Skin;
        head.ImpactAction += OnHeadImpact;
        head.Initialize(this, new Ray(neck, (aim - neck).NormalizedOrZero()));
        Head.SetActive(false);
    }

    private void OnHeadImpact()
    {
        // A head may land after its thrower is gone.
        if (!IsDestroyed)
            Head.SetActive(true);
    }
}
