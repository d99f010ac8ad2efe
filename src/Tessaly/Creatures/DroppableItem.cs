using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.Meshing;
using Tessaly.Sounds;
using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>A stack that lies in the world until somebody takes it or its time is over.</summary>
public sealed class DroppableItem : Entity
{
    public const string EntityId = "Item";
    public const int LivePeriod = 3600;
    public const int InactivePeriod = 30;
    private const int MillisecondsTicksMultiplier = 50;
    private const float FlightSeconds = 0.3f;
    private readonly List<Entity> _neighbours = [];
    private Player? _player;
    private bool _isAfloat;

    public DroppableItem() => SetSize(0.25f, 0.25f);

    /// <summary>The drop has reached the player; whoever listens takes the stack or sets the drop down again.</summary>
    public static event Action<DroppableItem>? ItemPickedUp;

    public override string Id => EntityId;

    /// <summary>A drop ticks also in a hidden chunklet, but not on its way to the player.</summary>
    public override bool Enabled
    {
        get => !IsMovingToPlayer;
        set { }
    }

    /// <summary>The clock's count when the stack came to lie here, plus the ticks for which the player has been dead since.</summary>
    public long CreateTime { get; private set; }

    public ItemStack ItemStack { get; private set; } = null!;

    public bool IsMovingToPlayer { get; private set; }

    /// <summary>Thrown or lost by the player: it can't be taken at once.</summary>
    public bool IsDrop { get; private set; }

    /// <summary>It has gone into another drop.</summary>
    public bool IsBeingDisposed { get; private set; }

    /// <summary>It came to lie just now, or while the player was dead.</summary>
    public bool IsNew => Age <= 1;

    public new GeneratedModel Model => (GeneratedModel)base.Model;

    private bool IsActive => (!IsDrop || Age > InactivePeriod) && _player?.Inventory.CanPutToInventory(ItemStack) == true;

    private long Age => TimeController.Instance!.CountSince(CreateTime);

    /// <summary>Gives the drop its stack. A negative time stands for now.</summary>
    public void Initialize(ItemStack stack, bool isDrop, long createTime)
    {
        if (!SceneObject.IsActiveSelf)
        {
            Logger.LogWarning($"DroppableItem({SceneObject.Name})'s active is false");
            SceneObject.SetActive(true);
        }
        ItemStack = stack;
        CreateTime = createTime >= 0 ? createTime : TimeController.Instance!.Ticks;
        _player = Player.Instance;
        IsDrop = isDrop;

        Model.ShowItem(stack.Item!, (byte)stack.ItemDurability);
        Model.StandOnGround();
        Model.SetLightForcibly(FindFirstLight());
    }

    /// <summary>Throws the drop. It drifts aside by less than one that only hops, or it might come back.</summary>
    public void DropItem(Vector3 impulse) => Motion = Motion * new Vector3(0.3f, 1f, 0.3f) + impulse;

    /// <summary>Sets the drop down again where the player stands.</summary>
    public void SetDown(Vector3 position)
    {
        SceneObject.Parent = null;
        SetPosition(Map!.GetChunk(ChunkOf(position)), position);
    }

    /// <summary>For whoever debugs drops: a routine that keeps the time that is left in the name of the drop's object.</summary>
    public IEnumerator<Wait?> UpdateName()
    {
        while (true)
        {
            TimeSpan left = TimeSpan.FromMilliseconds((LivePeriod - Age) * MillisecondsTicksMultiplier);
            SceneObject.Name = $"Droppable {ItemStack.Item!.Name}, time left: {left.Minutes}:{left.Seconds}";
            yield return Wait.Seconds(1);
        }
    }

    public override void OnCollideWithPlayer(PlayerEntity player)
    {
        if (IsMovingToPlayer || IsBeingDisposed || IsPushingOut || !IsActive)
            return;
        IsMovingToPlayer = true;
        Vector3 start = player.SceneObject.ToLocal(Position);
        SceneObject.Parent = player.SceneObject;
        SceneObject.LocalPosition = start;
        Show(true);
        StartRoutine(FlyToPlayer());
    }

    protected override void AwakeInternal()
    {
        base.AwakeInternal();
        Motion = new Vector3(0.2f * Chance.Value - 0.1f, 0.1f, 0.2f * Chance.Value - 0.1f);
        AtlasResources atlases = AtlasResources.Instance!;
        atlases.UpdateAtlas += OnAtlasChanged;
        AtEnd(() => atlases.UpdateAtlas -= OnAtlasChanged);
    }

    /// <summary>A drop that was put away on its way to the player would never arrive.</summary>
    protected override void Show(bool isShown) => base.Show(isShown || IsMovingToPlayer);

    protected override void UpdateInternal()
    {
        if (!IsMovingToPlayer)
            base.UpdateInternal();
    }

    protected override void OnEntityUpdate()
    {
        // Where no land is loaded it would fall out of the world.
        if (Map!.IsLoaded(BoundingBox))
            Move();
        // A second chance brings back what the player lost, and that must not be in a heap that lay there before.
        if (IsItsTurn && _player is not { IsDead: true })
            MergeWithNeighbours();
        if (IsBeingDisposed)
            return;
        SlowDown();
        // It doesn't age while the player is dead, or it would be gone the moment they come back for it.
        if (_player is { IsDead: true })
            CreateTime = TimeController.Instance!.After(CreateTime);
        else if (_player != null && Age > LivePeriod)
            Dispose();
    }

    /// <summary>A drop is made in the cell of its block, which has no light of its own yet.</summary>
    private byte FindFirstLight()
    {
        Vector3i cell = Vector3i.Scene2MapPosition(Position);
        byte brightest = LightAt(cell);
        foreach (Vector3i direction in Vector3i.Directions)
            brightest = Math.Max(brightest, LightAt(cell + direction));
        return brightest;

        static byte LightAt(Vector3i cell) =>
            LightComputer.GetAlphaBlockLightLevel(cell) is not LightComputer.AlphaBlockLight_SolidCase and var level ? level : (byte)0;
    }

    private void Move()
    {
        _isAfloat = HandleWaterMovement() || HandleLavaMovement;
        Motion.Y += _isAfloat ? 0.01f : -0.04f;
        NoClip = PushOutOfBlocks(Position.X, BoundingBox.Center.Y, Position.Z);
        MoveEntity(Motion.X, Motion.Y, Motion.Z);
        if (!IsLive)
            CatchUp();
    }

    private void SlowDown()
    {
        if (_isAfloat)
        {
            Motion *= 0.8f;
            return;
        }
        float friction = IsGrounded ? (Ground?.Slipperiness ?? 0.6f) * 0.98f : 0.98f;
        Motion = new Vector3(Motion.X * friction, Motion.Y * (IsGrounded ? -0.49f : 0.98f), Motion.Z * friction);
    }

    private void MergeWithNeighbours()
    {
        Map!.GetEntitiesWithinAABB(typeof(DroppableItem), BoundingBox.Expand(0.5f, 0f, 0.5f), _neighbours);
        foreach (Entity neighbour in _neighbours)
        {
            var other = (DroppableItem)neighbour;
            if (!CanMergeInto(other))
                continue;
            IsBeingDisposed = true;
            other.ItemStack.IncreaseItemCount(ItemStack.StackSize);
            // A heap lives as long as its youngest part.
            other.CreateTime = Math.Max(other.CreateTime, CreateTime);
            Dispose();
            return;
        }
    }

    private bool CanMergeInto(DroppableItem other) =>
        other != this && !other.IsBeingDisposed
        && other.ItemStack.ItemId == ItemStack.ItemId
        // Variants of one item differ in their durability alone.
        && other.ItemStack.ItemDurability == ItemStack.ItemDurability
        && other.ItemStack.StackSize + ItemStack.StackSize <= ItemStack.MaxStackSize;

    private IEnumerator<Wait?> FlyToPlayer()
    {
        Vector3 from = SceneObject.LocalPosition;
        for (float time = 0f; time < FlightSeconds; time += Time.Delta)
        {
            float left = 1f - time / FlightSeconds;
            SceneObject.LocalPosition = from * left * left;
            yield return null;
        }
        SceneObject.LocalPosition = Vector3.Zero;
        IsMovingToPlayer = false;
        ItemPickedUp?.Invoke(this);
        Audio.PlayPickup();
    }

    private void OnAtlasChanged()
    {
        if (ItemStack?.Item is { } item)
            Model.SetMaterial(item.GetMaterial());
    }
}
