namespace Tessaly.Store;

/// <summary>A pixel on its way to another place of an exported picture. Places count from the top left.</summary>
public readonly record struct TexturePoint(Color32 Color, Vector2 CurrentPoint, Vector2 NewPoint);
