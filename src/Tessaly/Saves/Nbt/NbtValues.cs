/*
 * Ties each kind of single value to one NbtTagType, which a sealed class passes to its base, so
 * kind and value type can't disagree. NbtReader creates these tags and NbtWriter picks the payload
 * by matching on their classes. Value can be replaced later; kind and name can't.
 */
namespace Tessaly.Saves;

/// <summary>A tag with a single value.</summary>
public abstract class NbtValue<T>(NbtTagType type, string name, T value) : NbtTag(type, name)
{
    public T Value { get; set; } = value;
}

public sealed class NbtByte(string name, byte value) : NbtValue<byte>(NbtTagType.Byte, name, value);

public sealed class NbtShort(string name, short value) : NbtValue<short>(NbtTagType.Short, name, value);

public sealed class NbtInt(string name, int value) : NbtValue<int>(NbtTagType.Int, name, value);

public sealed class NbtLong(string name, long value) : NbtValue<long>(NbtTagType.Long, name, value);

public sealed class NbtFloat(string name, float value) : NbtValue<float>(NbtTagType.Float, name, value);

public sealed class NbtDouble(string name, double value) : NbtValue<double>(NbtTagType.Double, name, value);

/// <summary>
/// The array is kept, not copied, so a change to its elements changes the tag.
/// </summary>
public sealed class NbtByteArray(string name, byte[] value) : NbtValue<byte[]>(NbtTagType.ByteArray, name, value);

public sealed class NbtString(string name, string value) : NbtValue<string>(NbtTagType.String, name, value);
