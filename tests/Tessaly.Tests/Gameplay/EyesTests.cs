/*
 * Checks how the eyes turn positions that arrive once a tick, through MoveOn, into a view that
 * Follow gives for the passed share of that tick.
 */
using Tessaly.Creatures;

namespace Tessaly.Tests.Gameplay;

public sealed class EyesTests
{
    private const float Frame = 1f / 60f;

    [Fact]
    public void Frames_between_ticks_move_the_view_evenly()
    {
        var eyes = new Eyes(1.6f);
        eyes.Place(Vector3.Zero);
        float last = 0f;
        for (int frame = 1; frame <= 12; frame++)
        {
            if (frame % 3 == 1)
                eyes.MoveOn(new Vector3(0.3f * (frame / 3 + 1), 0f, 0f));
            // The share runs 1/3, 2/3, 1 over the three frames of a tick, so a move of 0.3 has to
            // show as 0.1 a frame.
            Vector3 view = eyes.Follow((frame - 1) % 3 / 3f + 1f / 3f, Frame, isSneaking: false);
            Assert.Equal(0.1f, view.X - last, 0.001f);
            Assert.Equal(1.6f, view.Y, 0.001f);
            last = view.X;
        }
    }

    [Fact]
    public void A_steep_flight_looks_even()
    {
        var eyes = new Eyes(1.6f);
        eyes.Place(Vector3.Zero);
        eyes.MoveOn(0.5f * Vector3.UnitY, hasMetBlock: false);
        Assert.Equal(1.85f, eyes.Follow(0.5f, Frame, isSneaking: false).Y, 0.001f);
    }

    [Fact]
    public void A_climbed_block_lifts_the_view_over_several_frames()
    {
        var eyes = new Eyes(1.6f);
        eyes.Place(Vector3.Zero);
        // Without hasMetBlock: false the rise is eased over frames, even though Follow is told
        // that the whole tick has passed.
        eyes.MoveOn(Vector3.UnitY);
        float last = 1.6f;
        for (int frame = 0; frame < 30; frame++)
        {
            float height = eyes.Follow(1f, Frame, isSneaking: false).Y;
            Assert.InRange(height - last, 0f, 0.3f);
            last = height;
        }
        Assert.Equal(2.6f, last, 0.01f);
    }
}
