using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>An entity with health that walks, jumps, swims, climbs and falls: creatures and the player.</summary>
public abstract class LivingEntity : Entity
{
    public const int SafeFallingBlockCount = 3;
    protected const float HopSpeed = 0.3f;
    private const int RevengeTicks = 100;
    private const int JumpCooldown = 10;
    private const int SunLightDamagePeriod = 21;
    private const float DefaultFriction = 0.546f;
    private const float AirFriction = 0.91f;
    private const float Gravity = 0.08f;
    private const float JumpSpeed = 0.42f;
    private const float RecoilSpeed = 0.4f;
    private const float Touch = 0.2f;
    private const float PushPerBlock = 0.1f;
    private const float MaxPush = 0.05f;
    private readonly List<Entity> _neighbours = [];
    private int _health;
    private int _jumpTicks;
    private int _revengeTimer;
    private long _lastSunLightDamage;
    private LivingEntity? _entityLivingToAttack;

    protected LivingEntity() => SetSize(0.6f, 1.8f);

    /// <summary>Raised with the new health, right before it is stored.</summary>
    public event Action<int>? HealthsChanged;

    public abstract int MaxHealth { get; }

    public virtual float SearchRange => 16f;

    public virtual float LandMovementFactor => 0.1f;

    public virtual bool IsChild => false;

    public virtual bool IsAiEnabled => false;

    public virtual bool IsAfraidOfSunlight => false;

    public virtual LivingEntity? AttackTarget { get; set; }

    public virtual int AttackPoints => 0;

    /// <summary>It follows its prey up any ladder and over any edge. All others stay where they are kept.</summary>
    public bool Hunts => AttackPoints > 0;

    public float MoveSpeed { get; set; } = 0.7f;

    public float JumpMovementFactor { get; set; } = 0.02f;

    public float SpeedModifier { get; set; } = 1f;

    /// <summary>Potion effects by the id of their potion.</summary>
    public Dictionary<int, PotionEffect> ActivePotions { get; } = [];

    public bool IsJumping { get; set; }

    public bool IsMoveDown { get; set; }

    public bool IsImmortal { get; set; }

    /// <summary>Movement input across the facing direction, to the left.</summary>
    public float MoveForward { get; set; }

    /// <summary>Movement input along the facing direction.</summary>
    public float MoveStrafing { get; set; }

    public int Age { get; set; }

    public bool IsDead => Health <= 0;

    /// <summary>False also for one that has left the world unharmed, with its chunk or by growing up.</summary>
    public bool IsEntityAlive => Health > 0 && !IsDestroyed;

    public bool IsUnderSunLight => Model.GetLight() == LightComputer.MaxLight;

    public override bool CanBePushed => Health > 0;

    public override bool CanBeCollidedWith => Health > 0;

    public override bool CanBeSaved => Health > 0;

    public int Health
    {
        get => _health;
        set
        {
            int health = Math.Min(value, MaxHealth);
            if (health == _health)
                return;
            OnHealthsChanged(health);
            _health = health;
        }
    }

    /// <summary>Who hurt this one lately; forgotten after a while.</summary>
    public LivingEntity? RevengeTarget
    {
        get => _entityLivingToAttack;
        set
        {
            _entityLivingToAttack = value;
            _revengeTimer = value == null ? 0 : RevengeTicks;
        }
    }

    public virtual bool IsOnLadder => HasRung();

    /// <summary>Whether there is nothing left to climb, so that the body hangs still.</summary>
    protected virtual bool IsAtLadderEnd => false;

    public virtual void SetStrafingAndForward(float strafing, float forward)
    {
        MoveStrafing = strafing;
        MoveForward = forward;
    }

    public virtual void DoJump() => IsJumping = true;

    public override void ApplyEntityCollision(Entity other)
    {
        float dx = other.NextPosition.X - NextPosition.X;
        float dz = other.NextPosition.Z - NextPosition.Z;
        float distance = MathF.Max(MathF.Abs(dx), MathF.Abs(dz));
        if (distance < 0.01f)
            return;
        // It grows from nothing at the first touch, or a crowd would never stand still.
        float overlap = HalfWidth + other.HalfWidth + Touch - distance;
        float push = Math.Clamp(overlap * PushPerBlock, 0f, MaxPush) / distance;
        AddVelocity(-dx * push, 0f, -dz * push);
        // A herd that is being fed would shove the player off a cliff.
        if (Hunts || other is not PlayerEntity)
            other.AddVelocity(dx * push, 0f, dz * push);
    }

    protected virtual void OnHealthsChanged(int health) => HealthsChanged?.Invoke(health);

    protected override void AwakeInternal()
    {
        base.AwakeInternal();
        if (MaxHealth <= 0)
            throw new ArgumentException($"Incorrect start health! {MaxHealth}");
        Health = MaxHealth;
        Enabled = true;
        StepHeight = 1f;
    }

    protected override void OnEntityUpdate()
    {
        base.OnEntityUpdate();
        OnLivingUpdate();
    }

    /// <summary>The living part of a tick.</summary>
    protected virtual void OnLivingUpdate()
    {
        if (!Enabled)
            return;
        if (_jumpTicks > 0)
            _jumpTicks--;
        Motion = new Vector3(Settle(Motion.X), Settle(Motion.Y), Settle(Motion.Z));
        if (IsAiEnabled && !Globals.IsMultiplayerMode)
            UpdateAiTasks();
        UpdateJumping();
        UpdateDescending();
        if (Health <= 0)
            return;
        UpdateRevenge();
        MoveEntityWithHeading(MoveStrafing, MoveForward);
        if (IsItsTurn)
            Collide();
    }

    /// <summary>What a creature's mind does in a tick.</summary>
    protected virtual void UpdateAiTasks()
    {
    }

    protected virtual void Jump() => Motion.Y = JumpSpeed;

    protected virtual void MoveEntityWithHeading(float strafe, float forward)
    {
        bool isFlyingPlayer = this is PlayerEntity && !IsGravity;
        if (IsInWater && !isFlyingPlayer)
            MoveInLiquid(strafe, forward, 0.8f);
        else if (!isFlyingPlayer && HandleLavaMovement)
            MoveInLiquid(strafe, forward, 0.5f);
        else
            MoveOnLand(strafe, forward);
    }

    protected override void Fall(float distance)
    {
        if (!Globals.IsSurvival || distance <= 0f)
            return;
        int damage = (int)MathF.Ceiling(distance - SafeFallingBlockCount);
        if (damage > 0)
            DamageEntity(damage, null);
    }

    protected override void LateUpdateInternal()
    {
        if (Globals.IsSurvival && Health > 0 && IsAfraidOfSunlight && IsUnderSunLight)
            TakeSunLightDamage();
    }

    /// <summary>Throws the body back from whoever hit. A blow in the middle of a jump, or a second one, throws it no higher.</summary>
    protected void Recoil(Entity source)
    {
        Vector3 away = RecoilSpeed * (Position - source.Position).NormalizedOrZero();
        AddVelocity(away.X, Math.Clamp(HopSpeed - Motion.Y, 0f, HopSpeed), away.Z);
    }

    protected void StopSlideOverEdge()
    {
        Vector3 slide = Motion / (1f - GroundFriction());
        if (Shuns(slide.X, slide.Z))
            Motion = new Vector3(0f, Motion.Y, 0f);
    }

    protected virtual void CollideWithEntity(Entity other) => other.ApplyEntityCollision(this);

    /// <summary>Pushes away the living entities that this one overlaps.</summary>
    private void Collide()
    {
        Map!.GetEntitiesWithinAABBExcludingEntity(this, BoundingBox.Expand(Touch, 0f, Touch), _neighbours);
        foreach (Entity other in _neighbours)
            if (other.CanBePushed)
                CollideWithEntity(other);
    }

    private void UpdateJumping()
    {
        if (!IsJumping)
        {
            _jumpTicks = 0;
            return;
        }
        if (IsGravity && (IsInWater || HandleLavaMovement))
        {
            Motion.Y += 0.04f;
        }
        else if ((IsGrounded && _jumpTicks == 0) || !IsGravity)
        {
            Jump();
            _jumpTicks = JumpCooldown;
        }
    }

    private void UpdateDescending()
    {
        if (IsGravity)
            IsMoveDown = false;
        else if (IsMoveDown)
            Motion.Y = -JumpSpeed;
    }

    private void UpdateRevenge()
    {
        if (_entityLivingToAttack == null)
            return;
        if (!_entityLivingToAttack.IsEntityAlive || _revengeTimer <= 0)
            _entityLivingToAttack = null;
        else
            _revengeTimer--;
    }

    private void MoveInLiquid(float strafe, float forward, float drag)
    {
        float oldY = Position.Y;
        MoveFlying(strafe, forward, 0.02f);
        MoveEntity(Motion.X, Motion.Y, Motion.Z);
        Motion = new Vector3(Motion.X * drag, Motion.Y * drag - 0.02f, Motion.Z * drag);
        if (IsCollidedHorizontally && IsOffsetPositionInLiquid(Motion.X, Motion.Y + 0.6f - Position.Y + oldY, Motion.Z))
            Motion.Y = IsNimble ? JumpSpeed : 0.3f;
    }

    private void MoveOnLand(float strafe, float forward)
    {
        float friction = GroundFriction();
        float grip = IsGrounded
            ? 0.16277136f / (friction * friction * friction) * LandMovementFactor
            : JumpMovementFactor;
        Vector3 before = Motion;
        MoveFlying(strafe, forward, grip);
        friction = GroundFriction();
        if (IsOnLadder)
            HoldOnLadder(Motion - before);
        MoveEntity(Motion.X, Motion.Y, Motion.Z);
        if (IsCollidedHorizontally && IsOnLadder)
            Motion.Y = IsAtLadderEnd ? Gravity : 0.2f;
        if (IsGravity)
            Motion.Y -= Gravity;
        else if (!Differ(strafe, 0f) && !Differ(forward, 0f))
            friction = 0f;
        Motion = new Vector3(Motion.X * friction, Motion.Y * (IsGravity ? 0.98f : friction), Motion.Z * friction);
    }

    /// <summary>Whether there is something to hold on to, so far below the feet. Nothing holds a flyer.</summary>
    protected bool HasRung(float depth = 0f)
    {
        Vector3 position = Position;
        var cell = new Vector3i(
            Vector3i.RoundToInt(-position.X), Vector3i.RoundToInt(BoundingBox.MinY - depth), Vector3i.RoundToInt(position.Z));
        return IsGravity && Map!.GetBlock(cell) is { } block && (block is LadderBlock || TrapDoorBlock.IsRung(Map, cell));
    }

    protected virtual void HoldOnLadder(Vector3 push)
    {
        Motion.X = Math.Clamp(Motion.X, -0.15f, 0.15f);
        Motion.Z = Math.Clamp(Motion.Z, -0.15f, 0.15f);
        FallDistance = 0f;
        Motion.Y = MathF.Max(Motion.Y, -0.15f);
    }

    private float GroundFriction()
    {
        if (!IsGrounded)
            return AirFriction;
        return Ground is { } ground ? ground.Slipperiness * AirFriction : DefaultFriction;
    }

    private void TakeSunLightDamage()
    {
        long ticks = TimeController.Instance!.Ticks;
        if (ticks - _lastSunLightDamage < SunLightDamagePeriod)
            return;
        _lastSunLightDamage = ticks;
        DamageEntity(1, null);
    }

    /// <summary>Swimming creatures push themselves on very softly. The player's jump would lead over fences if it didn't settle at its top.</summary>
    private float Settle(float speed) => MathF.Abs(speed) < (this is PlayerEntity ? 0.005f : 0.001f) ? 0f : speed;
}
