using BenchmarkDotNet.Attributes;
using Engine.Desktop;

namespace Bench;

/// <summary>A benchmark that runs inside an application without a window, in a data folder that goes with it.</summary>
public abstract class ApplicationBench
{
    [GlobalSetup]
    public void Start()
    {
        Application.Start(Directory.CreateTempSubdirectory("tessaly-bench-").FullName);
        SetUp();
    }

    [GlobalCleanup]
    public void Stop()
    {
        string folder = Application.DataFolder;
        Application.Stop();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>Lets each frame do all the work of drawing but the driver's.</summary>
    private protected static SceneRenderer DrawWithoutDriver()
    {
        Gl.LoadNothing();
        var renderer = new SceneRenderer(new TextureStore());
        Application.Draw = renderer.DrawAll;
        return renderer;
    }

    protected abstract void SetUp();
}
