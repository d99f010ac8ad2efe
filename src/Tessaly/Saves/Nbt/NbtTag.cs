namespace Tessaly.Saves;

/// <summary>A named value of a tree. Roots and the elements of lists have the empty name.</summary>
public abstract class NbtTag(NbtTagType type, string name)
{
    public NbtTagType Type { get; } = type;

    public string Name { get; } = name;
}
