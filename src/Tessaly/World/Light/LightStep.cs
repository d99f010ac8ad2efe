namespace Tessaly.World;

/// <summary>A cell that a light pass has yet to visit, and the level that it brings there.</summary>
internal readonly record struct LightStep(int X, int Y, int Z, int Level = 0);
