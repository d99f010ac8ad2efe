namespace Engine.Models;

/// <summary>The pixels of a skin that one side of a box shows, counted from the lower left.</summary>
public readonly record struct SkinPatch(int X, int Y, int Width, int Height);
