using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.Sounds;
using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>The local player in the scene. The main camera is its head; its position is where its feet are.</summary>
public sealed class Player : PlayerEntity
{
    private const float StepSoundPeriod = 0.3f;
    private const int RespawnTries = 20;
    private const int RespawnRadius = 10;

    /// <summary>Ground that lies deeper below the start counts as the bottom of a hole.</summary>
    private const int RespawnDepth = 5;

    private Eyes? _eyes;
    private Quaternion _rotation = Quaternion.Identity;
    private Vector3 _lastSentPosition;
    private float _lastSentRotationY;

    public static Player? Instance => One<Player>.Instance;

    /// <summary>Nothing can hurt the player while a game starts or ends.</summary>
    public bool IsAttackDisabled { get; set; }

    /// <summary>Another stack is in the hand.</summary>
    public event Action? CurrentInventoryItemChanged;

    /// <summary>The camera that sees with the player's eyes.</summary>
    public Camera? Camera { get; set; }

    public DirectionalSpawner? DirectionalSpawner { get; set; }

    /// <summary>Where a sleeper stood and looked before lying down; null for a player who is up.</summary>
    public (Vector3 Position, Quaternion Look)? BeforeBed { get; set; }

    public SceneObject? Head => Alive(Camera)?.SceneObject;

    public new PlayerModel Model => (PlayerModel)base.Model;

    /// <summary>Where the player looks, relative to its body.</summary>
    public new Quaternion Rotation
    {
        get => _rotation;
        set
        {
            Look(value);
            _rotation = value;
        }
    }

    /// <summary>The direction that the player faces, for placing blocks.</summary>
    public CardinalDirections GetPlayerDirection() => GetCurrentRotation() switch
    {
        < 0.785f => CardinalDirections.North,
        < 2.355f => CardinalDirections.East,
        < 3.925f => CardinalDirections.South,
        < 5.495f => CardinalDirections.West,
        _ => CardinalDirections.North,
    };

    /// <summary>The step on the map that leads most nearly where the player looks.</summary>
    public Vector2i FaceDirection() => Rotations.ToEuler(_rotation).Y switch
    {
        > 45f and < 135f => Vector2i.Left,
        > 135f and < 225f => Vector2i.Back,
        > 225f and < 315f => Vector2i.Right,
        _ => Vector2i.Forward,
    };

    /// <summary>Turns the head; the stored look follows in the next frame.</summary>
    public void Look(Quaternion rotation)
    {
        if (Head is { } head)
            head.LocalRotation = rotation;
    }

    /// <summary>Puts the player into a cell of the map.</summary>
    public void SetPosition(Vector3i cell) => SetPosition(Vector3i.Map2ScenePosition(cell));

    /// <summary>Puts the player somewhere at once, without a glide from the old place.</summary>
    public void SetPosition(Vector3 position)
    {
        PlaceBody(position);
        Position = position;
        _eyes?.Place(position);
    }

    /// <summary>Back in the world with full strength.</summary>
    public void RestorePlayerPosition(Vector3i cell)
    {
        SetPosition(cell);
        // Feet are put into the middle of a cell, and a mattress reaches higher.
        if (Elbowroom.FindShift(Map!, BoundingBox) is { } shift)
            SetPosition(NextPosition + shift);
        SetStrafingAndForward(0f, 0f);
        FallDistance = 0f;
        RestoreStrength();
        Enable();
    }

    /// <summary>Shows a stack in the hand and makes it the current item.</summary>
    public void SetCurrentItem(ItemStack? stack)
    {
        byte level = LightComputer.GetAlphaBlockLightLevel(Vector3i.Scene2MapPosition(Position));
        Model.SetItem(stack, level == LightComputer.AlphaBlockLight_SolidCase ? LightComputer.MaxLight : level);
        Inventory.CurrentItem = stack;
        CurrentInventoryItemChanged?.Invoke();
    }

    /// <summary>Takes what lies in a slot of the hotbar into the hand; an index outside it takes nothing.</summary>
    public void SetCurrentItem(int index)
    {
        ItemStack?[] hotBar = Inventory.HotBar;
        SetCurrentItem(index >= 0 && index < hotBar.Length ? hotBar[index] : null);
    }

    public override void SetStrafingAndForward(float strafing, float forward)
    {
        bool isWalking = MathF.Abs(strafing) >= 0.001f || MathF.Abs(forward) >= 0.001f;
        if (Model.ItemGo is { } hand && hand.IsWalk != isWalking)
            hand.WalkAnimation(isWalking);
        base.SetStrafingAndForward(strafing, forward);
    }

    public void Crouch() => IsSneaking = true;

    /// <summary>
    /// The edge of a bridge holds a sneaking body back but leaves it its speed, for the next block. Whoever stops sneaking there
    /// would slide off.
    /// </summary>
    public void CrouchReleased()
    {
        StopSlideOverEdge();
        IsSneaking = false;
    }

    public void JumpReleased() => IsJumping = false;

    public void MoveDownReleased() => IsMoveDown = false;

    /// <summary>Nobody can fight from another window. There the first blow does no harm, and the world stands still until they are back.</summary>
    public override void DamageEntity(int damage, Entity? source)
    {
        if (IsAttackDisabled)
            return;
        if (source == null || Application.HasFocus || !Globals.IsSurvival)
        {
            base.DamageEntity(damage, source);
            return;
        }
        Audio.PlayPain();
        TimeController.PauseTime(this);
    }

    /// <summary>Hits a creature with what is in the hand, at most once in a while.</summary>
    public new void AttackTarget(Entity target)
    {
        if (!IsAttackTimeout)
            return;
        target.DamageEntity(Inventory.GetDamageVsEntity(target), this);
        CurrentAttackTicks = MaxAttackTimeOut;
        FoodExhaustionLevel += AtackEnemyExhaustion;
    }

    /// <summary>The yaw in radians, within one turn, to two decimals.</summary>
    public float GetCurrentRotation()
    {
        float yaw = Rotations.ToEuler(_rotation).Y * Rotations.DegreesToRadians;
        return MathF.Round(yaw % 6.28f, 2, MidpointRounding.ToEven);
    }

    /// <summary>The pose for other players; false while it is the one that was reported last.</summary>
    public bool GetCurrentPositionAndRotation(out Vector3 position, out float yaw)
    {
        Vector3 own = Position;
        position = new Vector3(-own.X + 0.5f, own.Y + 1.6f, own.Z + 0.5f);
        yaw = GetCurrentRotation();
        Vector3 moved = Vector3.Abs(position - _lastSentPosition);
        if (moved.X < 0.1f && moved.Y < 0.1f && moved.Z < 0.1f && yaw == _lastSentRotationY)
            return false;
        _lastSentPosition = position;
        _lastSentRotationY = yaw;
        return true;
    }

    /// <summary>A free cell near the place where the player is to start again.</summary>
    public Vector3i GetRespawnPosition(Vector3i target) =>
        SpawnBedPosition.Y < 0 ? FindPlaceInWorld(target) : FindPlaceAtBed(target);

    protected override Quaternion View => Head?.Rotation ?? base.View;

    /// <summary>The eyes stay open: a player who is switched off still sees the world.</summary>
    protected override void Show(bool isShown)
    {
    }

    protected override void OnApplicationFocus(bool hasFocus) => TimeController.ResumeTime(this);

    protected override void StopAnimations() => Model.ItemGo?.StopAllAnimations();

    protected override void AwakeInternal()
    {
        Enabled = false;
        One.Claim(this, "Duplicate Player");
        StartRoutine(PlaySteps());
        base.AwakeInternal();
    }

    protected override void StartInternal()
    {
        if (DirectionalSpawner == null)
            Logger.LogWarning("DirectionalSpawner is not assigned in Player!");
        DirectionalSpawner?.SpawnAll();
    }

    protected override void UpdateInternal()
    {
        if (!Enabled)
            return;
        // At first there is none, and the old one is gone after a respawn.
        if (Chunk is not { IsStub: false, IsDisposed: false })
        {
            Chunk = Map!.GetChunk(World.Chunk.ToChunkPosition(Position3i));
            Chunk.AddEntity(this);
        }
        if (Head is { } head)
            _rotation = head.LocalRotation;
        base.UpdateInternal();
        MoveHead();
    }

    protected override void OnEntityUpdate()
    {
        base.OnEntityUpdate();
        _eyes?.MoveOn(NextPosition, IsCollidedVertically);
    }

    private void MoveHead()
    {
        if (Head is not { } head || TimeController.Instance is not { } clock)
            return;
        if (_eyes == null)
        {
            _eyes = new Eyes(head.LocalPosition.Y);
            _eyes.Place(NextPosition);
        }
        head.Position = _eyes.Follow(clock.TickShare, clock.Paused ? 0f : Time.Delta, IsSneaking);
    }

    private IEnumerator<Wait?> PlaySteps()
    {
        // One pause for all steps: a player who stands still makes no garbage.
        Wait pause = Wait.Seconds(StepSoundPeriod);
        while (true)
        {
            // A body keeps its motion while the world stands still. A slab or a hatch reaches up into the cell of the feet.
            if (TimeController.Instance is { IsRunning: true } && IsGrounded && IsGravity && Motion.LengthSquared() > 0.01f
                && (Map?.GetBlock(Position3i + Vector3i.Down) ?? Map?.GetBlock(Position3i)) is { } ground)
                Audio.PlayStep(ground.Id);
            yield return pause;
        }
    }

    /// <summary>Ground near the target, and at the bottom of a hole only where there is no other.</summary>
    private static Vector3i FindPlaceInWorld(Vector3i target)
    {
        Vector3i highest = Vector3i.Zero;
        for (int attempt = 1; attempt <= RespawnTries; attempt++)
        {
            int x = target.X + Chance.Range(-RespawnRadius, RespawnRadius);
            int z = target.Z + Chance.Range(-RespawnRadius, RespawnRadius);
            foreach (Vector2i side in (ReadOnlySpan<Vector2i>)[Vector2i.Zero, .. Vector2i.Directions])
            {
                var place = new Vector3i(x + side.X, GroundOf(x + side.X, z + side.Z), z + side.Z);
                if (place.Y <= highest.Y)
                    continue;
                highest = place;
                if (place.Y >= target.Y - RespawnDepth)
                    return place;
            }
        }
        return highest.Y > 0 ? highest : target with { Y = HeightOf(target.X, target.Z) };
    }

    private static Vector3i FindPlaceAtBed(Vector3i bed)
    {
        if (!IsObstacle(bed, 1) && !IsObstacle(bed, 2))
            return bed;
        // Whoever stood up in a low alcove would be stuck there. The room may be on the side of the bed's other half.
        Vector3i[] halves = [bed, BedBlock.GetOtherHalf(bed, Map!.GetBlockData(bed).Data)];
        foreach (Vector3i half in halves)
            foreach (Vector2i side in Vector2i.Directions)
                if (half + new Vector3i(side.X, 0, side.Z) is var cell && HasRoom(cell))
                    return cell;
        return IsObstacle(bed, 1) ? FindPlaceInWorld(bed) : bed;
    }

    /// <summary>A body fits in there, and falls no deeper than is good for it.</summary>
    private static bool HasRoom(Vector3i cell) =>
        !IsObstacle(cell, 0) && !IsObstacle(cell, 1) && (IsObstacle(cell, -1) || IsObstacle(cell, -2) || IsObstacle(cell, -3));

    private static bool IsObstacle(Vector3i cell, int height) => Map!.GetBlockData(cell + new Vector3i(0, height, 0)).IsObstacle;

    private static int GroundOf(int x, int z) => Map!.GetChunk(new Vector2i(x >> 4, z >> 4)).FindGround(x & 15, z & 15);

    private static int HeightOf(int x, int z) => Map!.GetChunk(new Vector2i(x >> 4, z >> 4)).GetHeight(x & 15, z & 15);
}
