/*
 * Checks each texture pack for blocks and items that would show nothing. The test looks up the
 * rectangle of each block for its six faces and data values 0 to 15, and that of each non-block
 * item, and gathers the names of those IsDrawn rejects, so one failure lists all the gaps of a
 * pack.
 */
using Tessaly.Blocks;
using Tessaly.Foundation;

namespace Tessaly.Tests.Blocks;

public class AtlasTests
{
    [Theory]
    [InlineData("classic")]
    [InlineData("medieval")]
    [InlineData("modern")]
    [InlineData("technology")]
    public void Every_face_and_every_icon_is_drawn(string pack)
    {
        Texture blocks = Texture.Load($"atlases/{pack}/blocks.png"), items = Texture.Load($"atlases/{pack}/items.png");

        var blank = new List<string>();
        foreach (Block block in BlockSet.Instance)
            foreach (CubeFace face in Enum.GetValues<CubeFace>())
                for (byte data = 0; data < 16; data++)
                    if (!IsDrawn(blocks, block.GetFace(face, data)))
                        blank.Add($"{block.Name} {face} {data}");
        blank.AddRange(ItemSet.Instance.Where(item => !item.IsBlock && !IsDrawn(items, item.Face)).Select(item => item.Name));

        Assert.Empty(blank);
    }

    private static bool IsDrawn(Texture atlas, Rect face)
    {
        // A ladder's upper and lower edge show nothing on purpose.
        if (face == default)
            return true;
        // A mirrored face has a negative width, so its left edge is X plus Width: X 0.125 and
        // Width -0.0625 on a 256 pixel atlas give left 16, width 16.
        int left = (int)MathF.Round(MathF.Min(face.X, face.X + face.Width) * atlas.Width), bottom = (int)MathF.Round(face.Y * atlas.Height);
        int width = (int)MathF.Round(MathF.Abs(face.Width) * atlas.Width), height = (int)MathF.Round(face.Height * atlas.Height);
        return atlas.GetPixels(left, bottom, width, height).Any(pixel => pixel.A > 127);
    }
}
