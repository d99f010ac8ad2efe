namespace Tessaly.World;

/// <summary>Stands in for every chunk that is outside the world or not loaded. It can't be changed.</summary>
public sealed class StubChunk : Chunk
{
    public static readonly StubChunk Instance = new();

    private StubChunk()
    {
    }
}
