/*
 * Wraps a single clip name in an array that each call shares.
 */
namespace Tessaly.Creatures;

/// <summary>One clip.</summary>
public class SimpleIdleAnimation(string animationName) : IAnimation
{
    private readonly string[] _names = [animationName];

    public IReadOnlyList<string> GetAnimation() => _names;
}
