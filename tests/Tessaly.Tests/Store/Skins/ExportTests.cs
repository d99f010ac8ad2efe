/*
 * Checks how a skin's picture is rearranged, scaled and named for export. The settings are XML
 * text, which ParseSkinExportSettings turns into a size and a list of areas, or into null if the
 * text is broken. ReplaceTexture then lays the cell into a larger picture and moves, copies,
 * mirrors or clears those areas. The test cell stores each pixel's own place as its colour, so a
 * pixel of the result tells where it came from.
 */
using Tessaly.Store;

namespace Tessaly.Tests.Store;

[Collection(ApplicationCollection.Name)]
public sealed class ExportTests
{
    /// <summary>A cell whose pixels hold their own place, from the top left.</summary>
    private static readonly Texture Cell = new(
        64, 32, [.. Enumerable.Range(0, 64 * 32).Select(i => new Color32((byte)(i % 64), (byte)(31 - i / 64), 0))]);

    /// <summary>
    /// The 64 x 32 cell fills the upper half of a 64 x 64 picture, and the rest is clear. A shifted
    /// area leaves a clear hole unless iscopy is set. Mirroring swaps left and right within the
    /// area, so 47 shows 40. The area at 63,0 shifted by 1,1 would land at x = 64 and must be
    /// dropped, not wrapped round to the next row. Where two areas meet at 1,41, the first one
    /// stays. Clearing 2,3 does not keep a later area from moving that pixel, and a missing start
    /// means 0,0.
    /// </summary>
    [Theory]
    [InlineData("", 40, 20, "40,20")]
    [InlineData("", 40, 52, "clear")]
    [InlineData("""<point start="40,20" end="47,31" isclear="TRUE" />""", 47, 31, "clear")]
    [InlineData("""<point start="40,20" end="47,31" shift="0,32" />""", 40, 52, "40,20")]
    [InlineData("""<point start="40,20" end="47,31" shift="0,32" />""", 40, 20, "clear")]
    [InlineData("""<point start="40,20" end="47,31" shift="0,32" iscopy="true" />""", 40, 20, "40,20")]
    [InlineData("""<point start=" 40,, 20" end="47,31" shift="" ismirror="true" />""", 47, 25, "40,25")]
    [InlineData("""<point start="63,0" end="63,0" shift="1,1" />""", 0, 0, "0,0")]
    [InlineData("""<point start="1,1" end="1,1" shift="0,40" /><point start="1,0" end="1,0" shift="0,41" />""", 1, 41, "1,1")]
    [InlineData("""<point end="9,9" isclear="true" /><point end="9,9" shift="0,40" />""", 2, 43, "2,3")]
    public void Areas_are_moved_as_the_settings_say(string areas, int x, int y, string expected)
    {
        SkinExportSettings settings = ExportSkin.ParseSkinExportSettings($"""<a width="64" height="64" scale="1.0">{areas}</a>""")!;

        // The cases count y from the top, but rows are stored from the bottom, hence 63 - y: a y
        // of 20 is row 43.
        Color32 pixel = Cell.ReplaceTexture(settings.Width, settings.Height, settings.Items).GetPixel(x, 63 - y);

        Assert.Equal(expected, pixel.A == 0 ? "clear" : $"{pixel.R},{pixel.G}");
    }

    [Fact]
    public void Scaling_takes_the_nearest_pixels()
    {
        // At half size pixel 3,5 takes 6,10, without blending. At four times the size the last
        // pixel 255,127 divides down to 63,31, the last one of the cell.
        Texture half = Cell.ResizeTexture(0.5f);
        Assert.Equal((32, 16, Cell.GetPixel(6, 10)), (half.Width, half.Height, half.GetPixel(3, 5)));
        Assert.Equal(Cell.GetPixel(63, 31), Cell.ResizeTexture(4f).GetPixel(255, 127));
    }

    /// <summary>
    /// The cases are an empty text, a missing height, a point with one number and a flag that is
    /// neither true nor false. One bad point spoils the settings as a whole.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("""<a width="64" scale="1" />""")]
    [InlineData("""<a width="64" height="64" scale="1"><point start="4" /></a>""")]
    [InlineData("""<a width="64" height="64" scale="1"><point iscopy="yes" /></a>""")]
    public void Broken_settings_are_none(string text) => Assert.Null(ExportSkin.ParseSkinExportSettings(text));

    /// <summary>
    /// The two dots, both kinds of slash and the colon each become an underscore, while letters and
    /// the space stay.
    /// </summary>
    [Fact]
    public void A_name_cannot_lead_out_of_the_folder() => Assert.Equal("___a_C_ b", ExportSkin.GetFileName(@"../a\C: b"));
}
