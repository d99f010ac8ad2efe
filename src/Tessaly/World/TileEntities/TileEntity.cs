namespace Tessaly.World;

/// <summary>What a block keeps beyond its cell, such as the contents of a chest. Its chunk owns it.</summary>
public abstract class TileEntity
{
    /// <summary>The position inside the chunk.</summary>
    public int X { get; set; }

    public int Y { get; set; }

    public int Z { get; set; }

    /// <summary>The owner, from the moment on when the tile entity is attached.</summary>
    public Chunk? Chunk { get; set; }

    public virtual bool CanUpdate => true;

    /// <summary>The name under which it is saved.</summary>
    public abstract string Id { get; }

    public bool HasInventory => this is IInventory;

    /// <summary>Runs on every tick of the clock, in survival.</summary>
    public virtual void UpdateEntity()
    {
    }

    public void Dispose() => Chunk?.RemoveTileEntity(this);
}
