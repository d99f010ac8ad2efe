namespace Tessaly.Saves;

/// <summary>The folder of one saved world.</summary>
public sealed class SavedGame
{
}
