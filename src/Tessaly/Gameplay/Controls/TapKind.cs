namespace Tessaly.Gameplay;

/// <summary>What a tap on the world may do. A finger has one tap for everything; a mouse has a button for each.</summary>
internal enum TapKind
{
    Anything,

    /// <summary>Hits a creature, and never builds.</summary>
    Hit,

    /// <summary>Builds, opens and uses, and never hits.</summary>
    Use,

    /// <summary>A button that is still held builds on, and opens nothing.</summary>
    UseAgain,
}
