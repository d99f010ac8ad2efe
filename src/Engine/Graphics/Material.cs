namespace Engine;

/// <summary>How a surface is drawn: its picture, its colour and the shader of that name, one of <see cref="Shaders"/>.</summary>
public sealed class Material(string shader, Texture? texture = null)
{
    private static int _count;

    /// <summary>Tells materials apart when draws are sorted.</summary>
    internal int Id { get; } = Interlocked.Increment(ref _count);

    public string Name { get; set; } = "";

    public string Shader { get; set; } = shader;

    public Texture? Texture { get; set; } = texture;

    public Vector2 TextureOffset { get; set; } = Vector2.Zero;

    public Vector2 TextureScale { get; set; } = Vector2.One;

    /// <summary>Multiplies the picture.</summary>
    public Color Color { get; set; } = Color.White;

    public Material Clone()
    {
        var clone = new Material(Shader);
        clone.CopyFrom(this);
        return clone;
    }

    /// <summary>Takes over all properties of another material.</summary>
    public void CopyFrom(Material other)
    {
        (Name, Shader, Texture, Color) = (other.Name, other.Shader, other.Texture, other.Color);
        (TextureOffset, TextureScale) = (other.TextureOffset, other.TextureScale);
    }
}
