using Tessaly.Saves;

namespace Tessaly.Tests;

/// <summary>An application without a window, in a data folder of its own, stepped by the test's clock.</summary>
public sealed class TestApplication : IDisposable
{
    public TestApplication()
    {
        DataFolder = Directory.CreateTempSubdirectory("tessaly-test-").FullName;
        Application.Start(DataFolder);
        OptionsStorage.Init();
    }

    public string DataFolder { get; }

    /// <summary>Steps so many frames of the given length.</summary>
    public void Step(int frames = 1, double seconds = 1d / 60d)
    {
        for (int i = 0; i < frames; i++)
            Application.Step(seconds);
    }

    public void Dispose()
    {
        Application.Stop();
        Directory.Delete(DataFolder, recursive: true);
    }
}
