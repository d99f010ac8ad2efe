using System.Collections;

namespace Tessaly.Saves;

/// <summary>Unnamed tags of one kind.</summary>
public sealed class NbtList : NbtTag, IReadOnlyList<NbtTag>
{
    private readonly List<NbtTag> _elements = [];
    private readonly NbtTagType _emptyType;

    /// <param name="name">The list's own name.</param>
    /// <param name="elementType">What an empty list is written as.</param>
    public NbtList(string name, NbtTagType elementType = NbtTagType.Byte) : base(NbtTagType.List, name) => _emptyType = elementType;

    public NbtList(string name, params ReadOnlySpan<NbtTag> elements) : this(name)
    {
        foreach (NbtTag element in elements)
            Add(element);
    }

    public NbtTagType ElementType => Count > 0 ? _elements[0].Type : _emptyType;

    public int Count => _elements.Count;

    public NbtTag this[int index] => _elements[index];

    /// <exception cref="ArgumentException">The list holds another kind.</exception>
    public void Add(NbtTag element)
    {
        if (Count > 0 && element.Type != ElementType)
            throw new ArgumentException($"The list {Name} holds {ElementType}, not {element.Type}.", nameof(element));
        _elements.Add(element);
    }

    /// <summary>The value of an element.</summary>
    /// <exception cref="InvalidCastException">The list holds another kind.</exception>
    public T Get<T>(int index) => ((NbtValue<T>)_elements[index]).Value;

    public IEnumerator<NbtTag> GetEnumerator() => _elements.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
