namespace Tessaly.Store;

/// <summary>Skins that share one sheet.</summary>
public sealed class SkinPack(string id, string sheet)
{
    private Material? _material;

    public string Id => id;

    /// <summary>Shows the pack's sheet: 4 skins a row, 8 rows.</summary>
    public Material Material => _material ??= new Material(Shaders.Opaque, LoadSheet());

    private Texture LoadSheet()
    {
        Texture texture = Texture.Load(sheet);
        texture.Repeats = true;
        return texture;
    }
}
