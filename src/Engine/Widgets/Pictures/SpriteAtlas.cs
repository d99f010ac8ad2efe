using System.Globalization;

namespace Engine.Widgets;

/// <summary>Many small pictures in one, each with a name.</summary>
public sealed class SpriteAtlas(Texture texture)
{
    private static SpriteAtlas? _default;
    private readonly Dictionary<string, SpriteFrame> _frames = [];

    /// <summary>The pictures of the interface itself.</summary>
    public static SpriteAtlas Default
    {
        get => _default ??= Load("interface/interface");
        set => _default = value;
    }

    public Texture Texture { get; set; } = texture;

    /// <summary>Pixels of the atlas in a unit of the interface: the size at which borders are drawn.</summary>
    public float PixelsPerUnit { get; init; } = 2f;

    public IReadOnlyCollection<string> Names => _frames.Keys;

    /// <summary>Reads a picture and the list beside it: name, x, y, width, height, and the borders left, top, right, bottom.</summary>
    public static SpriteAtlas Load(string name)
    {
        Texture texture = Texture.Load(name + ".png");
        texture.Filter = TextureFilter.Linear;
        var atlas = new SpriteAtlas(texture);
        foreach (string line in File.ReadLines(Application.ContentPath(name + ".txt")))
        {
            string[] cells = line.Split('\t');
            if (cells.Length < 9)
                continue;
            int[] numbers = Array.ConvertAll(cells[1..9], static cell => int.Parse(cell, CultureInfo.InvariantCulture));
            atlas.Set(cells[0], new SpriteFrame(numbers[0], numbers[1], numbers[2], numbers[3],
                numbers[4], numbers[5], numbers[6], numbers[7]));
        }
        return atlas;
    }

    public void Set(string name, SpriteFrame frame) => _frames[name] = frame;

    public bool TryGet(string name, out SpriteFrame frame) => _frames.TryGetValue(name, out frame);
}
