namespace Engine;

/// <summary>The names of the shaders that a <see cref="Material"/> can take. All multiply picture, vertex colour and material colour.</summary>
public static class Shaders
{
    /// <summary>Solid, front faces only, in the fog.</summary>
    public const string Opaque = "Opaque";

    /// <summary>
    /// Like <see cref="Opaque"/>, but pixels of an alpha of three quarters shine by themselves, whatever the colours; and as the
    /// material's alpha falls, the picture crumbles away pixel by pixel.
    /// </summary>
    public const string Figure = "Figure";

    /// <summary>Leaves out pixels of an alpha below one half; both sides, in the fog.</summary>
    public const string Cutout = "Cutout";

    /// <summary>Mixes with what lies behind by the alpha; front faces only, in the fog, drawn from far to near.</summary>
    public const string Blended = "Blended";

    /// <summary>Like <see cref="Blended"/>, from both sides and without fog: for sun, moon, stars and clouds.</summary>
    public const string Sky = "Sky";
}
