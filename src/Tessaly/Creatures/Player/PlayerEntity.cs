using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.Meshing;
using Tessaly.Sounds;
using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>The body of the local player: health, food, armour, potion effects and the inventory.</summary>
public abstract class PlayerEntity : LivingEntity
{
    public const int MaxArmorValue = 25;
    public const int MaxHealthPoint = 20;
    public const int MinHungerHealtsPoint = 2;
    public const short MaxFoodLevel = 20;
    public const short HealthyFoodLevel = 17;
    public const short HungryFoodLevel = 0;
    public const int ImmortalPeriod = 100;
    public const float InitialFoodSaturationLevel = 5f;
    public const float MaxFoodExhaustion = 4f;
    public const int UpdateTickCount = 80;
    public const float JumpExhaustion = 0.2f;
    public const float DestroyBlockExhaustion = 0.025f;
    public const float AtackEnemyExhaustion = 0.3f;
    public const float ReceivingDamageExhaustion = 0.3f;
    public const float WalkExhaustion = 0.01f;
    public const float FlySpeed = 0.05f;
    public const short MaxAttackTimeOut = 20;

    /// <summary>Where the player's own bed is when there is none.</summary>
    public static readonly Vector3i NoBed = new(-1, -1, -1);

    /// <summary>How fast a key leads off a ladder while the body slides down.</summary>
    private const float SlideSpeed = 0.05f;

    /// <summary>How far a climber goes back down for the sake of a side tunnel.</summary>
    private const float MaxWayBack = 1.3f;

    private readonly List<Entity> _touched = [];
    private long _immortalStartTime;
    private short _foodLevel;

    /// <summary>On the ground, or sneaking down a step from there.</summary>
    private bool _isAfoot;

    /// <summary>Something hurt the player; falls, hunger and poison don't count.</summary>
    public event Action? NotifyPlayerDamaged;

    public event Action? DieAction;

    public event Action<bool, PlayerEntity>? NotifyPoisonStateChanged;

    public event Action<bool, PlayerEntity>? NotifyHungerStateChanged;

    /// <summary>The last active effect is gone.</summary>
    public event Action? NotifyRemovePotionEffect;

    public event Action<Potion>? NotifyAddPotionEffect;

    /// <summary>The player stands in the world again after a death.</summary>
    public event Action? RespawnAction;

    /// <summary>The food level changed, with its new value.</summary>
    public event Action<short>? FoodLevelChanged;

    public override string Id => "Player";

    public override bool CanBeSaved => false;

    /// <summary>
    /// Hands reach half a block further than the ladder: down to a swimmer or a floor of slabs, and up onto one, where they hold
    /// the body.
    /// </summary>
    public override bool IsOnLadder =>
        base.IsOnLadder || (IsCollidedHorizontally && (HasRung(-0.5f) || (!IsGrounded && HasRung(0.65f))));

    protected override bool IsAtLadderEnd => !HasRung(-0.5f) && !HasRung(0.5f);

    /// <summary>Only the rungs of a ladder are climbed one by one.</summary>
    protected override bool IsNimble => Motion.Y < 0f || !IsOnLadder;

    protected override int? ShunnedDrop => IsSneaking && _isAfoot ? 1 : null;

    public override bool CanBePushed => false;

    public override float EyeHeight => 1.8f;

    public override int MaxHealth => MaxHealthPoint;

    public InventoryPlayer Inventory { get; set; } = null!;

    /// <summary>Where a player without a bed starts again.</summary>
    public Vector3i SpawnWorldPosition { get; set; }

    /// <summary>The bed that was slept in last, or <see cref="NoBed"/>.</summary>
    public Vector3i SpawnBedPosition { get; set; } = NoBed;

    public float FoodSaturationLevel { get; set; }

    public float FoodExhaustionLevel { get; set; }

    public int FoodTickTimer { get; set; }

    /// <summary>What the last armour division left over.</summary>
    public int CarryoverDamage { get; set; }

    /// <summary>Ticks until the next attack is possible.</summary>
    public short CurrentAttackTicks { get; set; }

    /// <summary>How far the last movement led, in blocks.</summary>
    public float ExhaustionWalkDistance { get; set; }

    public short FoodLevel
    {
        get => _foodLevel;
        set
        {
            if (_foodLevel == value)
                return;
            _foodLevel = value;
            FoodLevelChanged?.Invoke(value);
        }
    }

    public bool IsHungry => FoodLevel < MaxFoodLevel;

    public bool IsFoodInHand => Inventory.CurrentItem?.Item is ItemFood;

    public bool ReadyToEat => IsHungry && IsFoodInHand;

    public bool ReadyToEatOrDrink => ReadyToEat || Inventory.CurrentItem?.ItemId == BlockSet.BucketMilk;

    public bool HasPotionEffects => ActivePotions.Count > 0;

    public bool IsAttackTimeout => CurrentAttackTicks == 0;

    public bool ShouldHeal => Health is > 0 and < MaxHealthPoint;

    /// <summary>A monster that can see the player is near.</summary>
    public bool IsEnemyNearby => Map!.GetEntitiesWithinAABB(typeof(EntityMob), BoundingBox.Expand(16f, 10f, 16f))
        .Exists(monster => ((Mob)monster).EntitySenses.CanSee(this));

    public bool CanSleep => TimeController.CanSleep && !IsEnemyNearby;

    /// <summary>The player stays for as long as its scene does.</summary>
    public override void Dispose()
    {
    }

    public void Eat() => Inventory.CurrentItem?.OnFoodEaten(this);

    public void OnBlockDestroyed() => FoodExhaustionLevel += DestroyBlockExhaustion;

    /// <summary>Makes the inventory of the game's mode. Missing arrays keep what the inventory starts with.</summary>
    public void InitInventory(ItemStack?[]? main, ItemStack?[]? armor, ItemStack?[]? hotBar)
    {
        if (Globals.GameType == GameType.Survival)
        {
            var inventory = new InventorySurvival(this);
            inventory.Init(main, armor, hotBar);
            Inventory = inventory;
        }
        else
        {
            var inventory = new InventoryCreative(this);
            inventory.Init();
            Inventory = inventory;
        }
    }

    public override void DamageEntity(int damage, Entity? source)
    {
        if (IsImmortal)
            return;
        Audio.PlayPain();
        if (source != null)
            StandOff(source);
        // A creative game has no death, and no way back from it: without health the body would never move again.
        if (Globals.IsSurvival)
            Health -= ApplyArmorCalculations(damage);
        FoodExhaustionLevel += ReceivingDamageExhaustion;
        Logger.Log(Logger.LogComponents.Player, $"Player get {damage} damage");
    }

    /// <summary>What is left of a damage after the armour, which wears by it. Fractions add up over later hits.</summary>
    public int ApplyArmorCalculations(int damage)
    {
        int armor = Inventory.TotalArmorValue;
        Inventory.DamageArmor(damage);
        int value = CarryoverDamage + (MaxArmorValue - armor) * damage;
        CarryoverDamage = value % MaxArmorValue;
        return (short)(value / MaxArmorValue);
    }

    public void AddPotionEffect(PotionEffect effect)
    {
        if (ActivePotions.TryGetValue(effect.PotionId, out PotionEffect? active))
            active.Combine(effect);
        else
            ActivePotions.Add(effect.PotionId, effect);
        NotifyEffectState(effect.PotionId, isActive: true);
    }

    /// <summary>Forgets an effect without a word about its state.</summary>
    public void RemovePotionEffect(int potionId)
    {
        if (ActivePotions.Remove(potionId) && ActivePotions.Count == 0)
            DoNotifyRemoveLastPotionEffect();
    }

    public void RemoveAllPotionEffects() => EndPotionEffects([.. ActivePotions.Keys]);

    public void CurePotionEffects(ItemStack curativeItem) =>
        EndPotionEffects([.. ActivePotions.Where(active => active.Value.IsCurativeItem(curativeItem)).Select(active => active.Key)]);

    public void DoNotifyAddPotionEffect(Potion potion) => NotifyAddPotionEffect?.Invoke(potion);

    public void DoNotifyRemoveLastPotionEffect() => NotifyRemovePotionEffect?.Invoke();

    public void DoNotifyHungerStateChanged(bool isActive) => NotifyHungerStateChanged?.Invoke(isActive, this);

    public void DoNotifyPoisonStateChanged(bool isActive) => NotifyPoisonStateChanged?.Invoke(isActive, this);

    public void DoNotifyPlayerDamaged() => NotifyPlayerDamaged?.Invoke();

    public void CollideWithPlayer(Entity entity) => entity.OnCollideWithPlayer(this);

    /// <summary>Back to life on the spot, unharmed for a while.</summary>
    public void Resurrect()
    {
        RestoreStrength();
        _immortalStartTime = TimeController.Instance!.Ticks;
        IsImmortal = true;
        Enable();
    }

    /// <summary>Starts the way back to the bed, or to where the world began.</summary>
    public void Respawn()
    {
        Vector3i target = SpawnBedPosition.Y >= 0 ? SpawnBedPosition : SpawnWorldPosition;
        Map!.SceneObject.Get<MapOptimizer>()!.LoadRespawnChunks(new Vector3(target.X, target.Y, target.Z));
        Logger.Log(Logger.LogComponents.Player, $"SpawnBedPosition {SpawnBedPosition}, SpawnWorldPosition {SpawnWorldPosition}");
    }

    public void DoPlayerRespawn() => RespawnAction?.Invoke();

    protected virtual void StopAnimations()
    {
    }

    protected void RestoreStrength()
    {
        Health = MaxHealth;
        FoodLevel = MaxFoodLevel;
        FoodExhaustionLevel = 0f;
        FoodSaturationLevel = InitialFoodSaturationLevel;
        FoodTickTimer = 0;
    }

    protected override void AwakeInternal()
    {
        base.AwakeInternal();
        RestoreStrength();
    }

    protected override void OnLivingUpdate()
    {
        if (!Enabled)
            return;
        base.OnLivingUpdate();
        if (Globals.IsSurvival)
            UpdateFoodAndLives();
        if (Health <= 0)
            return;
        Map!.GetEntitiesWithinAABBExcludingEntity(this, BoundingBox.Expand(1f, 0.5f, 1f), _touched);
        foreach (Entity entity in _touched)
            CollideWithPlayer(entity);
        if (CurrentAttackTicks > 0)
            CurrentAttackTicks--;
        IsImmortal = TimeController.Instance!.CountSince(_immortalStartTime) <= ImmortalPeriod;
    }

    /// <summary>Who leans on a door doesn't push away whoever is about to break it.</summary>
    protected override void CollideWithEntity(Entity other)
    {
        if (Map!.IsWayFree(BoundingBox.Center, other.BoundingBox.Center))
            base.CollideWithEntity(other);
    }

    protected override void MoveEntityWithHeading(float strafe, float forward)
    {
        Vector3 before = BoundingBox.Center;
        float factor = JumpMovementFactor;
        if (!IsGravity)
            JumpMovementFactor = FlySpeed;
        base.MoveEntityWithHeading(strafe, forward);
        JumpMovementFactor = factor;
        ExhaustionWalkDistance = Vector3.Distance(before, BoundingBox.Center);
    }

    protected override void Jump()
    {
        base.Jump();
        if (IsGravity)
        {
            IsJumping = false;
            Audio.PlayJump();
        }
        FoodExhaustionLevel += JumpExhaustion;
    }

    protected override void CalculateFallDistance(float y, bool onGround)
    {
        base.CalculateFallDistance(y, onGround);
        _isAfoot = onGround || (_isAfoot && IsSneaking && y < 0f && FallDistance < 1f);
    }

    /// <summary>
    /// Who looks a little aside still climbs straight up, in the middle, where the hole above has room; who backs off a wall stays on
    /// its ladder, and who is too high for a side tunnel slides down into it. A second key leads aside on purpose.
    /// </summary>
    protected override void HoldOnLadder(Vector3 push)
    {
        base.HoldOnLadder(push);
        if (!IsGrounded && Motion.Y < 0f)
        {
            float most = push == Vector3.Zero ? 0f : SlideSpeed;
            Motion.X = Math.Clamp(Motion.X, -most, most);
            Motion.Z = Math.Clamp(Motion.Z, -most, most);
        }
        else if (IsCollidedHorizontally && MathF.Min(MathF.Abs(MoveStrafing), MathF.Abs(MoveForward)) < 0.5f)
        {
            // The wall leaves no speed towards it but that of the latest push.
            (float x, float z) = (MathF.Abs(push.X), MathF.Abs(push.Z));
            if (z > x && Motion.Z == push.Z)
                Motion.X = WayToRung(NextPosition.X);
            else if (x > z && Motion.X == push.X)
                Motion.Z = WayToRung(NextPosition.Z);
        }
        if (IsSneaking)
            Motion.Y = MathF.Max(Motion.Y, 0f);
        if (HasWayBelow(push))
            Motion.Y = -0.15f;
    }

    protected override void Fall(float distance)
    {
        if (IsGravity)
            base.Fall(distance);
    }

    /// <summary>Throws the player back from whoever hit.</summary>
    protected virtual void StandOff(Entity source)
    {
        DoNotifyPlayerDamaged();
        Recoil(source);
    }

    /// <summary>A step to the middle of the ladder's cell.</summary>
    private static float WayToRung(float place) => Math.Clamp(MathF.Round(place) - place, -SlideSpeed, SlideSpeed);

    /// <summary>Whether the body has room below whatever is in the way, which is the stronger half of the push.</summary>
    private bool HasWayBelow(Vector3 push)
    {
        bool isAlongX = MathF.Abs(push.X) > MathF.Abs(push.Z);
        AABB ahead = BoundingBox.GetOffsetBoundingBox(isAlongX ? push.X : 0f, 0f, isAlongX ? 0f : push.Z);
        float way = Map!.GetCollidingBoundingBoxes(this, ahead).Select(block => ahead.MaxY - block.MinY).DefaultIfEmpty().Max();
        return way is > 0f and < MaxWayBack && Map.GetCollidingBoundingBoxes(this, ahead.Offset(0f, -way - 0.01f, 0f)).Count == 0;
    }

    private void UpdateFoodAndLives()
    {
        if (Health <= 0)
        {
            Health = 0;
            RemoveAllPotionEffects();
            Die();
        }
        UpdatePotionEffects();
        UseUpFood();
        UpdateFoodTimer();
    }

    private void UseUpFood()
    {
        float exhaustion = FoodExhaustionLevel + ExhaustionWalkDistance * WalkExhaustion;
        ExhaustionWalkDistance = 0f;
        int points = (int)(exhaustion / MaxFoodExhaustion);
        FoodExhaustionLevel = exhaustion - points * MaxFoodExhaustion;
        if (FoodSaturationLevel > 0f && points >= 1)
            FoodSaturationLevel = MathF.Max(FoodSaturationLevel - points, 0f);
        else
            FoodLevel = (short)Math.Max(FoodLevel - points, 0);
    }

    /// <summary>One timer serves both: hunger that hurts, and food that heals.</summary>
    private void UpdateFoodTimer()
    {
        bool isStarving = FoodLevel <= HungryFoodLevel && Health >= MinHungerHealtsPoint;
        bool isHealing = !isStarving && FoodLevel >= HealthyFoodLevel && ShouldHeal;
        if (!isStarving && !isHealing)
            return;
        if (++FoodTickTimer < UpdateTickCount)
            return;
        FoodTickTimer = 0;
        if (isStarving)
            DamageEntity(1, null);
        else
            Health++;
    }

    private void UpdatePotionEffects()
    {
        if (!HasPotionEffects)
            return;
        List<int>? finished = null;
        foreach ((int id, PotionEffect effect) in ActivePotions)
            if (!effect.OnUpdate(this))
                (finished ??= []).Add(id);
        if (finished != null)
            EndPotionEffects(finished);
    }

    private void EndPotionEffects(List<int> potionIds)
    {
        foreach (int id in potionIds)
        {
            NotifyEffectState(id, isActive: false);
            RemovePotionEffect(id);
        }
    }

    private void NotifyEffectState(int potionId, bool isActive)
    {
        if (potionId == Potion.Hunger.Id)
            DoNotifyHungerStateChanged(isActive);
        else if (potionId == Potion.Poison.Id)
            DoNotifyPoisonStateChanged(isActive);
    }

    private void Die()
    {
        StopAnimations();
        Enabled = false;
        Motion = Vector3.Zero;
        if (Chunk != null)
            Chunk.WasChanged = true;
        DieAction?.Invoke();
    }
}
