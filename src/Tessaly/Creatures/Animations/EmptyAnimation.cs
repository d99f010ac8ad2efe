/*
 * Returns an empty list of clip names on each call.
 */
namespace Tessaly.Creatures;

/// <summary>Plays nothing.</summary>
public sealed class EmptyAnimation : IAnimation
{
    public IReadOnlyList<string> GetAnimation() => [];
}
