using System.Diagnostics;
using Tessaly.Foundation;
using Tessaly.Saves;

namespace Tessaly.Tests;

/// <summary>An application without a window, in a data folder of its own, stepped by the test's clock.</summary>
public sealed class TestApplication : IDisposable
{
    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(2);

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

    /// <summary>Steps until something is true, and leaves the workers time for it.</summary>
    public void WaitFor(string what, Func<bool> isThere)
    {
        var clock = Stopwatch.StartNew();
        while (!isThere())
        {
            Step();
            if (ThreadProcessor.Instance is { } workers && (workers.IsBusy || workers.QueuedTasksCount > 0))
                Thread.Sleep(1);
            Assert.True(clock.Elapsed < Patience, $"this never came: {what}");
        }
    }

    public void Dispose()
    {
        Application.Stop();
        Directory.Delete(DataFolder, recursive: true);
    }
}
