using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.Sounds;
using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>A creature: a living body with a mind of tasks, a skin and a voice. It leaves loot when it is killed.</summary>
public abstract class Mob : LivingEntity
{
    public const string WalkAnimation = "Walk";
    private const int RecentlyHitTicks = 100;
    private const float MaxHopDelay = 0.9f;
    private const int SoulDistanceSqr = 16 * 16;
    private const int RoomCheckPeriod = 20;
    private const int MinCallTicks = 60;

    private AudioSource _mouth = null!;
    private double? _hopTime;
    private int _ticksLived;
    private int _ticksToNextCall;
    private bool _isLit;
    private bool _hasLeftLoot;

    protected Mob(MobTemplate template)
    {
        Template = template;
        MoveSpeed = template.MoveSpeed;
        SetSize(template.Width, template.Height);
        EntitySenses = new EntitySenses(this);
        MoveHelper = new MoveEntityHelper(this);
        JumpHelper = new JumpEntityHelper(this);
        PathNavigate = new PathNavigate(this, Map!, SearchRange) { AvoidsWater = template.AvoidsWater };
    }

    /// <summary>A creature gave what it can give alive, as a sheep its wool.</summary>
    public static event Action<Mob>? Harvested;

    /// <summary>A dying creature has fallen over.</summary>
    public static event Action<Mob>? Killed;

    public MobTemplate Template { get; }

    public override string Id => Template.Id;

    public override int MaxHealth => Template.MaxHealth;

    public override int AttackPoints => Template.AttackPoints;

    public override bool IsAiEnabled => true;

    /// <summary>The dead stay switched off, whatever their chunklet says.</summary>
    public override bool Enabled
    {
        get => base.Enabled && !IsDead;
        set => base.Enabled = value;
    }

    public CreatureType CreatureType => Template.CreatureType;

    public virtual int SightRadius => 5;

    public new ImportedModel Model => (ImportedModel)base.Model;

    public SceneObject Head => Model.Head;

    public IAnimation? EatAnimation => Template.EatAnimation;

    /// <summary>What the creature does.</summary>
    public EntityAITasks Tasks { get; } = new();

    /// <summary>Whom it attacks.</summary>
    public EntityAITasks TargetTasks { get; } = new();

    public EntitySenses EntitySenses { get; }

    public PathNavigate PathNavigate { get; }

    public MoveEntityHelper MoveHelper { get; }

    public JumpEntityHelper JumpHelper { get; }

    public LookEntityHelper LookHelper { get; } = new();

    public HeadRotor HeadRotor { get; private set; } = null!;

    /// <summary>Ticks for which the last attacker's hit still counts.</summary>
    public int RecentlyHit { get; private set; }

    public bool CanDropRareItems => RecentlyHit > 0;

    /// <summary>Whom it struck last.</summary>
    public LivingEntity? LastAttackingEntity { get; private set; }

    /// <summary>A ladder in a stable is no way out of it.</summary>
    public override bool IsOnLadder => Hunts && base.IsOnLadder;

    /// <summary>How many blocks it comes down at once, if need be.</summary>
    public int DaredFall { get; set; } = SafeFallingBlockCount;

    /// <summary>The deepest fall that takes less than half of its health.</summary>
    public virtual int BearableFall => SafeFallingBlockCount + (Health - 1) / 2;

    protected override int? ShunnedDrop => Hunts || Motion.Y >= 0f ? null : DaredFall + 1;

    private Voice Voice => Voices.Of(Id);

    public Material[] GetSkinMaterials() => MaterialsLibrary.Of(Id);

    /// <summary>What the creature leaves when it is killed.</summary>
    public virtual IEnumerable<ItemStack> GetLoot() => [];

    /// <summary>What it gives alive.</summary>
    public virtual IEnumerable<ItemStack> GetResources() => [];

    /// <summary>How much it likes a cell of the map as the goal of a walk.</summary>
    public virtual float GetBlockPathWeight(int x, int y, int z) => 0f;

    /// <summary>It has eaten grass.</summary>
    public virtual void EatGrassBonus()
    {
    }

    /// <summary>Strikes a target that is within reach.</summary>
    public virtual void AttackEntityAsMob(LivingEntity target)
    {
        LastAttackingEntity = target;
        target.DamageEntity(AttackPoints, this);
    }

    /// <summary>Turns the creature's front to a point. A routine can wait for the result, which ends with the turn.</summary>
    public Wait Rotate(Vector3 point)
    {
        MoveHelper.TurnTo(point);
        return Wait.Until(() => !MoveHelper.IsTurning);
    }

    public override void DoJump() => JumpHelper.SetJumping();

    public override void DamageEntity(int damage, Entity? source)
    {
        Age = 0;
        SetBreedingParticlesEnabled(false);
        if (!IsEntityAlive)
            return;
        Health -= damage;
        VisualizeDamage();
        if (source != null)
            RecentlyHit = RecentlyHitTicks;
        if (IsDead)
        {
            Kill();
            return;
        }
        PlayDamagedSound();
        if (source == null)
        {
            _hopTime ??= Time.Now + Chance.Value * MaxHopDelay;
            return;
        }
        RevengeTarget = source == this ? null : source as LivingEntity;
        Recoil(source);
    }

    /// <summary>Is dead and gone at once: nobody was there to see it fall, and there is no cry and no loot.</summary>
    public void Vanish()
    {
        Health = 0;
        Dispose();
    }

    /// <summary>Queues the clips of an animation and returns how long they take.</summary>
    public float Play(IAnimation? animation) => animation == null ? 0f : Model.Play(animation.GetAnimation());

    public float PlayIdleAnimation() => PlayOneOf(Template.IdleAnimations);

    public void PlayIdleSound() => PlaySound(Voice.Idle);

    public void PlayDamagedSound() => Cry(Voice.Hurt);

    public void PlayDyingSound() => Cry(Voice.Death);

    /// <summary>Flashes red, the deeper the less health is left.</summary>
    public void VisualizeDamage() => Model.ShowBlood(1f - (float)Health / MaxHealth);

    public void SetBreedingParticlesEnabled(bool isEnabled)
    {
        if (isEnabled)
            Model.Hearts.Play();
        else
            Model.Hearts.Stop();
    }

    protected static void DoHarvest(Mob mob) => Harvested?.Invoke(mob);

    protected static void DoKilled(Mob mob) => Killed?.Invoke(mob);

    /// <summary>Steps out of blocks that the body overlaps, the shortest way.</summary>
    internal void FindRoom()
    {
        if (Elbowroom.FindShift(Map!, BoundingBox, this) is { } shift && shift != Vector3.Zero)
            PlaceBody(NextPosition + shift);
    }

    /// <summary>Only the first call acts: a save may come before the fall is over.</summary>
    internal void LeaveLoot()
    {
        if (_hasLeftLoot)
            return;
        _hasLeftLoot = true;
        DoKilled(this);
    }

    /// <summary>Gives the creature its tasks.</summary>
    protected abstract void AddTasks();

    protected virtual void Kill()
    {
        Chunk?.RemoveEntity(this);
        StopAllRoutines();
        Model.Stop();
        PlayDyingSound();
        EntityList.Instance!.Dying.Add(this);
        TimeController clock = TimeController.Instance!;
        clock.Tick += Sink;
        AtEnd(() => clock.Tick -= Sink);
        // The creature's own routines end when its chunklet is switched off, and the corpse would stay for ever.
        EntityList.Instance!.StartRoutine(Die());
    }

    protected void PlayAttackAnimation()
    {
        Model.Stop();
        PlayOneOf(Template.AttackAnimations);
    }

    protected void PlayAttackSound() => Cry(Voice.Attack);

    protected override void AwakeInternal()
    {
        MobGenerator.IncrementMobsCount(CreatureType);
        base.AwakeInternal();
        _mouth = SceneObject.Get<AudioSource>()!;
        HeadRotor = new HeadRotor(Head);
        AddTasks();
    }

    protected override void StartInternal()
    {
        Material[] skins = GetSkinMaterials();
        if (MetaData < 0 || MetaData >= skins.Length)
            MetaData = Chance.Range(0, skins.Length);
        Model.Skin = skins[MetaData];
    }

    protected override void UpdateInternal()
    {
        if (Chunk == null)
        {
            Logger.LogError("Entity ", SceneObject.Name, " has not Chunk assigned!");
            SetPosition(Map!.GetChunk(ChunkOf(Position)), Position);
        }
        base.UpdateInternal();
        float seconds = TimeController.Instance!.Delta;
        Model.IsHeld = seconds == 0f;
        // Behind the pause window a turn that ends would bring its blow.
        if (IsDead || seconds == 0f)
            return;
        MoveHelper.Turn(seconds);
        HeadRotor.Turn(seconds);
    }

    protected override void LateUpdateInternal()
    {
        // A new model wears the light of the open sky, which would burn a monster in its cave.
        if (!_isLit)
            TakeLightOf(Position3i);
        _isLit = true;
        base.LateUpdateInternal();
    }

    protected override void OnEntityUpdate()
    {
        // Land that isn't loaded is neither ground to walk on nor room to walk into.
        if (!Map!.IsLoaded(BoundingBox))
            return;
        if (_ticksLived++ % RoomCheckPeriod == 0)
            FindRoom();
        base.OnEntityUpdate();
    }

    protected override void OnLivingUpdate()
    {
        if (Time.Now >= _hopTime)
        {
            _hopTime = null;
            Motion.Y += HopSpeed;
        }
        base.OnLivingUpdate();
        if (RecentlyHit > 0)
            RecentlyHit--;
    }

    protected override void UpdateAiTasks()
    {
        Age++;
        if (AttackTarget is Player)
            Call();
        EntitySenses.ClearSensingCache();
        TargetTasks.OnUpdateTasks();
        Tasks.OnUpdateTasks();
        PathNavigate.OnUpdateNavigation();
        MoveHelper.OnUpdate();
        JumpHelper.DoJump();
    }

    protected override void Jump()
    {
        base.Jump();
        Model.Play("Jump", checkExistence: false);
    }

    protected override void DestroyInternal()
    {
        base.DestroyInternal();
        MobGenerator.DecrementMobsCount(CreatureType);
    }

    private float PlayOneOf(IAnimation[] animations) => animations.Length == 0 ? 0f : Play(animations[Chance.Range(0, animations.Length)]);

    /// <summary>No cry is lost behind a growl, or the one before it.</summary>
    private void Cry(AudioClip[] clips)
    {
        _mouth.Stop();
        PlaySound(clips);
    }

    private void PlaySound(AudioClip[] clips)
    {
        if (Player.Instance is { IsAttackDisabled: true })
            return;
        bool isThreat = AttackTarget is Player prey && Map!.IsViewFree(Head.Position, prey.EyePosition);
        Voices.Play(_mouth, Audio.GetRandomSound(clips), isThreat);
    }

    /// <summary>A hunter never idles, and the player is to hear it come.</summary>
    private void Call()
    {
        if (--_ticksToNextCall > 0)
            return;
        _ticksToNextCall = MinCallTicks + Chance.Range(0, MinCallTicks);
        PlayIdleSound();
    }

    /// <summary>The dead take no part in the ticks of the living, but don't hang in the air.</summary>
    private void Sink()
    {
        if (!Map!.IsLoaded(BoundingBox))
            return;
        HandleWaterMovement();
        Motion = Vector3.UnitY * Motion.Y;
        MoveEntityWithHeading(0f, 0f);
    }

    private IEnumerator<Wait?> Die()
    {
        yield return Wait.Seconds(Model.PlayDie());
        EntityList.Instance!.Dying.Remove(this);
        if (IsDestroyed)
            yield break;
        LeaveLoot();
        if (Player.Instance is { } player && Vector3i.DistanceSquared(player.Position3i, Position3i) < SoulDistanceSqr)
            yield return Wait.Seconds(SoulFx.ShowSoul(this));
        Dispose();
    }
}
