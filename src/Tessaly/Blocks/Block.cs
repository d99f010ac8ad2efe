using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Meshing;
using Tessaly.World;

namespace Tessaly.Blocks;

/// <summary>
/// One kind of block. All cells of a kind share one object, which <see cref="BlockSet"/> makes at start-up and nothing
/// changes afterwards: the mesh workers ask it about shapes and faces without a lock. What changes the world runs on the
/// main thread. Sizes and offsets are in scene orientation, positions are map cells.
/// </summary>
public partial class Block
{
    /// <summary>How much larger than a block the cursor around it is.</summary>
    public static readonly Vector3 DefaultCursorSize = new(0.01f);

    public Block(byte id, BlockMaterial material)
    {
        Id = id;
        Material = material;
        Transparent = material.Transparent;
    }

    /// <summary>A block that opens a window or puts the player to bed was tapped: its id, cell and data.</summary>
    public static event Action<byte, Vector3i, byte>? Clicked;

    public byte Id { get; }

    public BlockMaterial Material { get; }

    public string Name { get; internal set; } = "";

    /// <summary>Light and sight pass.</summary>
    public bool Transparent { get; protected set; }

    /// <summary>Things stand and hang on it. What is content with less, or asks for more, says so in its own rule.</summary>
    public virtual bool IsFirm => !Transparent && Material != BlockMaterial.Leaves;

    /// <summary>What lies behind it shows through.</summary>
    public bool Translucent => Material.Liquid;

    public bool IsWater => Id is BlockSet.WATER_ID or BlockSet.STILL_WATER_ID;

    /// <summary>The submesh that takes the faces: 0 opaque, 1 transparent, 2 water, 3 lava, which hides what is behind it.</summary>
    public int AtlasId => Material == BlockMaterial.Lava ? 3 : Translucent ? 2 : Transparent ? 1 : 0;

    /// <summary>How hard it is to dig; -1 can't be broken.</summary>
    public float BlockHardness { get; internal set; }

    public float BlockResistance { get; internal set; }

    /// <summary>How much of its speed a walking body keeps.</summary>
    public float Slipperiness => 0.6f;

    /// <summary>False for what is shown as a flat icon.</summary>
    public bool IsCube { get; protected init; } = true;

    /// <summary>Cells of this kind receive <see cref="UpdateTick"/> now and then.</summary>
    public bool NeedsRandomTicks { get; protected init; }

    /// <summary>Cells of this kind receive <see cref="GenerateParticle"/> while the player is near.</summary>
    public bool NeedGenerateParticles { get; protected init; }

    /// <summary>How high the icon is drawn.</summary>
    public float IconLocalYScale { get; protected init; } = 1f;

    /// <summary>There is no item for this block.</summary>
    public bool DontAddToPalette { get; internal set; }

    /// <summary>The corners of each side of the block's box with data 0, relative to the cell's centre.</summary>
    public Vector3[][] Vertices { get; private set; } = [];

    /// <summary>Stacks can be kept in it.</summary>
    public bool BlockContainer => TileProvider;

    public bool TileProvider => this is ITileEntityProvider;

    public bool CanBlockBreak => BlockHardness >= 0f;

    /// <summary>Grass, flowers, crops and torches give way at once, and wear no tool.</summary>
    public bool IsFlimsy => BlockHardness is >= 0f and <= 0.1f;

    /// <summary>Placing hands <see cref="GetMetaData"/> the player's facing; otherwise the side that was hit.</summary>
    public virtual bool IsPlacedRelativePlayer => true;

    /// <summary>The size of the block when it lies around as an item.</summary>
    public virtual Vector3 DroppabelItemScale => new(0.3f);

    internal void Init(byte[] tiles)
    {
        Vertices = InitVertices();
        _innerFaces = FindInnerFaces();
        // Of what doesn't fill its cell only the half slab keeps out the light.
        Transparent |= _innerFaces != CubeFaceMask.None && Id != BlockSet.SLAB_ID;
        SetFaces(tiles);
    }

    public bool HasTileEntity(int metadata) => TileProvider;

    public TileEntity? CreateTileEntity(Map map) => (this as ITileEntityProvider)?.CreateNewTileEntity(map);

    public virtual byte IdDropped(byte blockMetaData) => Id;

    /// <summary>Called again after each dropped item, so a random count is drawn again every time.</summary>
    public virtual int QuantityDropped() => 1;

    public virtual List<ItemStack> GetDropBlocks(byte blockMetaData)
    {
        var drops = new List<ItemStack>();
        if (ItemSet.Instance[IdDropped(blockMetaData)] is not { } item)
            return drops;
        byte variant = item.HasSubtypes ? blockMetaData : (byte)0;
        while (drops.Count < QuantityDropped())
            drops.Add(new ItemStack(this, 1, variant));
        return drops;
    }

    /// <summary>The side is that of the block at <paramref name="hitPosition"/> against which this one is placed.</summary>
    public virtual bool CanBePlaced(Map map, CardinalDirections side, Vector3i hitPosition) =>
        map.GetBlock(hitPosition + side) is not { Material.Replaceable: false };

    /// <summary>The data that a cell gets when it is placed.</summary>
    public virtual BlockMetaData GetMetaData(CardinalDirections direction, Map map, Vector3i cursorPos) => default;

    public virtual void OnBlockAdded(Map map, Vector3i position)
    {
    }

    /// <summary>A tap. Returns whether it was handled; if not, the held item is used.</summary>
    public virtual bool OnBlockActivated(Map map, Vector3i position, byte metadata) => false;

    public virtual void OnNeighborBlockChange(Map map, Vector3i position)
    {
    }

    /// <summary>A random tick, for kinds with <see cref="NeedsRandomTicks"/>.</summary>
    public virtual void UpdateTick(Map map, Vector3i pos)
    {
    }

    /// <summary>For kinds with <see cref="NeedGenerateParticles"/>. The position is the cell with x negated.</summary>
    public virtual void GenerateParticle(Map map, Vector3i pos)
    {
    }

    /// <summary>Called after each move of an entity, for every cell that its body touches.</summary>
    public virtual void OnEntityCollidedWithBlock(Map map, int x, int y, int z, Entity entity)
    {
    }

    /// <summary>Called for every cell of a fluid that an entity is in. A kind with a current would push the entity here.</summary>
    public virtual void VelocityToAddToEntity(Map map, int x, int y, int z, Entity entity, Vector3 velocityVector)
    {
    }

    /// <summary>The variants that the creative inventory offers.</summary>
    public virtual List<ItemStack> GetSubBlocks() => [new ItemStack(Id)];

    /// <summary>Lets the block fall as items, which the survival rules create.</summary>
    public void HarvestBlock(Map map, Vector3i position) => DropBlockAsItem(map, position);

    public virtual void DropBlockAsItem(Map map, Vector3i position) =>
        map.DoBlockHarvested(position, GetDropBlocks(map.GetBlockData(position).Data), Id);

    /// <summary>Takes the block away without drops, in a shower of crumbs where a light for them is given.</summary>
    public virtual bool BreakBlock(Map map, Vector3i position, float? particlesLight = null)
    {
        if (!CanBlockBreak)
            return false;
        ShowCrumbs(position, map.GetBlockData(position), particlesLight);
        RemoveCell(map, position);
        if (NeedGenerateParticles)
            RemoveParticles(map, position);
        return true;
    }

    /// <summary>A door or a bed of which only one cell is left.</summary>
    public virtual bool IsHalfMissing(Map map, Vector3i position) => false;

    public override string ToString() => $"{GetType().Name} {Id}";

    /// <summary>Creative games have no such windows, so there the tap goes on to place a block.</summary>
    protected bool OpenWindow(Vector3i position, byte metadata)
    {
        OnBlockClicked(position, metadata);
        return Globals.IsSurvival;
    }

    protected void OnBlockClicked(Vector3i position, byte metadata) => Clicked?.Invoke(Id, position, metadata);

    /// <summary>The second cell of a block can be overwritten.</summary>
    protected static bool IsFree(Map map, Vector3i position) =>
        map.GetBlockData(position) is var cell && (!cell.IsDestroyable || cell.Block!.Material.Replaceable);

    protected static void ShowCrumbs(Vector3i position, BlockData cell, float? particlesLight)
    {
        if (particlesLight is { } light)
            BlockCrushParticles.Instance?.ShowCrashParticles(position, cell, light);
    }

    protected static void RemoveCell(Map map, Vector3i position)
    {
        BlockData cell = map.GetBlockData(position);
        if (map.RemoveBlock(position))
            map.OnSetBlock(position, 0, cell.Id, 0, cell.Data);
    }

    /// <summary>Falls as an item when the cell that carries this block is empty.</summary>
    protected void FallWithout(Map map, Vector3i carrier, Vector3i position)
    {
        if (map.GetBlock(carrier) != null)
            return;
        HarvestBlock(map, position);
        BreakBlock(map, position);
    }

    protected void AddParticles(Map map, Vector3i position) =>
        map.GetChunk(Chunk.ToChunkPosition(position))
            .OnAddNeedParticlesBlock(new InteractableItem(position.InvertXCoord(), this));

    protected static void RemoveParticles(Map map, Vector3i position)
    {
        Chunk chunk = map.GetChunk(Chunk.ToChunkPosition(position));
        foreach (InteractableItem item in chunk.NeedParticlesBlockList)
        {
            if (item.Position != position.InvertXCoord())
                continue;
            chunk.OnRemoveNeedParticlesBlock(item);
            return;
        }
    }
}
