/*
 * Counts how often each colour occurs in a PNG and returns 0 when there are at least 16 colours
 * and none covers more than 98 percent, otherwise 1.
 */
using Engine.Desktop;

namespace Gallery;

/// <summary>Looks whether a picture shows anything.</summary>
public sealed class Colors : Command
{
    private const int FewestColors = 16;
    private const float LargestShare = 0.98f;

    public override string Description => "FILE.png: counts the colours of a picture, and fails when it is all but flat";

    public override int Run(StartOptions options)
    {
        Texture picture = Texture.FromPng(File.ReadAllBytes(options.Rest[0]));
        var counts = new Dictionary<Color32, int>();
        foreach (Color32 pixel in picture.Pixels)
            counts[pixel] = counts.GetValueOrDefault(pixel) + 1;
        // Without the cast, whole-number division would give 0 unless one colour fills the
        // picture.
        float share = (float)counts.Values.Max() / picture.Pixels.Length;
        Console.WriteLine($"{options.Rest[0]}: {counts.Count} colours, {share:P0} of one");
        return counts.Count >= FewestColors && share <= LargestShare ? 0 : 1;
    }
}
