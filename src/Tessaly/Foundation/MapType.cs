namespace Tessaly.Foundation;

/// <summary>Where the chunks of a world come from. Stored in level files.</summary>
public enum MapType : byte
{
    Random = 0,
    Flat = 1,

    /// <summary>A world that came with the game, was downloaded, or was saved before.</summary>
    Saved = 2,
}
