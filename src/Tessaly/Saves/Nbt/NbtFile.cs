using Tessaly.Foundation;

namespace Tessaly.Saves;

/// <summary>One tree. That of a chunk knows which chunk it belongs to.</summary>
public sealed class NbtFile(NbtCompound root)
{
    private Vector2i? _coords;

    public NbtFile() : this(new NbtCompound())
    {
    }

    public NbtCompound RootTag { get; } = root;

    /// <summary>The chunk's position; (0, 0) for every other tree.</summary>
    public Vector2i Coords => _coords ??= new Vector2i(XPos, ZPos);

    public int XPos => TryQuery<NbtInt>("//Level/xPos")?.Value ?? 0;

    public int ZPos => TryQuery<NbtInt>("//Level/zPos")?.Value ?? 0;

    public NbtTag Query(string path) => RootTag.Query(path);

    public bool Contains(string path) => RootTag.Contains(path);

    /// <inheritdoc cref="NbtCompound.Query{T}"/>
    public T Query<T>(string path) where T : NbtTag => RootTag.Query<T>(path);

    /// <inheritdoc cref="NbtCompound.TryQuery{T}"/>
    public T? TryQuery<T>(string path) where T : NbtTag => RootTag.TryQuery<T>(path);

    public bool Contains<T>(string path) where T : NbtTag => RootTag.Contains<T>(path);
}
