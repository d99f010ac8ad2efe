/*
 * Maps each pack's key to one shared sheet, built once at type initialisation; lookups are
 * case-sensitive, so "Modern" finds nothing.
 */
namespace Art.Blocks;

/// <summary>The texture packs that players choose from.</summary>
public static class Packs
{
    public static readonly IReadOnlyDictionary<string, BlockSheet> All = new Dictionary<string, BlockSheet>
    {
        ["classic"] = new BlockSheet(new Palette()),
        ["medieval"] = new MedievalBlocks(),
        ["modern"] = new ModernBlocks(),
        ["technology"] = new TechnologyBlocks(),
    };
}
