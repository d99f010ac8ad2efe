namespace Tessaly.Meshing;

/// <summary>A picture of 16 × 16 tiles with the material that draws it.</summary>
public sealed class Atlas
{
    private Lazy<Material> _material;

    public Atlas(Material material, AtlasType type = AtlasType.Classic)
    {
        _material = new Lazy<Material>(material);
        AtlasType = type;
    }

    /// <summary>An atlas that reads its picture when it is first shown: a player seldom sees more than one pack.</summary>
    public Atlas(Func<Material> load, AtlasType type)
    {
        _material = new Lazy<Material>(load);
        AtlasType = type;
    }

    public Material Material
    {
        get => _material.Value;
        set => _material = new Lazy<Material>(value);
    }

    /// <summary>The picture has transparent texels.</summary>
    public bool Alpha { get; set; }

    /// <summary>The picture's width in pixels.</summary>
    public int Width { get; set; } = 1;

    /// <summary>The picture's height in pixels.</summary>
    public int Height { get; set; } = 1;

    public AtlasType AtlasType { get; }

    public float TileSizeX => 1f / Width;

    public float TileSizeY => 1f / Height;

    public Atlas Clone() => new(Material.Clone(), AtlasType) { Alpha = Alpha, Width = Width, Height = Height };
}
