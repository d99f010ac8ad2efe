using Tessaly.Blocks;
using Tessaly.Foundation;

namespace Bench;

/// <summary>Something that players do every day with a button of the mouse.</summary>
/// <param name="Place">The digit or letter in the drawing of the yard from which it is done. All points are told from there.</param>
/// <param name="Meant">The cells that should lose their blocks, or get one.</param>
internal sealed record Gesture(MouseButton Button, char Place, string Name, Vector3[] Meant, Action<Hand> Play)
{
    public GameType World { get; init; } = GameType.Creative;

    public byte Held { get; init; } = BlockSet.STONE_ID;
}
