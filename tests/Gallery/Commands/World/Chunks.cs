/*
 * Prints a short fingerprint of each requested chunk, so that two runs of the generator can be
 * compared. Run checks all the arguments before it hashes anything, and Hash generates each chunk
 * afresh from its seed and position.
 */
using System.Security.Cryptography;
using Engine.Desktop;
using Tessaly.Foundation;
using Tessaly.World;

namespace Gallery;

/// <summary>One line for each chunk with a hash of all that its seed decides: block ids, heights and biomes.</summary>
public sealed class Chunks : Command
{
    public override string Description => "SEED X Z [SEED X Z ...]: hashes of generated chunks";

    public override int Run(StartOptions options)
    {
        int[] numbers = [.. options.Rest.Select(static text =>
            int.TryParse(text, out int number) ? number : throw new ArgumentException($"{text} is no whole number."))];
        if (numbers.Length == 0 || numbers.Length % 3 != 0)
            throw new ArgumentException("chunks needs a seed, an x and a z for each chunk.");
        foreach (int[] place in numbers.Chunk(3))
            Console.WriteLine($"{place[0]} {place[1]} {place[2]} {Hash(place[0], new Vector2i(place[1], place[2]))}");
        return 0;
    }

    private static string Hash(int seed, Vector2i position)
    {
        var content = new ChunkContent();
        new ChunkSculptor(seed).Fill(position, content);
        // Only the ids enter the hash, so a change in the cells' other data goes unseen.
        byte[] ids = Array.ConvertAll(content.Blocks, static cell => cell.Id);
        // The order of the three parts affects the result. Sixteen hex digits keep the first 8 of
        // the 32 bytes.
        return Convert.ToHexStringLower(SHA256.HashData([.. ids, .. content.HeightMap, .. content.Biomes]))[..16];
    }
}
