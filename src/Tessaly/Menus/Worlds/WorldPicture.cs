using Engine.Widgets;
using Tessaly.Saves;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>Shows the thumbnail of a world. It is read and shrunk on a worker, so a long list scrolls without a stall.</summary>
public sealed class WorldPicture(Picture picture, Dictionary<string, Task<Texture?>> cache) : Component
{
    // A hundred times what the game's own take.
    private const int MaxFileSize = 1 << 26;

    private Task<Texture?>? _loading;

    public Texture? Texture => picture.Texture;

    /// <param name="cache">The pictures by their files and dates; all that share it should have one size.</param>
    public static WorldPicture Build(SceneObject parent, float x, float y, int width, int height, Dictionary<string, Task<Texture?>> cache)
    {
        Picture picture = Look.Node(parent, "Screenshot", x, y).Add<Picture>();
        picture.SetSize(width, height);
        picture.Depth = 2;
        return picture.SceneObject.Add(new WorldPicture(picture, cache));
    }

    /// <summary>Without a world, or without a readable thumbnail, nothing shows.</summary>
    /// <param name="atOnce">Waits for the picture, so that what it covers doesn't show for a frame or two.</param>
    public void Show(SavedGame? world, bool atOnce = false)
    {
        picture.Texture = null;
        _loading = null;
        if (world is not { Screenshot.Exists: true })
            return;
        string path = world.Screenshot.FullName;
        // Two pixels a unit, as the rest of the interface has.
        int height = 2 * picture.Height;
        // A copy of the world that was played on elsewhere may have taken its place.
        string key = $"{path} {world.Screenshot.LastWriteTimeUtc.Ticks}";
        if (!cache.TryGetValue(key, out _loading))
            cache[key] = _loading = Task.Run(() => Load(path, height));
        if (atOnce)
            _loading.Wait();
        ShowIfLoaded();
    }

    protected override void OnFrame() => ShowIfLoaded();

    private static Texture? Load(string path, int height)
    {
        try
        {
            using FileStream file = Disk.Read(() => File.OpenRead(path));
            byte[] png = new byte[file.Length <= MaxFileSize ? file.Length : throw new InvalidDataException("The file is too large.")];
            file.ReadExactly(png);
            Texture whole = Texture.FromPng(png);
            Texture small = Shrink(whole, Math.Clamp((whole.Height + height / 2) / height, 1, whole.Width));
            small.Filter = TextureFilter.Linear;
            return small;
        }
        catch (Exception error)
        {
            EngineLog.Warning($"The picture {path} can't be shown: {error.Message}");
            return null;
        }
    }

    /// <summary>Each pixel is the average of a square of so many a side.</summary>
    private static Texture Shrink(Texture whole, int factor)
    {
        int width = whole.Width / factor;
        var pixels = new Color32[width * (whole.Height / factor)];
        int count = factor * factor;
        for (int i = 0; i < pixels.Length; i++)
        {
            (int red, int green, int blue) = (0, 0, 0);
            for (int j = 0; j < count; j++)
            {
                Color32 pixel = whole.GetPixel(i % width * factor + j % factor, i / width * factor + j / factor);
                (red, green, blue) = (red + pixel.R, green + pixel.G, blue + pixel.B);
            }
            pixels[i] = new Color32((byte)(red / count), (byte)(green / count), (byte)(blue / count), 255);
        }
        return new Texture(width, whole.Height / factor, pixels);
    }

    private void ShowIfLoaded()
    {
        if (_loading is not { IsCompleted: true })
            return;
        picture.Texture = _loading.Result;
        _loading = null;
        if (picture.Texture != null)
            PictureCover.Crop(picture);
    }
}
