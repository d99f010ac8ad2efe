using System.Collections.Concurrent;
using System.Text.Json;
using Tessaly.Ads;
using Tessaly.Settings;

namespace Tessaly.Tests.Ads;

/// <summary>An application whose ad networks are scripted and whose wall clock is the test's. The journal is the real one.</summary>
internal sealed class TestAds : IDisposable
{
    /// <summary>A frame's length. Its multiples are exact, so a test can stand on the very moment at which a wait ends.</summary>
    public const double Frame = 1d / 64d;

    public const string Units = """
        BannerAdUnitId = secret-banner
        MRECBannerAdUnitId = secret-rectangle
        InterstitialAdUnitId = secret-interstitial
        RewardedAdUnitId = secret-rewarded
        AppOpenAdUnitId = secret-app-open
        """;

    private readonly TestApplication _application = new();

    public TestAds()
    {
        EngineLog.Written += Hear;
        Script();
    }

    public string Folder => _application.DataFolder;

    public ScriptedMediation Sdk { get; private set; } = null!;

    public ScriptedNetwork Network { get; private set; } = null!;

    public ConcurrentQueue<(string Text, LogKind Kind)> Log { get; } = new();

    public string[] Complaints => [.. Log.Where(static line => line.Kind != LogKind.Information).Select(static line => line.Text)];

    public string JournalPath => Path.Combine(Folder, Journal.FileName);

    public string[] Events => File.Exists(JournalPath)
        ? [.. File.ReadLines(JournalPath).Select(static line => JsonElement.Parse(line).GetProperty("event").GetString()!)]
        : [];

    public static void SetDevice(float dpi = 160f, string system = "Linux", int memory = 8192, float battery = 1f) =>
        OutsideServices.Current.Device = new DeviceFacts(system, memory, 2048, battery, dpi, []);

    /// <summary>Starts the ads as the program does, and waits until the mediation is ready.</summary>
    public void Start(string settings = Units, string? remote = null)
    {
        Write("settings.txt", settings);
        if (remote != null)
            Write(RemoteConfigFile.FileName, remote);
        AdLayer.Start();
        SecondsUntil(static () => AdController.Instance!.isSdkInitialized);
    }

    /// <summary>The same, with an ad of each full-screen kind loaded and old enough to show.</summary>
    public void StartLoaded(string settings = Units, string? remote = null)
    {
        Start(settings, remote);
        foreach (AdFormat format in Sdk.Loads.ToArray())
            Sdk.Deliver(format);
        Pass(AdConstants.AdDelayReward);
        Sdk.Loads.Clear();
    }

    /// <summary>Ends the program, and begins another in the same data folder.</summary>
    public void Restart()
    {
        Application.Stop();
        Application.Start(Folder);
        OptionsStorage.Init();
        Script();
    }

    public void Write(string file, string text) => File.WriteAllText(Path.Combine(Folder, file), text);

    public void Pass(double seconds) => _application.Step((int)Math.Round(seconds / Frame), Frame);

    /// <summary>Real seconds by the test's clock.</summary>
    public double SecondsUntil(Func<bool> isThere)
    {
        double start = Time.RealNow;
        while (!isThere())
        {
            Assert.True(Time.RealNow - start < 1000d, "it never came");
            Pass(Frame);
        }
        return Time.RealNow - start;
    }

    public void Dispose()
    {
        EngineLog.Written -= Hear;
        _application.Dispose();
    }

    private void Script()
    {
        OutsideServices.Current.Mediation = Sdk = new ScriptedMediation();
        OutsideServices.Current.SecondNetwork = Network = new ScriptedNetwork();
        OutsideServices.Current.WallClock = static () => DateTime.UnixEpoch.AddSeconds(Time.RealNow);
    }

    private void Hear(string text, string stack, LogKind kind) => Log.Enqueue((text, kind));
}
