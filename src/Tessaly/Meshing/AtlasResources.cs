using Tessaly.Settings;

namespace Tessaly.Meshing;

/// <summary>The materials of the chosen texture pack: four for the submeshes of blocks, one for item icons.</summary>
public sealed class AtlasResources : Component
{
    private static readonly string[] SubmeshShaders = [Shaders.Opaque, Shaders.Cutout, Shaders.Blended, Shaders.Opaque];

    private readonly Atlas[] _blockAtlases = new Atlas[SubmeshShaders.Length];
    private Atlas? _itemAtlas;

    public static AtlasResources? Instance => One<AtlasResources>.Instance;

    /// <summary>Another texture pack was chosen and its atlases are ready.</summary>
    public event Action? UpdateAtlas;

    /// <summary>The block atlases of all packs.</summary>
    public required Atlas[] BlockAtlases { get; init; }

    /// <summary>The item atlases of all packs.</summary>
    public required Atlas[] ItemAtlases { get; init; }

    public Atlas OpaqueAtlas => _blockAtlases[0];

    public Atlas TransparentAtlas => _blockAtlases[1];

    public Atlas WatertAtlas => _blockAtlases[2];

    public Atlas LavaAtlas => _blockAtlases[3];

    public Atlas ItemAtlas => _itemAtlas ?? ItemAtlases[0];

    /// <summary>What all chunklets share. The list is changed in place, so that they show another pack without being told.</summary>
    internal Material[] ChunkletMaterials { get; } = new Material[SubmeshShaders.Length];

    /// <summary>The material of each submesh of a chunklet: opaque, transparent, water, lava.</summary>
    public Material[] GetBlockMaterials() => [.. ChunkletMaterials];

    public Material[] GetItemMaterials() => [ItemAtlas.Material];

    public Atlas[] GetAtlases() => [.. _blockAtlases, ItemAtlas];

    protected override void OnCreated()
    {
        One.Claim(this, "Dublicate AtlasResources instantiation");
        UseBlockAtlas(OptionsStorage.TexturePack);
        UseItemAtlas(OptionsStorage.TexturePack);
        OptionsStorage.TexturePackChanged += OnTexturePackChanged;
        AtEnd(() => OptionsStorage.TexturePackChanged -= OnTexturePackChanged);
    }

    private void OnTexturePackChanged()
    {
        UseBlockAtlas(OptionsStorage.TexturePack);
        UseItemAtlas(OptionsStorage.TexturePack);
        UpdateAtlas?.Invoke();
    }

    private void UseBlockAtlas(AtlasTypeEnum type)
    {
        Atlas source = Array.FindLast(BlockAtlases, atlas => atlas.AtlasType == type) ?? BlockAtlases[0];
        for (int i = 0; i < SubmeshShaders.Length; i++)
        {
            _blockAtlases[i] = source.Clone();
            ChunkletMaterials[i] = _blockAtlases[i].Material;
            ChunkletMaterials[i].Shader = SubmeshShaders[i];
        }
    }

    private void UseItemAtlas(AtlasTypeEnum type)
    {
        _itemAtlas = Array.FindLast(ItemAtlases, atlas => atlas.AtlasType == type) ?? _itemAtlas;
        ItemAtlas.Material.Shader = Shaders.Cutout;
    }
}
