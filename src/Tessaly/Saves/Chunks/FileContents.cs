using Tessaly.Foundation;

namespace Tessaly.Saves;

/// <summary>What a region's file held when it was read; nothing when there was none.</summary>
internal sealed record FileContents(Vector2i Coordinates, RegionFile? Contents);
