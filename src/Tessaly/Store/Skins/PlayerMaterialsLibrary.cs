namespace Tessaly.Store;

/// <summary>The materials of the skin packs. A sheet is read when somebody first wears or exports one of its skins.</summary>
public static class PlayerMaterialsLibrary
{
    private static readonly Dictionary<string, Material> Materials = [];

    public static Material Get(string packId)
    {
        if (Materials.TryGetValue(packId, out Material? material))
            return material;
        Texture sheet = Texture.Load($"skins/{packId}.png");
        // The offset of the first row is a whole sheet.
        sheet.Repeats = true;
        return Materials[packId] = new Material(Shaders.Cutout, sheet);
    }
}
