/*
 * Parses a JSON array, turning the literal null into an empty array.
 */
using System.Text.Json;

namespace Tessaly.Foundation;

public static class JsonHelper
{
    public static T[] FromJson<T>(string text) => JsonSerializer.Deserialize<T[]>(text) ?? [];
}
