namespace Tessaly.Store;

/// <summary>How a skin becomes a picture: it is scaled, laid at the top of a picture of this size, and rearranged area by area.</summary>
public sealed record SkinExportSettings(int Width, int Height, float Scale, IReadOnlyList<TextureArea> Items);
