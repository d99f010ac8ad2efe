using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>
/// Everything that lives in the block world and moves through it. Its physics runs on the clock's ticks;
/// the shown position glides after it from frame to frame. Positions and boxes are in scene space.
/// </summary>
public abstract partial class Entity : Component, IThreadSafeEntity
{
    /// <summary>
    /// Records bring no more than these into the land around the player. Whoever breaks a wall of chests as fast as the hand allows
    /// has ten thousand stacks around before the first are gone.
    /// </summary>
    public const int MostLoaded = 16_384;

    protected const int LightingFrames = 5;

    // From here on the neighbours of all are more than one tick can look at.
    private const int Crowd = 1024;

    private Vector3 _threadSafePosition;
    private Quaternion _threadSafeRotation = Quaternion.Identity;
    private ModelBase? _model;
    private int _isDisposed;

    /// <summary>The world that they all are in.</summary>
    public static Map? Map => Map.Instance;

    /// <summary>All that are in the world. Each counts from its creation to its destruction, so a game that has ended leaves none.</summary>
    public static int Count { get; private set; }

    /// <summary>The body. It is moved in place and never comes from the box pool.</summary>
    public AABB BoundingBox { get; } = AABB.NewBoundingBox(0f, 0f, 0f, 0f, 0f, 0f);

    /// <summary>The name under which the entity is registered and saved.</summary>
    public abstract string Id { get; }

    /// <summary>Which variant this is, such as a creature's skin; -1 while none was chosen.</summary>
    public virtual int MetaData { get; set; }

    /// <summary>Only enabled entities take part in the clock's ticks.</summary>
    public virtual bool Enabled { get; set; }

    /// <summary>The position reached at the last tick: the centre of the body's bottom.</summary>
    public Vector3 NextPosition { get; set; }

    /// <summary>The velocity in blocks per tick.</summary>
    public Vector3 Motion;

    /// <summary>The map cell of <see cref="NextPosition"/>.</summary>
    public virtual Vector3i Position3i { get; set; }

    /// <summary>The chunk whose entity list holds this entity.</summary>
    public Chunk? Chunk { get; set; }

    public virtual bool IsGrounded { get; protected set; }

    public virtual bool IsSneaking { get; set; }

    public virtual bool IsGravity { get; set; }

    /// <summary>Whether others that overlap this body push it away.</summary>
    public virtual bool CanBePushed => false;

    /// <summary>Whether the player's hand meets this body.</summary>
    public virtual bool CanBeCollidedWith => false;

    public virtual bool CanBeSaved => true;

    public virtual float SafeDistance => 3f;

    public virtual float EyeHeight => 0f;

    public Vector3 EyePosition => Position + Vector3.UnitY * EyeHeight;

    /// <summary>How much wider the body is when the player's finger looks for it.</summary>
    public float CollisionBorderSize => 0.1f;

    public Vector3 SafePosition => _threadSafePosition;

    public Quaternion SafeRotation => _threadSafeRotation;

    /// <summary>The model on this object or beneath it.</summary>
    public ModelBase Model => _model ??= SceneObject.GetInChildren<ModelBase>(includeInactive: true)
        ?? throw new InvalidOperationException("Entity must contains a model");

    /// <summary>Where the model looks, as angles in degrees within 0 to 360.</summary>
    public Vector3 Rotation
    {
        get => Model.SceneObject.EulerAngles;
        set
        {
            Model.SceneObject.Rotation = Rotations.FromEuler(value);
            // One that is switched off has no frame in which to copy it.
            _threadSafeRotation = View;
        }
    }

    /// <summary>The shown position. Setting it keeps the chunks' entity lists right.</summary>
    public virtual Vector3 Position
    {
        get => SceneObject.Position;
        set
        {
            SceneObject.Position = value;
            FollowInto(ChunkOf(value));
            Position3i = Vector3i.Scene2MapPosition(NextPosition);
            if (IsInDisabledChunklet())
                Disable();
        }
    }

    /// <summary>Places the entity into the chunk that is to list it.</summary>
    public void SetPosition(Chunk chunk, Vector3 position)
    {
        ArgumentNullException.ThrowIfNull(chunk);
        // The cell is taken from the physics position, so that one has to be right first.
        PlaceBody(position);
        MoveTo(chunk);
        Position = position;
        CopyForWorkers();
    }

    /// <summary>Switches the entity on; its scene object follows on the main thread. Any thread may call this.</summary>
    public void Enable()
    {
        Enabled = true;
        OnMainThread(() => Show(true));
    }

    /// <summary>Switches the entity off; its scene object follows on the main thread. Any thread may call this.</summary>
    public void Disable()
    {
        Enabled = false;
        OnMainThread(() => Show(false));
    }

    /// <summary>Takes the entity out of the world for good. Any thread may call this; only the first call acts.</summary>
    public virtual void Dispose()
    {
        if (Interlocked.Exchange(ref _isDisposed, 1) != 0)
            return;
        Chunk?.RemoveEntity(this);
        OnMainThread(SceneObject.Destroy);
    }

    public virtual void DamageEntity(int damage, Entity? source)
    {
    }

    public virtual void OnCollideWithPlayer(PlayerEntity player)
    {
    }

    public virtual void ApplyEntityCollision(Entity other)
    {
    }

    public float GetDistanceSqrToEntity(Entity other) => Vector3.DistanceSquared(Position, other.Position);

    public float GetDistanceSqr(float x, float y, float z) => Vector3.DistanceSquared(Position, new Vector3(x, y, z));

    /// <summary>One tick of the clock.</summary>
    public void OnTickUpdate()
    {
        if (!Enabled || IsDestroyed)
            return;
        try
        {
            OnEntityUpdate();
        }
        catch (Exception error)
        {
            // All others still wait for this tick.
            EngineLog.Exception(error);
        }
    }

    protected sealed override void OnCreated() => AwakeInternal();

    protected sealed override void OnFirstFrame() => StartInternal();

    protected sealed override void OnFrame()
    {
        CopyForWorkers();
        UpdateInternal();
    }

    protected sealed override void OnLateFrame() => LateUpdateInternal();

    protected sealed override void OnDestroyed() => DestroyInternal();

    /// <summary>Whether to look for neighbours in this tick. In a crowd each of them has many, so they take turns.</summary>
    protected bool IsItsTurn => (TimeController.Instance!.Ticks + GetHashCode()) % (1 + Count / Crowd * (Count / Crowd)) == 0;

    /// <summary>Where the entity looks. Moving ahead leads there.</summary>
    protected virtual Quaternion View => Model.SceneObject.Rotation;

    protected virtual void AwakeInternal()
    {
        IsGravity = true;
        _ = Model;
        StepHeight = 0f;
        IsSneaking = false;
        MetaData = -1;
        PlaceBody(SceneObject.Position);
        TimeController.Instance!.Tick += OnTickUpdate;
        Count++;
    }

    protected virtual void StartInternal()
    {
    }

    protected virtual void UpdateInternal()
    {
        if (Chunk == null)
            throw new InvalidOperationException($"Entity {SceneObject.Name} has not Chunk assigned!");
        if (Map == null)
            return;
        Vector3 shown = Position;
        Vector3i oldCell = Vector3i.Scene2MapPosition(shown);
        float share = TimeController.Instance?.GlideShare ?? 1f;
        // Exactly there: a rounded step may end in the chunklet below.
        Position = share < 1f ? shown + (NextPosition - shown) * share : NextPosition;
        if (!IsLive)
            CatchUp();
        if (Vector3i.Scene2MapPosition(Position) != oldCell)
            MapPositionChanged();
        ProcessEntityLighting();
    }

    protected virtual void LateUpdateInternal()
    {
    }

    protected virtual void DestroyInternal()
    {
        Count--;
        if (TimeController.Instance is { } clock)
            clock.Tick -= OnTickUpdate;
    }

    protected virtual void OnEntityUpdate() => HandleWaterMovement();

    /// <summary>The shown position has entered another cell.</summary>
    protected virtual void MapPositionChanged()
    {
    }

    protected virtual void ProcessEntityLighting()
    {
        if (Time.FrameCount % LightingFrames == 0)
            TakeLightOf(Vector3i.Scene2MapPosition(Position));
    }

    protected void TakeLightOf(Vector3i cell)
    {
        byte level = LightComputer.GetAlphaBlockLightLevel(cell);
        if (level != LightComputer.AlphaBlockLight_SolidCase)
            Model.SetLight(level);
    }

    /// <summary>Puts the physics there at once; the shown position follows.</summary>
    protected void PlaceBody(Vector3 position)
    {
        NextPosition = position;
        BoundingBox.SetBounds(
            position.X - HalfWidth, position.Y, position.Z - HalfWidth,
            position.X + HalfWidth, position.Y + Height, position.Z + HalfWidth);
    }

    /// <summary>
    /// A hidden entity has no frames in which to glide after its body. Left behind, it would be saved in the wrong place and wait
    /// for the wrong chunklet to be shown.
    /// </summary>
    protected void CatchUp()
    {
        // A slow frame moves the shown position all the way at once, but nobody else has been told of it yet.
        if (SafePosition == NextPosition)
            return;
        Position = NextPosition;
        CopyForWorkers();
        if (!IsInDisabledChunklet())
            Enable();
    }

    /// <summary>Switches the scene object along with the entity.</summary>
    protected virtual void Show(bool isShown) => SceneObject.SetActive(isShown);

    protected static Vector2i ChunkOf(Vector3 position) => World.Chunk.ToChunkPosition(Vector3i.Scene2MapPosition(position));

    private void FollowInto(Vector2i chunkPosition)
    {
        // Asked for only once: a worker may slide the map's window in between.
        Chunk next = Map!.GetChunk(chunkPosition);
        if (Chunk is { IsStub: false } home)
        {
            if (home.Position == chunkPosition)
                return;
            // Outside the loaded chunks it would be lost. Out of a chunk that is leaving the map, and being saved, it would be doubled.
            if (CanBeSaved && (next.IsStub || Map.GetChunk(home.Position) != home))
                return;
        }
        MoveTo(next);
    }

    private void MoveTo(Chunk chunk)
    {
        if (Chunk == chunk)
            return;
        Chunk?.RemoveEntity(this);
        Chunk = chunk;
        chunk.AddEntity(this);
        // A worker has disposed of the chunk meanwhile, and may have missed the newcomer.
        if (chunk.IsDisposed)
            Dispose();
    }

    private void CopyForWorkers()
    {
        _threadSafePosition = Position;
        _threadSafeRotation = View;
    }

    private bool IsInDisabledChunklet()
    {
        Vector3i cell = Position3i;
        return Map!.IsChunkPresent(new Vector2i(cell.X >> 4, cell.Z >> 4))
            && Map.GetChunkletData(new Vector3i(cell.X >> 4, cell.Y >> 4, cell.Z >> 4)).IsDisabled;
    }

    private void OnMainThread(Action work) => ThreadProcessor.OnMainThread(() =>
    {
        if (!IsDestroyed)
            work();
    });
}
