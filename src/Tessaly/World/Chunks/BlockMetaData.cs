using Tessaly.Foundation;

namespace Tessaly.World;

/// <summary>
/// What a block kind returns when it is placed: the data byte of its cell and, for a block of two cells,
/// the data byte of the second one and where that lies. A direction of zero means one cell.
/// </summary>
public record struct BlockMetaData(byte DataLo, byte DataHi, Vector3i Direction);
