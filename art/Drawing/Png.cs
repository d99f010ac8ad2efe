/*
 * Converts between Picture and PNG bytes by way of the engine's Texture, with parts from 0 to 1 on
 * one side and bytes on the other. Both directions turn the rows over in the same way, so a saved
 * picture loads upright.
 */
using Engine;

namespace Art.Drawing;

/// <summary>Pictures as PNG files.</summary>
public static class Png
{
    public static void Save(Picture picture, string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, ToBytes(picture));
    }

    public static byte[] ToBytes(Picture picture) => ToTexture(picture).ToPng();

    public static Picture Load(string path)
    {
        Texture texture = Texture.FromPng(File.ReadAllBytes(path));
        var picture = new Picture(texture.Width, texture.Height);
        for (int y = 0; y < picture.Height; y++)
            for (int x = 0; x < picture.Width; x++)
            {
                // The picture's row 0 is its top and belongs to the texture's last row.
                Color32 c = texture.GetPixel(x, picture.Height - 1 - y);
                picture[x, y] = new(c.R / 255f, c.G / 255f, c.B / 255f, c.A / 255f);
            }
        return picture;
    }

    private static Texture ToTexture(Picture picture)
    {
        var texture = new Texture(picture.Width, picture.Height);
        for (int y = 0; y < picture.Height; y++)
            for (int x = 0; x < picture.Width; x++)
            {
                Colour c = picture[x, y];
                texture.SetPixel(x, picture.Height - 1 - y, new Color32(Byte(c.R), Byte(c.G), Byte(c.B), Byte(c.A)));
            }
        return texture;
    }

    /// <summary>
    /// Clamping comes before the cast, which would otherwise wrap: 1.2 gives 306 and becomes 255,
    /// not 50.
    /// </summary>
    private static byte Byte(float part) => (byte)Math.Clamp((int)MathF.Round(part * 255), 0, 255);
}
