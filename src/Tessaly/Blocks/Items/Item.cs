using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Meshing;
using Tessaly.Texts;
using Tessaly.World;

namespace Tessaly.Blocks;

/// <summary>
/// One kind of item. Blocks and items share their numbers, so most block items bear the id of their block.
/// There is one object for each kind, and it never changes.
/// </summary>
public abstract class Item(byte id)
{
    // How the flat picture of an item is held in the hand, and how it lies on the ground.
    private static readonly Vector3 HeldOffset = new(0f, 0.5f, 0f);
    private static readonly Vector3 HeldRotation = new(0f, -280f, 210f);
    private static readonly Vector3 DropOffset = new(0f, 0.1f, 0f);
    private static readonly Vector3 DropRotation = new(0f, 0f, 180f);

    public byte Id { get; } = id;

    public string Name { get; internal set; } = "";

    public byte MaxStackSize { get; protected init; } = 64;

    /// <summary>How many uses the item stands; 0 when it doesn't wear.</summary>
    public short MaxDurability { get; protected init; }

    /// <summary>The item looks like its block.</summary>
    public bool IsBlock { get; protected init; }

    /// <summary>A stack notes the variant of the item where others note its wear.</summary>
    public bool HasSubtypes { get; protected init; }

    /// <summary>The creative inventory doesn't offer it.</summary>
    public bool DontAddToPalette { get; internal set; }

    public bool IsDamageable => MaxDurability > 0 && !HasSubtypes;

    public bool CanRepair { get; init; } = true;

    public bool IsRepairable => CanRepair && IsDamageable;

    /// <summary>What is left of the item when it goes into a recipe.</summary>
    public Item? ContainerItem
    {
        get;
        init => field = MaxStackSize < 2 || value == null
            ? value
            : throw new ArgumentException("Max stack size must be 1 for items with crafting results");
    }

    public bool HasContainerItem => ContainerItem != null;

    public BlockType BlockType => IsBlock && Block is { IsCube: true } ? BlockType.Cube : BlockType.Flat;

    public Vector3 DroppabelItemScale => IsBlock ? Block!.DroppabelItemScale : new Vector3(0.5f);

    protected Block? Block => BlockSet.Instance[GetBlockId()];

    /// <summary>The icon in the item atlas.</summary>
    public Rect Face { get; private set; }

    /// <summary>The block that the item places.</summary>
    public virtual byte GetBlockId() => Id;

    public virtual string GetName(ItemStack stack) => Name;

    public virtual string GetDisplayName(ItemStack stack) => LangResources.Translate(Name);

    public virtual bool OnItemUse(Map map, ItemStack stack, Entity entity) => false;

    public virtual void OnItemUse(Map map, ItemStack stack, Ray ray)
    {
    }

    /// <summary>The item was held down on a cell. Returns whether that did something.</summary>
    public virtual bool OnItemLongPress(Map map, ItemStack stack, Vector3i position) => false;

    /// <summary>The item was held when a block broke. Returns whether that counts as a use.</summary>
    public virtual bool OnBlockDestroyed(Map map, ItemStack stack, byte blockId, Vector3i position) => false;

    /// <summary>How many times faster than a hand it digs.</summary>
    public virtual float GetStrengthVsBlock(Block block) => 1f;

    /// <summary>Whether a block that needs a tool leaves something behind.</summary>
    public virtual bool CanHarvestBlock(Block block) => false;

    public virtual int GetDamageVsEntity(Entity entity) => 1;

    public virtual int GetItemEnchantability() => 0;

    /// <summary>The item hit a creature. Returns whether that counts as a use.</summary>
    public virtual bool HitEntity(ItemStack stack, LivingEntity entity, PlayerEntity player) => false;

    /// <summary>Returns what is left of the stack.</summary>
    public virtual ItemStack OnEaten(ItemStack stack, PlayerEntity player) => stack;

    /// <summary>The stacks that stand for the item in the creative inventory.</summary>
    public virtual List<ItemStack> GetSubItems() => [new ItemStack(Id)];

    public Rect GetPreviewFace(CubeFace face) => IsBlock ? Block!.GetPreviewFace(face, 0) : Face;

    public Material[] GetMaterial() =>
        IsBlock ? AtlasResources.Instance!.GetBlockMaterials() : AtlasResources.Instance!.GetItemMaterials();

    /// <summary>The item as it is held in the hand.</summary>
    public MeshData BuildTool(byte metaData) =>
        IsBlock ? Block!.BuildTool(metaData) : ItemBuilder.BuildItem(this, HeldOffset, HeldRotation);

    /// <summary>The item as it lies around.</summary>
    public MeshData BuildDrop(byte metaData) =>
        IsBlock ? Block!.BuildTool(metaData) : ItemBuilder.BuildItem(this, DropOffset, DropRotation);

    public override string ToString() => $"{GetType().Name} {Id}";

    internal void SetFaces(byte column, byte row) => Face = Block.ConvertCoords(column, row);
}
