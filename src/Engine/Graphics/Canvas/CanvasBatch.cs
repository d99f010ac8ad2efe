namespace Engine;

/// <summary>Quads that share a picture and a clipping rectangle.</summary>
/// <param name="Texture">The picture; null draws plain colour.</param>
/// <param name="Clip">Screen pixels from the bottom left; null draws on the whole screen.</param>
public readonly record struct CanvasBatch(Texture? Texture, Rect? Clip, int FirstQuad, int QuadCount);
