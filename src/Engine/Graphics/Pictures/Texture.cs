namespace Engine;

/// <summary>How a picture looks between its pixels.</summary>
public enum TextureFilter
{
    Nearest,
    Linear,
}

/// <summary>
/// A picture to draw with. Rows count from the bottom, as texture coordinates do. The pixels stay in main memory,
/// so pictures can be read and changed without a window.
/// </summary>
public sealed class Texture
{
    private static int _count;
    private readonly Color32[] _pixels;
    private (List<Color32[]>? Copies, int Version) _prepared;

    /// <summary>An empty, fully transparent picture.</summary>
    public Texture(int width, int height)
        : this(width, height, new Color32[width * height])
    {
    }

    /// <summary>A picture of the given pixels, the bottom row first. The array then belongs to the picture.</summary>
    public Texture(int width, int height, Color32[] pixels)
    {
        if (width <= 0 || height <= 0 || pixels.Length != width * height)
            throw new ArgumentException($"{pixels.Length} pixels don't make a picture of {width} by {height}.");
        Width = width;
        Height = height;
        _pixels = pixels;
    }

    /// <summary>Pictures that nobody destroyed give their memory back too.</summary>
    ~Texture() => DeviceCopy?.Dispose();

    /// <summary>True for a picture that a camera draws into; its pixels can't be read from here.</summary>
    public bool IsTarget { get; private init; }

    /// <summary>The file that the picture came from, or an empty text.</summary>
    public string Name { get; private init; } = "";

    public int Width { get; }

    public int Height { get; }

    public ReadOnlySpan<Color32> Pixels => _pixels;

    public TextureFilter Filter
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>True when the picture goes on beyond its edges; else its edge pixels do.</summary>
    public bool Repeats
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>
    /// How many smaller copies are kept for far surfaces. An atlas of tiles may have no more than keep its tiles apart:
    /// five for tiles of 32 pixels.
    /// </summary>
    public int Mipmaps
    {
        get;
        set => Set(ref field, value);
    }

    public bool IsDestroyed { get; private set; }

    /// <summary>Tells pictures apart when draws are sorted.</summary>
    internal int Id { get; } = Interlocked.Increment(ref _count);

    /// <summary>Grows whenever the pixels or the way to show them change.</summary>
    internal int Version { get; private set; }

    /// <summary>A picture for <see cref="Camera.Target"/>, to be shown on a surface or in the interface.</summary>
    public static Texture ForCamera(int width, int height) =>
        new(width, height) { IsTarget = true, Filter = TextureFilter.Linear };

    /// <summary>Reads a PNG file of the game's own data, named from there ("atlases/classic/blocks.png").</summary>
    public static Texture Load(string name) => FromPng(File.ReadAllBytes(Application.ContentPath(name)), name);

    public static Texture FromPng(byte[] png, string name = "")
    {
        (int width, int height, Color32[] pixels) = Png.Read(png);
        return new Texture(width, height, pixels) { Name = name };
    }

    public byte[] ToPng() => Png.Write(Width, Height, _pixels);

    public Color32 GetPixel(int x, int y) => _pixels[y * Width + x];

    /// <summary>Copies a block of pixels, its bottom row first.</summary>
    public Color32[] GetPixels(int x, int y, int width, int height)
    {
        var block = new Color32[width * height];
        for (int row = 0; row < height; row++)
            _pixels.AsSpan((y + row) * Width + x, width).CopyTo(block.AsSpan(row * width));
        return block;
    }

    public void SetPixel(int x, int y, Color32 color)
    {
        _pixels[y * Width + x] = color;
        Version++;
    }

    /// <summary>Makes the smaller copies now, on the thread that loads the picture, instead of in the frame that first shows it.</summary>
    public void PrepareMipmaps() => _prepared = (TakeMipmaps(), Version);

    /// <summary>Gives back what the drawing layer holds for the picture.</summary>
    public void Destroy()
    {
        IsDestroyed = true;
        DeviceCopy?.Dispose();
        DeviceCopy = null;
        GC.SuppressFinalize(this);
    }

    /// <summary>What the drawing layer keeps for this picture.</summary>
    internal IDisposable? DeviceCopy { get; set; }

    internal List<Color32[]> TakeMipmaps()
    {
        List<Color32[]>? copies = _prepared.Version == Version ? _prepared.Copies : null;
        _prepared = default;
        return copies ?? Engine.Mipmaps.Build(_pixels, Width, Height, Mipmaps);
    }

    private void Set<T>(ref T field, T value)
    {
        field = value;
        Version++;
    }
}
