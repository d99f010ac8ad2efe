using System.Diagnostics;
using Tessaly.Foundation;
using Tessaly.Settings;
using Xunit.Abstractions;

namespace Tessaly.Tests;

/// <summary>An application without a window, in a data folder of its own, stepped by the test's clock.</summary>
/// <remarks>Its luck comes from a seed that a failed test prints; TESSALY_SEED plays that luck again.</remarks>
public sealed class TestApplication : IDisposable
{
    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(2);
    private readonly LoggedErrors _errors = new();

    /// <param name="output">Where the seed is written; the runner shows it when the test fails.</param>
    public TestApplication(ITestOutputHelper? output = null, int? seed = null)
    {
        Seed = seed ?? (int.TryParse(System.Environment.GetEnvironmentVariable("TESSALY_SEED"), out int given)
            ? given
            : Random.Shared.Next());
        output?.WriteLine($"TESSALY_SEED={Seed}");
        DataFolder = Directory.CreateTempSubdirectory("tessaly-test-").FullName;
        Application.Start(DataFolder);
        OptionsStorage.Init();
        // The first start saves in the background, and would do so in the middle of a test.
        Preferences.SaveNow();
        Chance.Source = new Random(Seed);
    }

    public string DataFolder { get; }

    public int Seed { get; }

    /// <summary>How often the application was started.</summary>
    public int Runs { get; private set; } = 1;

    /// <summary>Ends the application and starts another in the same data folder.</summary>
    public void Restart()
    {
        Application.Stop();
        Application.Start(DataFolder);
        OptionsStorage.Init();
        Runs++;
    }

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
            if (ThreadProcessor.Instance is { IsIdle: false })
                Thread.Sleep(1);
            Assert.True(clock.Elapsed < Patience, $"this never came: {what}");
        }
    }

    public void Dispose()
    {
        Application.Stop();
        Directory.Delete(DataFolder, recursive: true);
        Chance.Source = Random.Shared;
        _errors.Dispose();
    }
}
