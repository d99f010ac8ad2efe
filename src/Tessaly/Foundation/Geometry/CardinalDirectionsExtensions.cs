namespace Tessaly.Foundation;

public static class CardinalDirectionsExtensions
{
    /// <summary>The opposite direction. Opposites stand side by side, so they differ in the last bit alone.</summary>
    public static CardinalDirections Inverse(this CardinalDirections direction) =>
        (uint)direction < 6 ? direction ^ (CardinalDirections)1 : CardinalDirections.None;
}
