/*
 * Checks the reader of box models against a small bird written in its text format: mirrored pairs,
 * clips, a model derived from another, and the messages for wrong lines. Read hands BoxModel.Read
 * a callback that gives the lines of a model by its name. "Bird" leads to the constant and any
 * other name to the text under test, so a text can build on the bird with "like Bird".
 */
using Engine.Models;

namespace Tessaly.Tests.Engine;

public sealed class BoxModelTests
{
    private const string Bird = """
        joint Body -  0 6 0
            box Trunk  0 8 0  4 4 4  round 1
        pair Leg Body  1 6 0
            rod Leg  1 6 0  1 2 0  1 1   # ends above the ground
        clip Kick 2
            Leg  roll  0 40 0
            Body  up  0 32
        """;

    [Fact]
    public void A_pair_moves_as_in_a_mirror_and_the_feet_are_put_on_the_ground()
    {
        BoxModel bird = Read(Bird);

        // The leg's rod ends at y = 2, so the whole bird comes down by 2 and its joints go from 6
        // to 4.
        Assert.Equal(
            [new("Body", -1, new(0, 4, 0)), new("LegRight", 0, new(1, 4, 0)), new Joint("LegLeft", 0, new(-1, 4, 0))], bird.Joints);
        Dictionary<string, ClipKey[]> keys = bird.Clips[0].Clip.Tracks.ToDictionary(track => track.Path, track => track.Keys);
        Assert.Equal(40f, keys["LegRight"].Max(key => key.Degrees.Z), 3);
        Assert.Equal(-40f, keys["LegLeft"].Min(key => key.Degrees.Z), 3);
        // The clip lasts 2, so the last key lies there, and its 32 of "up" has become 1 along y.
        Assert.Equal(new ClipKey(2f, Vector3.UnitY, Vector3.Zero), keys["Body"][^1]);
    }

    [Fact]
    public void A_model_that_is_like_another_fits_its_skins()
    {
        BoxModel bird = Read(Bird), young = Read("like Bird\nwithout Trunk\nscale Body 0.5");

        Assert.Equal(bird.SkinHeight, young.SkinHeight);
        Assert.Equal(bird.Boxes[1..].Select(box => box.Patches), young.Boxes.Select(box => box.Patches));
        // Without the trunk only the legs are left: from 6 down to 2 is 4, halved by the scale is
        // 2, standing on the ground.
        Assert.Equal(2f * BoxModel.Unit, BoxMesher.Build(young).Bounds.Max.Y, 4);
    }

    [Theory]
    [InlineData("joint Body - 0 0", "line 1: The line ends too early.")]
    [InlineData("joint Body - 0 NaN 0", "line 1: \"NaN\" is not a number.")]
    [InlineData("\njoint Head Neck 0 0 0", "line 2: There is no joint Neck.")]
    [InlineData("joint Body - 0 0 0\nbox Trunk 0 0 0 1 0 1", "line 2: The number must be above 0.")]
    [InlineData("like Bird\nclip Walk 1\nLeg twist 0 1", "line 3: \"twist\" is none of")]
    [InlineData("like Bird\nbox Hat 0 0 0 1 1 1", "line 2: A box needs")]
    [InlineData("like Test", "line 1: Test can't be like itself.")]
    public void A_wrong_line_is_named(string text, string message) =>
        Assert.StartsWith($"Test, {message}", Assert.Throws<InvalidDataException>(() => Read(text)).Message);

    private static BoxModel Read(string text) => BoxModel.Read("Test", name => (name == "Bird" ? Bird : text).Split('\n'));
}
