using Tessaly.Settings;

namespace Tessaly.Meshing;

/// <summary>The pictures of the texture packs.</summary>
public static class TexturePacks
{
    // A tile of 32 pixels halves five times before neighbours would run into it.
    private const int Mipmaps = 5;

    /// <summary>Gives a scene the atlases of all packs.</summary>
    public static AtlasResources Create(SceneObject parent) => new SceneObject("Atlases", parent).Add(new AtlasResources
    {
        BlockAtlases = GetAtlases("blocks.png"),
        ItemAtlases = GetAtlases("items.png"),
    });

    private static Atlas[] GetAtlases(string file) => Array.ConvertAll(
        Enum.GetValues<AtlasTypeEnum>(),
        type => new Atlas(() => Load($"atlases/{type.ToString().ToLowerInvariant()}/{file}"), type) { Alpha = true });

    private static Material Load(string file)
    {
        Texture texture = Texture.Load(file);
        texture.Mipmaps = Mipmaps;
        return new Material(Shaders.Opaque, texture);
    }
}
