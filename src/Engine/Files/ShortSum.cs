using System.Security.Cryptography;
using System.Text;

namespace Engine;

/// <summary>Eight digits that tell whether something is still what it was. They keep nobody from changing it on purpose.</summary>
public static class ShortSum
{
    private const int Bytes = 4;

    public static string Of(ReadOnlySpan<byte> contents) => Convert.ToHexStringLower(SHA256.HashData(contents), 0, Bytes);

    public static string Of(string text) => Of(Encoding.UTF8.GetBytes(text));
}
