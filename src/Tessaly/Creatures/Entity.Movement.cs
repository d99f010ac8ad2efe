using Tessaly.Blocks;
using Tessaly.Foundation;

namespace Tessaly.Creatures;

// How a body moves through the block world, one tick at a time.
public abstract partial class Entity
{
    private const float GuardStep = 0.05f;

    public float Width { get; private set; }

    public float Height { get; private set; }

    public float HalfWidth { get; private set; }

    /// <summary>The highest ledge that is climbed without a jump.</summary>
    public float StepHeight { get; set; }

    /// <summary>A body that blocks don't stop.</summary>
    public bool NoClip { get; set; }

    /// <summary>A drop that is marked so can't be picked up.</summary>
    public bool IsPushingOut { get; set; }

    public bool IsInWater { get; set; }

    public bool IsCollidedHorizontally { get; set; }

    public bool IsCollidedVertically { get; set; }

    /// <summary>How far the body has fallen since it last stood, in blocks.</summary>
    public float FallDistance { get; set; }

    /// <summary>From how deep a drop the body keeps back; null for one that walks off any edge.</summary>
    protected virtual int? ShunnedDrop => null;

    /// <summary>
    /// A nimble body makes full use of a jump or a step. Any other rises no higher than the next ledge beside it, which keeps
    /// creatures in their moats.
    /// </summary>
    protected virtual bool IsNimble => false;

    /// <summary>The block that carries the body, or would if it stood.</summary>
    protected Block? Ground =>
        Map!.GetBlock(Floor(-Position.X), Floor(BoundingBox.MinY) - 1, Floor(Position.Z));

    public bool HandleLavaMovement =>
        Map!.IsMaterialInAABB(BoundingBox.Contract(0.1f, SoakedHeight, 0.1f), BlockMaterial.Lava);

    /// <summary>How high a fluid may stand before the body is in it. Half of a low body has to do.</summary>
    private float SoakedHeight => MathF.Min(0.4f, 0.49f * Height);

    /// <summary>Moves the body by at most the wanted amount and notes what it touched.</summary>
    public virtual void MoveEntity(float x, float y, float z)
    {
        if (NoClip)
        {
            BoundingBox.Offset(x, y, z);
            TakeNextPosition();
            return;
        }

        AABB start = BoundingBox.Copy();
        if (Shuns(x, z))
            StopAtEdge(ref x, ref z);

        var wanted = new Vector3(x, y, z);
        Vector3 moved = Sweep(wanted, toLedge: !IsNimble);
        bool canStep = IsGrounded || (y < 0f && Differ(moved.Y, y));
        if (StepHeight > 0f && canStep && (Differ(moved.X, x) || Differ(moved.Z, z)))
            moved = TryStepUp(start, wanted, moved);

        TakeNextPosition();
        IsCollidedHorizontally = Differ(moved.X, x) || Differ(moved.Z, z);
        IsCollidedVertically = Differ(moved.Y, y);
        IsGrounded = y < 0f && IsCollidedVertically;
        CalculateFallDistance(moved.Y, IsGrounded);
        if (Differ(moved.X, x))
            Motion.X = 0f;
        if (Differ(moved.Y, y))
            Motion.Y = 0f;
        if (Differ(moved.Z, z))
            Motion.Z = 0f;
        DoBlockCollisions();
    }

    /// <summary>Adds movement input to the velocity: strafe pushes ahead, forward pushes to the left.</summary>
    public virtual void MoveFlying(float strafe, float forward, float coof)
    {
        float length = forward * forward + strafe * strafe;
        if (length < 0.0001f)
            return;
        float c = coof / MathF.Max(MathF.Sqrt(length), 1f);
        if (!IsGravity)
        {
            Motion += Vector3.Transform(new Vector3(-c * forward, 0f, c * strafe), SafeRotation);
            return;
        }
        float yaw = Rotations.ToEuler(SafeRotation).Y * Rotations.DegreesToRadians;
        (float sin, float cos) = MathF.SinCos(yaw);
        Motion.X += c * (strafe * sin - forward * cos);
        Motion.Z += c * (strafe * cos + forward * sin);
    }

    public void AddVelocity(float x, float y, float z) => Motion += new Vector3(x, y, z);

    public void AddVelocity(Vector3 velocity) => Motion += velocity;

    /// <summary>Changes the body's size; its lowest corner stays.</summary>
    public void SetSize(float width, float height)
    {
        if (!Differ(width, Width) && !Differ(height, Height))
            return;
        Width = width;
        Height = height;
        HalfWidth = width * 0.5f;
        BoundingBox.MaxX = BoundingBox.MinX + width;
        BoundingBox.MaxY = BoundingBox.MinY + height;
        BoundingBox.MaxZ = BoundingBox.MinZ + width;
    }

    /// <summary>True when the body, moved so far, would be free of blocks and dry.</summary>
    public bool IsOffsetPositionInLiquid(float x, float y, float z)
    {
        AABB moved = BoundingBox.GetOffsetBoundingBox(x, y, z);
        return Map!.GetCollidingBoundingBoxes(this, moved).Count == 0 && !Map.IsAnyLiquid(moved);
    }

    public bool HandleWaterMovement()
    {
        AABB inner = BoundingBox.Contract(0f, SoakedHeight, 0f).Contract(0.001f, 0.001f, 0.001f);
        IsInWater = Map!.HandleMaterialAcceleration(inner, BlockMaterial.Water, this);
        if (IsInWater)
            FallDistance = 0f;
        return IsInWater;
    }

    /// <summary>Nudges a body that is stuck in full blocks towards the nearest way out.</summary>
    public bool PushOutOfBlocks(float x, float y, float z)
    {
        int a = Vector3i.RoundToInt(x);
        int b = Vector3i.RoundToInt(y);
        int c = Vector3i.RoundToInt(z);
        if (Map!.GetAllCollidingBoundingBoxes(BoundingBox).Count == 0 && !Map.CheckAverageLength(-a, b, c))
            return false;

        float best = 9999f;
        Vector3 way = Vector3.UnitY;
        Consider(x - a, 1 - a, b, c, -Vector3.UnitX);
        Consider(a - x, -a - 1, b, c, Vector3.UnitX);
        Consider(b - y, -a, b + 1, c, Vector3.UnitY);
        Consider(z - c, -a, b, c - 1, -Vector3.UnitZ);
        Consider(c - z, -a, b, c + 1, Vector3.UnitZ);

        float push = 0.1f + 0.2f * Chance.Value;
        Motion = Motion * (Vector3.One - Vector3.Abs(way)) + way * push;
        return true;

        void Consider(float distance, int cellX, int cellY, int cellZ, Vector3 direction)
        {
            if (distance >= best || Map!.CheckAverageLength(cellX, cellY, cellZ))
                return;
            best = distance;
            way = direction;
        }
    }

    protected virtual void CalculateFallDistance(float y, bool onGround)
    {
        if (onGround)
        {
            // Shallow water may begin and end within one tick's fall.
            if (FallDistance > 0f && !HandleWaterMovement())
                Fall(FallDistance);
            FallDistance = 0f;
        }
        else if (y < 0f)
        {
            FallDistance -= y;
        }
    }

    /// <summary>Whether such a step leads over a drop that the body shuns. Water breaks a deep fall, though whoever sneaks stays dry.</summary>
    protected bool Shuns(float x, float z)
    {
        if (ShunnedDrop is not { } drop)
            return false;
        // A wall that the body leans on, or pushes against, is no ground.
        AABB body = BoundingBox.Contract(0.01f, 0.01f, 0.01f);
        if (x != 0f && Map!.GetCollidingBoundingBoxes(this, body.GetOffsetBoundingBox(x, 0f, 0f)).Count > 0)
            x = 0f;
        if (z != 0f && Map!.GetCollidingBoundingBoxes(this, body.GetOffsetBoundingBox(0f, 0f, z)).Count > 0)
            z = 0f;
        if (x == 0f && z == 0f)
            return false;
        for (int depth = 1; depth <= drop; depth++)
        {
            AABB below = body.GetOffsetBoundingBox(x, -depth, z);
            if (Map!.GetCollidingBoundingBoxes(this, below).Count > 0 || (depth > 1 && Map.IsMaterialInAABB(below, BlockMaterial.Water)))
                return false;
        }
        return true;
    }

    protected virtual void Fall(float distance)
    {
    }

    /// <summary>Whether two movement amounts count as different.</summary>
    protected static bool Differ(float a, float b) =>
        MathF.Abs(b - a) >= MathF.Max(0.000001f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), 8f * 1.17549435E-38f);

    private static int Floor(float value) => (int)MathF.Floor(value);

    /// <summary>Tells the blocks that the body touches, the one that carries it included.</summary>
    private void DoBlockCollisions()
    {
        const float Inset = 0.001f;
        AABB box = BoundingBox;
        for (int x = Vector3i.RoundToInt(-box.MaxX + Inset); x <= Vector3i.RoundToInt(-box.MinX - Inset); x++)
            for (int y = Floor(box.MinY + Inset); y <= Floor(box.MaxY - Inset); y++)
                for (int z = Vector3i.RoundToInt(box.MinZ + Inset); z <= Vector3i.RoundToInt(box.MaxZ - Inset); z++)
                {
                    if (!Map!.IsChunkPresent(new Vector2i(x >> 4, z >> 4)))
                        return;
                    Map.GetBlock(x, y, z)?.OnEntityCollidedWithBlock(Map, x, y, z, this);
                }
    }

    private void TakeNextPosition()
    {
        Vector3 centre = BoundingBox.Center;
        NextPosition = new Vector3(centre.X, BoundingBox.MinY, centre.Z);
    }

    /// <summary>Moves the body, y first, then x, then z, each as far as the blocks along the way allow.</summary>
    private Vector3 Sweep(Vector3 wanted, bool toLedge)
    {
        IReadOnlyList<AABB> obstacles = Map!.GetCollidingBoundingBoxes(this, BoundingBox.AddCoord(wanted.X, wanted.Y, wanted.Z));
        float y = wanted.Y;
        for (int i = 0; i < obstacles.Count; i++)
            y = toLedge ? obstacles[i].CalculateStepOffset(BoundingBox, y) : obstacles[i].CalculateYOffset(BoundingBox, y);
        BoundingBox.Offset(0f, y, 0f);
        float x = wanted.X;
        for (int i = 0; i < obstacles.Count; i++)
            x = obstacles[i].CalculateXOffset(BoundingBox, x);
        BoundingBox.Offset(x, 0f, 0f);
        float z = wanted.Z;
        for (int i = 0; i < obstacles.Count; i++)
            z = obstacles[i].CalculateZOffset(BoundingBox, z);
        BoundingBox.Offset(0f, 0f, z);
        return new Vector3(x, y, z);
    }

    /// <summary>Tries the same way again from the next ledge, and keeps it where it leads further.</summary>
    private Vector3 TryStepUp(AABB start, Vector3 wanted, Vector3 plain)
    {
        AABB swept = BoundingBox.Copy();
        float rise = 0f;
        Vector3 stepped;
        do
        {
            BoundingBox.SetBounds(start).Offset(0f, rise, 0f);
            stepped = Sweep(wanted with { Y = StepHeight - rise }, toLedge: true);
            rise += stepped.Y;
            if (plain.X * plain.X + plain.Z * plain.Z < stepped.X * stepped.X + stepped.Z * stepped.Z)
                return stepped with { Y = rise };
        }
        while (IsNimble && stepped.Y > 0f);
        BoundingBox.SetBounds(swept);
        return plain;
    }

    private void StopAtEdge(ref float x, ref float z)
    {
        while (Shuns(x, 0f))
            x = Reduce(x);
        while (Shuns(0f, z))
            z = Reduce(z);
        while (Shuns(x, z))
            (x, z) = (Reduce(x), Reduce(z));
    }

    private static float Reduce(float value) => value switch
    {
        >= -GuardStep and < GuardStep => 0f,
        > 0f => value - GuardStep,
        _ => value + GuardStep,
    };
}
