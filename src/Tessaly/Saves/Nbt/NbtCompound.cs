using System.Collections;
using System.Text;

namespace Tessaly.Saves;

/// <summary>
/// Named tags in the order in which they came. Several may bear one name: those are reached by walking the compound.
/// </summary>
public sealed class NbtCompound(string name = "") : NbtTag(NbtTagType.Compound, name), IReadOnlyCollection<NbtTag>
{
    private readonly List<NbtTag> _tags = [];

    public int Count => _tags.Count;

    /// <summary>Appends a tag, whatever the names of the others.</summary>
    public void Add(NbtTag tag) => _tags.Add(tag);

    /// <summary>Puts a tag in the place of the first one of its name, or at the end.</summary>
    public void Set(NbtTag tag)
    {
        int index = _tags.FindIndex(other => other.Name == tag.Name);
        if (index < 0)
            _tags.Add(tag);
        else
            _tags[index] = tag;
    }

    /// <summary>
    /// The tag at a path such as "//Level/Blocks". The first step is this compound's own name, which most have empty;
    /// a backslash takes the meaning from the character after it.
    /// </summary>
    /// <exception cref="KeyNotFoundException">There is no such tag.</exception>
    /// <exception cref="InvalidCastException">The tag is of another kind.</exception>
    public T Query<T>(string path) where T : NbtTag => Find(path) switch
    {
        null => throw new KeyNotFoundException($"There is no tag {path}."),
        T tag => tag,
        { Type: var type } => throw new InvalidCastException($"The tag {path} is a {type}."),
    };

    public NbtTag Query(string path) => Query<NbtTag>(path);

    /// <summary>The tag at a path, or null when it is missing or of another kind.</summary>
    public T? TryQuery<T>(string path) where T : NbtTag => Find(path) as T;

    public bool Contains<T>(string path) where T : NbtTag => Find(path) is T;

    public bool Contains(string path) => Find(path) != null;

    public IEnumerator<NbtTag> GetEnumerator() => _tags.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    private NbtTag? Find(string path)
    {
        if (!path.StartsWith('/'))
            throw new ArgumentException($"The path \"{path}\" has to start with a slash.", nameof(path));
        int at = 1;
        if (NextStep(path, ref at) != Name)
            return null;
        NbtTag? tag = this;
        while (at <= path.Length && tag != null)
        {
            string step = NextStep(path, ref at);
            tag = (tag as NbtCompound)?._tags.Find(child => child.Name == step);
        }
        return tag;
    }

    /// <summary>Reads up to the next slash and leaves the position behind it, or behind the end of the path.</summary>
    private static string NextStep(string path, ref int at)
    {
        int start = at;
        int end = path.AsSpan(at).IndexOfAny('/', '\\') is >= 0 and var length ? at + length : path.Length;
        if (end == path.Length || path[end] == '/')
        {
            at = end + 1;
            return path[start..end];
        }
        var step = new StringBuilder(path[start..end]);
        for (at = end; at < path.Length && path[at] != '/'; at++)
        {
            if (path[at] == '\\' && at + 1 < path.Length)
                at++;
            step.Append(path[at]);
        }
        at++;
        return step.ToString();
    }
}
