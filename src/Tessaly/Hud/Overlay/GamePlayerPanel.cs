namespace Tessaly.Hud;

/// <summary>Marks the part of the overlay that belongs to the player.</summary>
public sealed class GamePlayerPanel : Component;
