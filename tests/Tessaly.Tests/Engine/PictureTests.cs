/*
 * Checks the reading, writing and shrinking of pictures. Describe turns a texture into rows of
 * letters, so that three files of the same 5 by 3 picture, each stored in another way, can be held
 * against one constant. The picture is also written and read again, which tests ToPng with the
 * reader just checked.
 */
namespace Tessaly.Tests.Engine;

public sealed class PictureTests
{
    // R, G, B and W stand for red, green, blue and white, K for black, D for dark grey, a dot for a clear pixel.
    private const string Rows = "RGBW. KDR.G BBRRW";

    [Theory]
    [InlineData("iVBORw0KGgoAAAANSUhEUgAAAAUAAAADEAYAAAALphm7AAAAL0lEQVQI11WMwQ0AQAjC6kzsP1vvcTFqEz5AigLoBFxw0SRJetqHL6g27LrqShQe7RIrDPg/Q3MAAAAASUVORK5CYII=")]
    [InlineData("iVBORw0KGgoAAAANSUhEUgAAAAUAAAADCAMAAABs6DXKAAAAFVBMVEUAAAD/AAAA/wAAAP////8AAAAzMzPNFvYyAAAAAXRSTlMAQObYZgAAABpJREFUCNdjYGRiZmFgYGVjZGBiYGZmZGQBAAFWACUTkUaVAAAAAElFTkSuQmCC")]
    [InlineData("iVBORw0KGgoAAAANSUhEUgAAAAUAAAADCAYAAAEsMfVuAAAAKklEQVQI1z3LsQ3AMAzAMBroR/7/NmVoEM2UyK2GylBGSj4T5ke727vSAbLgFI+e0lwRAAAAAElFTkSuQmCC")]
    public void Png_files_of_16_bits_with_a_palette_or_interlaced_are_read(string file)
    {
        Texture picture = Texture.FromPng(Convert.FromBase64String(file));
        Assert.Equal(Rows, Describe(picture));
        Assert.Equal(Rows, Describe(Texture.FromPng(picture.ToPng())));
    }

    [Fact]
    public void A_cut_or_changed_png_file_is_refused()
    {
        byte[] file = new Texture(20, 20).ToPng();
        // Each possible cut is tried, from the empty file to one that lacks only its last byte.
        // All must end in this one exception and not in an index out of range.
        for (int length = 0; length < file.Length; length++)
            Assert.Throws<InvalidDataException>(() => Texture.FromPng(file[..length]));
        // In a PNG file the width begins at byte 16, with its highest byte first, so 20 becomes
        // 2130706452. The header's checksum no longer fits either.
        file[16] = 0x7F;
        Assert.Throws<InvalidDataException>(() => Texture.FromPng(file));
    }

    [Fact]
    public void Small_copies_keep_tiles_apart_and_leaves_as_dense_as_they_are()
    {
        // Two tiles of 8 by 8: leaves that cover a quarter, and plain red beside them.
        var picture = new Texture(16, 8);
        for (int y = 0; y < 8; y++)
            for (int x = 0; x < 16; x++)
                picture.SetPixel(x, y, x >= 8 ? new Color32(255, 0, 0) : x % 2 == 0 && y % 2 == 0 ? new Color32(0, 200, 0) : Color32.Clear);

        List<Color32[]> copies = Mipmaps.Build(picture.Pixels, 16, 8, count: 3);
        Assert.Equal([8 * 4, 4 * 2, 2 * 1], copies.Select(static copy => copy.Length));
        // Averaging alone would give the leaves an alpha of about 64 everywhere, and none would
        // pass 128. Here 4 of 16 pixels pass, then 1 of 4, which is the quarter of the full
        // picture.
        Assert.Equal(4, copies[0].Where(static (_, place) => place % 8 < 4).Count(static pixel => pixel.A >= 128));
        Assert.Equal(1, copies[1].Where(static (_, place) => place % 4 < 2).Count(static pixel => pixel.A >= 128));
        // Clear pixels are checked too: neither their black nor the red of the neighbouring tile
        // may seep into the green.
        Assert.All(copies, static copy => Assert.All(
            copy, static pixel => Assert.Equal((pixel.R == 0 ? 0 : 255, pixel.R == 0 ? 200 : 0), (pixel.R, pixel.G))));
    }

    private static string Describe(Texture picture)
    {
        var rows = new List<string>();
        // Row 0 of a texture is the lowest, so counting down gives the rows as one sees them.
        for (int y = picture.Height - 1; y >= 0; y--)
            rows.Add(string.Concat(picture.GetPixels(0, y, picture.Width, 1).Select(static pixel => pixel switch
            {
                { A: 0 } => '.',
                (255, 0, 0, 255) => 'R',
                (0, 255, 0, 255) => 'G',
                (0, 0, 255, 255) => 'B',
                (255, 255, 255, 255) => 'W',
                (0, 0, 0, 255) => 'K',
                (51, 51, 51, 255) => 'D',
                _ => '?',
            })));
        return string.Join(' ', rows);
    }
}
