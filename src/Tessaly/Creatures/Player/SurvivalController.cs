using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>
/// The rules of survival between the world and the player: chests and furnaces get their ticks, growing blocks their chances,
/// and whatever breaks, dies or is thrown comes to lie in the world.
/// </summary>
public sealed class SurvivalController : Component
{
    private readonly List<DroppableItem> _lostThings = [];
    private Map _map = null!;

    /// <summary>The player is dead and what it carried lies around.</summary>
    public event Action? PlayerDie;

    /// <summary>
    /// What the player dropped at the last death and is still there. Whoever left the game while dead dies once more on coming
    /// back, with nothing to drop: then it is whatever has come to lie since that death.
    /// </summary>
    public IEnumerable<DroppableItem> LostThings => _lostThings.Count > 0
        ? _lostThings.Where(static drop => !drop.IsDestroyed)
        : _map.GetEntities<DroppableItem>().Where(static drop => drop.IsNew);

    /// <summary>The item that the player held at the last death, if any.</summary>
    public byte? LostHeldItemId { get; private set; }

    /// <summary>Lays a stack into the world. A stack that the player threw or lost can't be picked up at once.</summary>
    public DroppableItem AddDroppableItem(ItemStack stack, Vector3 position, bool isDrop)
    {
        var drop = (DroppableItem)EntityList.Instance!.Instantiate(DroppableItem.EntityId, position);
        drop.Initialize(stack, isDrop, createTime: -1);
        return drop;
    }

    /// <summary>Throws a stack of the inventory ahead.</summary>
    public void OnPaletteLongPress(ItemStack? stack)
    {
        if (stack == null)
            return;
        Player player = Player.Instance!;
        AddDroppableItem(stack.Copy(), player.Position, isDrop: true).DropItem(GetThrow(player));
        player.Inventory.RemoveItemStackFromInventory(stack);
        player.Inventory.CheckInventoryItems();
    }

    protected override void OnCreated()
    {
        _map = SceneObject.Get<Map>()!;
        _map.BlockRemoved += OnBlockRemove;
        _map.BlockAdded += OnBlockAdd;
        _map.BlockHarvested += OnBlockHarvested;
        Chunk.NotifyAddTileEntity += AddTileEntity;
        AtEnd(() => Chunk.NotifyAddTileEntity -= AddTileEntity);
        Chunk.NotifyRemoveTileEntity += RemoveTileEntity;
        AtEnd(() => Chunk.NotifyRemoveTileEntity -= RemoveTileEntity);
        Chunk.NotifyAddInteractableItem += AddInteractableItem;
        AtEnd(static () => Chunk.NotifyAddInteractableItem -= AddInteractableItem);
        Chunk.NotifyRemoveInteractableItem += RemoveInteractableItem;
        AtEnd(static () => Chunk.NotifyRemoveInteractableItem -= RemoveInteractableItem);
        Mob.Killed += MobOnKilled;
        AtEnd(() => Mob.Killed -= MobOnKilled);
        Mob.Harvested += MobOnHarvested;
        AtEnd(() => Mob.Harvested -= MobOnHarvested);
    }

    protected override void OnFirstFrame()
    {
        if (Player.Instance is not { } player)
            return;
        player.DieAction += OnPlayerDie;
        AtEnd(() => player.DieAction -= OnPlayerDie);
    }

    private void OnPlayerDie()
    {
        Player player = Player.Instance!;
        InventoryPlayer inventory = player.Inventory;
        Vector3 impulse = GetThrow(player);
        _lostThings.Clear();
        LostHeldItemId = inventory.CurrentItem?.ItemId;
        // The hotbar's stacks first, so that a resurrection fills it as it was.
        IEnumerable<ItemStack?> things = inventory.Contents.Concat(inventory.ArmorContents);
        foreach (ItemStack? stack in things.OrderBy(stack => (uint)Array.IndexOf(inventory.HotBar, stack)))
        {
            if (stack == null)
                continue;
            float angle = Chance.Value * 360f;
            DroppableItem drop = AddDroppableItem(stack.Copy(), player.Position, isDrop: true);
            drop.DropItem(Vector3.Transform(impulse, Rotations.FromEuler(angle, angle, angle)));
            _lostThings.Add(drop);
        }
        inventory.Clear();
        inventory.CheckInventoryItems();
        PlayerDie?.Invoke();
    }

    private void MobOnKilled(Mob mob)
    {
        DropAt(mob, mob.GetLoot());
        mob.Chunk!.WasChanged = true;
    }

    private void MobOnHarvested(Mob mob) => DropAt(mob, mob.GetResources());

    private void DropAt(Mob mob, IEnumerable<ItemStack> stacks)
    {
        foreach (ItemStack stack in stacks)
            AddDroppableItem(stack, mob.Position, isDrop: false);
    }

    private void OnBlockHarvested(Vector3i cell, List<ItemStack> stacks, byte blockId)
    {
        foreach (ItemStack stack in stacks)
            AddDroppableItem(stack, Vector3i.Map2ScenePosition(cell), isDrop: false);
        if (Player.Instance?.Inventory is not { CurrentItem: { } tool } inventory)
            return;
        tool.OnBlockDestroyed(_map, blockId, cell);
        inventory.CheckInventoryItems();
    }

    private void OnBlockRemove(Vector3i cell, BlockData removed)
    {
        Chunk chunk = ChunkOf(cell);
        if (removed.HasTileEntity)
        {
            if (chunk.GetChunkBlockTileEntity(Chunk.ToLocalPosition(cell)) is not { } tileEntity)
                return;
            if (tileEntity is IInventory inventory)
                DropContents(inventory, Vector3i.Map2ScenePosition(cell));
            RemoveTileEntity(tileEntity, chunk);
        }
        else if (removed.Block?.NeedsRandomTicks == true)
        {
            RemoveInteractableItemAt(cell, chunk);
        }
    }

    private void OnBlockAdd(Vector3i cell, BlockData added)
    {
        Chunk chunk = ChunkOf(cell);
        if (added.HasTileEntity)
            AddTileEntity(added.Block!.CreateTileEntity(_map)!, chunk, cell);
        else if (added.Block?.NeedsRandomTicks == true)
            AddInteractableItem(added.Block, cell, chunk);
        else
            RemoveInteractableItemAt(cell, chunk);
    }

    private void AddTileEntity(TileEntity tileEntity, Chunk chunk, Vector3i position)
    {
        TimeController.Instance!.Tick += tileEntity.UpdateEntity;
        chunk.AddTileEntity(tileEntity, position);
        if (tileEntity is FurnaceTileEntity furnace)
            furnace.NotifyFurnaceChangeState += OnFurnaceChangedState;
    }

    private void RemoveTileEntity(TileEntity tileEntity, Chunk chunk)
    {
        if (TimeController.Instance is { } clock)
            clock.Tick -= tileEntity.UpdateEntity;
        chunk.RemoveTileEntity(tileEntity);
        if (tileEntity is FurnaceTileEntity furnace)
            furnace.NotifyFurnaceChangeState -= OnFurnaceChangedState;
    }

    private void OnFurnaceChangedState(FurnaceTileEntity furnace)
    {
        Vector3i cell = Chunk.ToWorldPosition(furnace.Chunk!.Position, furnace.X, furnace.Y, furnace.Z);
        FurnaceBlock.UpdateFurnaceBlockState(furnace.IsBurning, _map, cell.X, cell.Y, cell.Z);
    }

    private void DropContents(IInventory inventory, Vector3 position)
    {
        foreach (ItemStack? stack in inventory.Contents)
            if (stack != null)
                AddDroppableItem(stack, position, isDrop: true);
    }

    private static void AddInteractableItem(Block block, Vector3i position, Chunk chunk) =>
        chunk.AddInteractableItem(new InteractableItem(position, block));

    private static void RemoveInteractableItem(InteractableItem item, Chunk chunk) => chunk.RemoveInteractableItem(item);

    private static void RemoveInteractableItemAt(Vector3i cell, Chunk chunk)
    {
        foreach (InteractableItem item in chunk.InteractableItems)
        {
            if (item.Position != cell)
                continue;
            chunk.RemoveInteractableItem(item);
            return;
        }
    }

    private Chunk ChunkOf(Vector3i cell) => _map.GetChunk(Chunk.ToChunkPosition(cell));

    /// <summary>Ahead and a little up.</summary>
    private static Vector3 GetThrow(Player player)
    {
        // The head never tilts aside, so this is a whole step also for who looks at their feet.
        Vector3 ahead = Vector3.Cross(player.Head?.Right ?? Vector3.UnitX, Vector3.UnitY);
        return 0.2f * (ahead + Vector3.UnitY);
    }
}
