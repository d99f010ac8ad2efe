namespace Tessaly.World;

/// <summary>What sky light and block light do differently. The passes are compiled for each of the two.</summary>
internal interface ILight
{
    /// <summary>Where the level sits in the word of a cell.</summary>
    static abstract int Shift { get; }

    /// <summary>Whether a pass goes on with the neighbour below before all others, or with the one in front.</summary>
    static abstract bool BottomFirst { get; }

    /// <summary>The light that a cell has all by itself, or 0.</summary>
    static abstract int GetOwnLevel(BlockData cell, int y, int height);

    /// <summary>The level of a cell that light passes through, by what is around it.</summary>
    static abstract int GetLevel(LightArea area, BlockData cell, int x, int y, int z);

    /// <summary>Whether light that spreads may change the cell.</summary>
    static abstract bool CanBeRaised(int y, int height);

    static abstract void OnChanged(LightArea area, int x, int z);
}
