namespace Tessaly.Meshing;

/// <summary>A picture of 16 × 16 tiles with the material that draws it.</summary>
public sealed class Atlas(Material material, AtlasType type = AtlasType.Classic)
{
    public Material Material { get; set; } = material;

    /// <summary>The picture has transparent texels.</summary>
    public bool Alpha { get; set; }

    /// <summary>The picture's width in pixels.</summary>
    public int Width { get; set; } = 1;

    /// <summary>The picture's height in pixels.</summary>
    public int Height { get; set; } = 1;

    public AtlasType AtlasType { get; set; } = type;

    public float TileSizeX => 1f / Width;

    public float TileSizeY => 1f / Height;

    public Atlas Clone() => new(Material.Clone(), AtlasType) { Alpha = Alpha, Width = Width, Height = Height };
}
