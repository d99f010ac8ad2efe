namespace Tessaly.Blocks;

/// <summary>How an item is drawn.</summary>
public enum BlockType
{
    Cube = 0,
    Flat = 1,
}
