namespace Tessaly.World;

/// <summary>About how many times a decorator is tried in each chunk.</summary>
public sealed class DecoratorsPerChunk(int count, IDecorator decorator)
{
    /// <summary>The fewest attempts, and one more than the most: a tenth to either side.</summary>
    public (int Minimum, int Limit) Attempts { get; } = ((int)(count * 0.9f), (int)MathF.Ceiling(count * 1.1f) + 1);

    public IDecorator Decorator { get; } = decorator;
}
