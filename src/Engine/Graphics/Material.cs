using System.Numerics;

namespace Engine;

/// <summary>How a surface is drawn: its picture, its colour and the shader of that name.</summary>
public sealed class Material(string shader, Texture? texture = null)
{
    public string Shader { get; set; } = shader;

    public Texture? Texture { get; set; } = texture;

    public Vector2 TextureOffset { get; set; } = Vector2.Zero;

    public Vector2 TextureScale { get; set; } = Vector2.One;

    /// <summary>Multiplies the picture: red, green, blue and alpha from 0 to 1.</summary>
    public Vector4 Color { get; set; } = Vector4.One;

    public Material Clone() => new(Shader, Texture)
    {
        TextureOffset = TextureOffset, TextureScale = TextureScale, Color = Color,
    };
}
