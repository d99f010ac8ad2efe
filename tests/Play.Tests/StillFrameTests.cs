/*
 * Lets a complete game run with drawing attached and counts the frames that allocate no memory on
 * the calling thread.
 */
using Engine.Desktop;
using Engine.Widgets;
using Tessaly.Ads;
using Xunit.Abstractions;

namespace Tessaly.Tests.Play;

[Collection(ApplicationCollection.Name)]
public sealed class StillFrameTests(ITestOutputHelper output)
{
    [Fact]
    public void A_frame_in_which_nothing_changes_makes_no_garbage()
    {
        using var game = new TestGame(output);
        Gl.LoadNothing();
        var textures = new TextureStore();
        var scene = new SceneRenderer(textures);
        var canvas = new CanvasRenderer(textures);
        Application.Draw = () =>
        {
            scene.DrawAll();
            Interface.Draw(canvas);
        };
        AdLayer.Start();
        game.Enter("Home");
        game.CatchPointer();
        // Gives caches and lists time to reach their size before measuring.
        game.Step(300);

        // At least 190 of these 200 frames must be clean.
        const int frames = 200;
        int clean = 0;
        for (int i = 0; i < frames; i++)
        {
            // This counter only grows and a collection does not lower it, so equal values mean no
            // allocation.
            long before = GC.GetAllocatedBytesForCurrentThread();
            Application.Step(1d / 60d);
            clean += GC.GetAllocatedBytesForCurrentThread() == before ? 1 : 0;
        }
        // Now and then something does change: a cloud leaves the sky, a list finds out that it is too small.
        Assert.InRange(clean, frames * 95 / 100, frames);
    }
}
