namespace Tessaly.Meshing;

/// <summary>Reads the pictures of the texture packs.</summary>
public static class TexturePacks
{
    // A tile of 32 pixels halves five times before neighbours would run into it.
    private const int Mipmaps = 5;

    /// <summary>Gives the scene's atlases all packs that come with the game.</summary>
    public static AtlasResources Create(SceneObject parent)
    {
        var node = new SceneObject("Atlases", parent, isActive: false);
        AtlasResources resources = node.Add<AtlasResources>();
        resources.BlockAtlases = Load("blocks.png", Mipmaps);
        resources.ItemAtlases = Load("items.png", Mipmaps);
        node.SetActive(true);
        return resources;
    }

    private static Atlas[] Load(string file, int mipmaps)
    {
        var atlases = new List<Atlas>();
        foreach (AtlasType type in Enum.GetValues<AtlasType>())
        {
            string name = $"atlases/{type.ToString().ToLowerInvariant()}/{file}";
            if (!File.Exists(Application.ContentPath(name)))
                continue;
            Texture texture = Texture.Load(name);
            texture.Mipmaps = mipmaps;
            atlases.Add(new Atlas(new Material(Shaders.Opaque, texture), type)
            {
                Alpha = true, Width = texture.Width, Height = texture.Height,
            });
        }
        return [.. atlases];
    }
}
