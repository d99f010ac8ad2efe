using Tessaly.Settings;

namespace Tessaly.Meshing;

/// <summary>
/// A picture of 16 × 16 tiles with the material that draws it. The picture is read when it is first shown: a player seldom
/// sees more than one pack.
/// </summary>
public sealed class Atlas(Func<Material> load, AtlasTypeEnum type)
{
    private readonly Lazy<Material> _material = new(load);

    public Material Material => _material.Value;

    public AtlasTypeEnum AtlasType => type;

    /// <summary>In pixels.</summary>
    public int Width => Material.Texture?.Width ?? 1;

    public int Height => Material.Texture?.Height ?? 1;

    /// <summary>Some of its pixels are transparent.</summary>
    public bool Alpha { get; init; }

    /// <summary>The width of one pixel in texture coordinates.</summary>
    public float GetTileSizeX() => 1f / Width;

    public float GetTileSizeY() => 1f / Height;

    /// <summary>An atlas with a material of its own.</summary>
    public Atlas Clone() => new(Material.Clone, type) { Alpha = Alpha };
}
