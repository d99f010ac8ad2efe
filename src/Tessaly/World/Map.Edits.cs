using Tessaly.Blocks;
using Tessaly.Foundation;

namespace Tessaly.World;

// The two edits, with their light, rebuilds and events. One at a time: both read and write the heights of a column.
public sealed partial class Map
{
    private readonly Lock _editLock = new();

    /// <summary>An edit by a player or a block is complete: position, new and old id, new and old data.</summary>
    public event SetBlockDelegate? SetBlockEvent;

    /// <summary>A block took the place of another kind or of air. Gives the new cell.</summary>
    public event Action<Vector3i, BlockData>? BlockAdded;

    /// <summary>A block changed its data, as a door does. Gives the new cell.</summary>
    public event Action<Vector3i, BlockData>? BlockActioned;

    /// <summary>A block is gone. Gives the old cell.</summary>
    public event Action<Vector3i, BlockData>? BlockRemoved;

    /// <summary>A block left something behind: the items and its id.</summary>
    public event Action<Vector3i, List<ItemStack>, byte>? BlockHarvested;

    public void OnSetBlock(Vector3i cursorPosition, byte blockId, byte prevBlockId, byte blockData, byte prevBlockData) =>
        SetBlockEvent?.Invoke(cursorPosition, blockId, prevBlockId, blockData, prevBlockData);

    public void DoBlockAdded(Vector3i position, BlockData cell) => BlockAdded?.Invoke(position, cell);

    public void DoBlockActioned(Vector3i position, BlockData cell) => BlockActioned?.Invoke(position, cell);

    public void DoBlockRemoved(Vector3i position, BlockData cell) => BlockRemoved?.Invoke(position, cell);

    public void DoBlockHarvested(Vector3i position, List<ItemStack> stacks, byte blockId) =>
        BlockHarvested?.Invoke(position, stacks, blockId);

    /// <summary>Tells the six neighbours of a cell that it changed.</summary>
    public void NotifyBlockChange(Vector3i position)
    {
        foreach (Vector3i direction in Vector3i.Directions)
            GetBlock(position + direction)?.OnNeighborBlockChange(this, position + direction);
    }

    /// <summary>Places a block and lights the world around it anew.</summary>
    /// <returns>False, with nothing changed, for air, for the bottom of the world and outside the loaded chunks.</returns>
    public bool SetBlockAndRecompute(BlockData blockDataToBuild, Vector3i position, bool invokeEvent)
    {
        lock (_editLock)
        {
            BlockData old = GetBlockData(position);
            if (old.IsStub || old.IsUndestroyable || blockDataToBuild.IsEmpty)
                return false;

            BlockData cell = WithFirstLight(blockDataToBuild, old);
            Chunk chunk = SetBlock(cell, position);
            if (invokeEvent && cell.Id == old.Id)
                DoBlockActioned(position, cell);
            else if (invokeEvent)
                DoBlockAdded(position, cell);

            Build(Chunklet.ToChunkletPosition(position));
            foreach (Vector3i direction in Vector3i.Directions)
                ShowNeighbour(position + direction);

            if (cell.IsTransparent)
                LetSkyIn(chunk, position);
            else
                KeepSkyOut(chunk, position, old);
            // A half slab shows the light around it, so it comes after its neighbours.
            LightComputer.RecomputeLight(position, position);
            if (LightComputer.Emission(old.Id) > LightComputer.Emission(cell.Id))
                LightComputer.TakeBackBlockLight(position, LightComputer.Emission(old.Id));
            if (LightComputer.Emission(cell.Id) > 0)
            {
                LightComputer.SmoothBlockLight(position, cell.BlockLight - 1);
            }
            else
            {
                if (!cell.IsTransparent)
                    LightComputer.TakeBackBlockLight(position, old.BlockLight);
                LightComputer.RecomputeBlockLight(position);
                LightComputer.RecomputeNearestBlockLights(position);
            }
            return true;
        }
    }

    /// <summary>Turns a cell into air and lights the world around it anew.</summary>
    /// <returns>False, with nothing changed, for the bottom of the world and outside the loaded chunks.</returns>
    public bool RemoveBlock(Vector3i position)
    {
        lock (_editLock)
        {
            BlockData old = GetBlockData(position);
            if (old.IsStub || old.IsUndestroyable)
                return false;

            Chunk chunk = SetBlock(WithFirstLight(new BlockData(0), old), position);
            DoBlockRemoved(position, old);
            foreach (Vector3i direction in Vector3i.Directions)
                ShowNeighbour(position + direction);
            Build(Chunklet.ToChunkletPosition(position));

            LetSkyIn(chunk, position);
            LightComputer.TakeBackBlockLight(position, LightComputer.Emission(old.Id));
            LightComputer.RecomputeBlockLight(position);
            return true;
        }
    }

    private static BlockData WithFirstLight(BlockData cell, BlockData old)
    {
        bool keepsLight = old.IsTransparent && cell.IsTransparent;
        int blockLight = LightComputer.Emission(cell.Id);
        if (blockLight == 0)
            blockLight = keepsLight && LightComputer.Emission(old.Id) == 0 ? old.BlockLight : LightComputer.MinLight;
        return cell.WithLight(keepsLight ? old.SkyLight : LightComputer.MinLight, blockLight);
    }

    /// <summary>
    /// The neighbour of a change may show a face that nobody saw before. The mark comes first: a build that is under way
    /// looks for it after hiding cells.
    /// </summary>
    private void ShowNeighbour(Vector3i position)
    {
        BlockData cell = GetBlockData(position);
        if (cell.IsStub)
            return;
        Build(Chunklet.ToChunkletPosition(position));
        if (cell.IsEmpty)
            return;
        Vector3i local = Chunk.ToLocalPosition(position);
        GetChunk(Chunk.ToChunkPosition(position)).ShowBlock(local.X, local.Y, local.Z);
    }

    /// <summary>An opaque block on top of a column takes the sky from what lies below.</summary>
    private static void KeepSkyOut(Chunk chunk, Vector3i position, BlockData old)
    {
        Vector3i local = Chunk.ToLocalPosition(position);
        int height = chunk.GetHeight(local.X, local.Z);
        if (position.Y + 1 < height)
        {
            LightComputer.TakeBackSkyLight(position, position.Y, old.SkyLight);
            LightComputer.RecomputeNearestLights(position);
            return;
        }

        chunk.SetHeight(local.X, local.Z, position.Y + 1);
        LightComputer.TakeBackSkyLight(position, height, LightComputer.MaxLight);
        for (int y = height - 1; y <= position.Y + 1; y++)
        {
            var changed = new Vector3i(position.X, y, position.Z);
            LightComputer.RecomputeLight(changed, changed);
            LightComputer.RecomputeNearestLights(changed);
        }
    }

    /// <summary>Where the top of a column is gone or lets light through, the sky reaches down to the next opaque cell.</summary>
    private void LetSkyIn(Chunk chunk, Vector3i position)
    {
        Vector3i local = Chunk.ToLocalPosition(position);
        if (chunk.GetHeight(local.X, local.Z) != position.Y + 1)
        {
            LightComputer.RecomputeLight(position, position);
            LightComputer.RecomputeNearestLights(position);
            return;
        }

        int height = position.Y;
        while (height > 0 && chunk.GetBlock(local.X, height - 1, local.Z).IsTransparent)
            height--;
        chunk.SetHeight(local.X, local.Z, height);
        LightComputer.OpenColumn(position, height);
    }
}
