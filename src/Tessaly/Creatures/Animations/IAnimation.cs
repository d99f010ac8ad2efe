namespace Tessaly.Creatures;

/// <summary>Makes up a row of clips, which need not be the same each time.</summary>
public interface IAnimation
{
    /// <summary>The names of the clips to play this time. The list is shared, so that idling makes no garbage.</summary>
    IReadOnlyList<string> GetAnimation();
}
