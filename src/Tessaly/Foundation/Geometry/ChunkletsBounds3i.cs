namespace Tessaly.Foundation;

/// <summary>A box of chunklets: chunk x, section 0 to 7, chunk z. It has no members when its heights lie outside the world.</summary>
public struct ChunkletsBounds3i : IEquatable<ChunkletsBounds3i>
{
    private const int LowestSection = 0;
    private const int HighestSection = 7;

    public Vector3i Min;
    public Vector3i Max;

    public ChunkletsBounds3i(Vector3i min, Vector3i max)
    {
        Min = new Vector3i(min.X, Math.Max(min.Y, LowestSection), min.Z);
        Max = new Vector3i(max.X, Math.Min(max.Y, HighestSection), max.Z);
    }

    public ChunkletsBounds3i(Vector3i center, int extends)
        : this(center - Vector3i.One * extends, center + Vector3i.One * extends)
    {
    }

    public readonly bool Contains(Vector3i position) =>
        position.X >= Min.X && position.X <= Max.X && position.Y >= Min.Y && position.Y <= Max.Y
        && position.Z >= Min.Z && position.Z <= Max.Z;

    /// <summary>The member of the box that is nearest to a position.</summary>
    public readonly Vector3i Clamp(Vector3i position) => new(
        Math.Clamp(position.X, Min.X, Max.X), Math.Clamp(position.Y, Min.Y, Max.Y), Math.Clamp(position.Z, Min.Z, Max.Z));

    /// <summary>Refills the list with every position, x outermost and z innermost.</summary>
    public readonly void GetVectorsIntoList(List<Vector3i> list)
    {
        list.Clear();
        for (int x = Min.X; x <= Max.X; x++)
            for (int y = Min.Y; y <= Max.Y; y++)
                for (int z = Min.Z; z <= Max.Z; z++)
                    list.Add(new Vector3i(x, y, z));
    }

    /// <summary>Refills the list with the positions that the other box lacks, in the same order.</summary>
    public readonly void Substract(ChunkletsBounds3i other, List<Vector3i> list)
    {
        list.Clear();
        for (int x = Min.X; x <= Max.X; x++)
            for (int y = Min.Y; y <= Max.Y; y++)
                for (int z = Min.Z; z <= Max.Z; z++)
                    if (new Vector3i(x, y, z) is var position && !other.Contains(position))
                        list.Add(position);
    }

    public readonly bool Equals(ChunkletsBounds3i other) => Min == other.Min && Max == other.Max;

    public override readonly bool Equals(object? other) => other is ChunkletsBounds3i bounds && Equals(bounds);

    public override readonly int GetHashCode() => Min.GetHashCode() ^ (Max.GetHashCode() << 2);

    public override readonly string ToString() => $"Bounds3i(min = {Min}, max = {Max})";

    public static bool operator ==(ChunkletsBounds3i a, ChunkletsBounds3i b) => a.Equals(b);

    public static bool operator !=(ChunkletsBounds3i a, ChunkletsBounds3i b) => !a.Equals(b);
}
