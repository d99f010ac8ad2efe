using Tessaly.Settings;

namespace Tessaly.Meshing;

/// <summary>The materials of the chosen texture pack: four for the submeshes of blocks, one for item icons.</summary>
public sealed class AtlasResources : Component
{
    public static AtlasResources? Instance => One<AtlasResources>.Instance;

    /// <summary>Another texture pack was chosen and its atlases are ready.</summary>
    public event Action? UpdateAtlas;

    /// <summary>The block atlases of all packs.</summary>
    public Atlas[] BlockAtlases { get; set; } = [];

    /// <summary>The item atlases of all packs.</summary>
    public Atlas[] ItemAtlases { get; set; } = [];

    public Atlas OpaqueAtlas { get; private set; } = null!;

    public Atlas TransparentAtlas { get; private set; } = null!;

    public Atlas WatertAtlas { get; private set; } = null!;

    public Atlas LavaAtlas { get; private set; } = null!;

    public Atlas ItemAtlas { get; private set; } = null!;

    /// <summary>What all chunklets share. The list is changed in place, so that they show another pack without being told.</summary>
    internal Material[] ChunkletMaterials { get; } = new Material[4];

    /// <summary>The material of each submesh of a chunklet: opaque, transparent, water, lava.</summary>
    public Material[] GetBlockMaterials() => [.. ChunkletMaterials];

    public Material[] GetItemMaterials() => [ItemAtlas.Material];

    protected override void OnCreated()
    {
        One.Claim(this, "Dublicate AtlasResources instantiation");
        UseBlockAtlas(OptionsStorage.TexturePack);
        UseItemAtlas(OptionsStorage.TexturePack);
        OptionsStorage.TexturePackChanged += OnTexturePackChanged;
    }

    protected override void OnDestroyed() => OptionsStorage.TexturePackChanged -= OnTexturePackChanged;

    private void OnTexturePackChanged()
    {
        UseBlockAtlas(OptionsStorage.TexturePack);
        UseItemAtlas(OptionsStorage.TexturePack);
        UpdateAtlas?.Invoke();
    }

    private void UseBlockAtlas(AtlasType type)
    {
        Atlas source = Array.FindLast(BlockAtlases, atlas => atlas.AtlasType == type) ?? BlockAtlases[0];
        OpaqueAtlas = WithShader(source, Shaders.Opaque);
        TransparentAtlas = WithShader(source, Shaders.Cutout);
        WatertAtlas = WithShader(source, Shaders.Blended);
        LavaAtlas = WithShader(source, Shaders.Opaque);
        Material[] materials = [OpaqueAtlas.Material, TransparentAtlas.Material, WatertAtlas.Material, LavaAtlas.Material];
        materials.CopyTo(ChunkletMaterials, 0);
    }

    private void UseItemAtlas(AtlasType type)
    {
        ItemAtlas = Array.FindLast(ItemAtlases, atlas => atlas.AtlasType == type) ?? ItemAtlas ?? ItemAtlases[0];
        ItemAtlas.Material.Shader = Shaders.Cutout;
    }

    private static Atlas WithShader(Atlas source, string shader)
    {
        Atlas atlas = source.Clone();
        atlas.Material.Shader = shader;
        return atlas;
    }
}
