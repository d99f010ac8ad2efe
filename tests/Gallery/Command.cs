using Engine.Desktop;

namespace Gallery;

/// <summary>
/// One thing of the game that can be looked at by itself. Every class of this kind is found by its name:
/// <c>SomeBlocks</c> is started with "gallery someblocks".
/// </summary>
public abstract class Command
{
    public string Name => GetType().Name.ToLowerInvariant();

    /// <summary>What it shows, and which arguments it takes, in one line.</summary>
    public abstract string Description { get; }

    /// <summary>Does its work and returns the exit code. The command's own arguments stand in the options' rest.</summary>
    public abstract int Run(StartOptions options);
}
