/*
 * Checks what the analytics write to the journal, how remote values and device settings are
 * applied, and that bad input or a failing service costs no more than it must. Tests mostly set up
 * a device or a service, start the ad layer through TestAds, send events and then compare the
 * events, complaints and loads that TestAds has gathered. xunit makes a new instance for each
 * case, so each has its own TestAds, which Dispose ends. Whatever the start reads must be in place
 * before Start is called.
 */
using Tessaly.Ads;
using Tessaly.Foundation;
using static Tessaly.Ads.ZYNRemoteConfig;

namespace Tessaly.Tests.Ads;

/// <summary>Events, the journal, remote values and device settings.</summary>
[Collection(ApplicationCollection.Name)]
public sealed class AnalyticsTests : IDisposable
{
    private readonly TestAds _ads = new();

    public void Dispose() => _ads.Dispose();

    [Theory]
    [InlineData(null, 0)]
    [InlineData("", 1)]
    [InlineData("[1, 2]", 1)]
    [InlineData("""{ "Rate_us_popup": 5, """, 1)]
    [InlineData("""{ "Rate_us_popup": 5, "a": "\ud800" }""", 1)]
    [InlineData("""{ "Rate_us_popup": "soon" }""", 1)]
    [InlineData("""{ "Rate_us_popup": 1e30 }""", 1)]
    [InlineData("""{ "Use_AppOpen_Ad": null }""", 1)]
    [InlineData("""{ "timer_Ad": 5 }""", 0)]
    public void A_remote_file_that_is_missing_or_broken_keeps_the_defaults(string? file, int complaints)
    {
        _ads.Start(remote: file);
        Assert.Equal((true, 60, 10, false, true, 120, true, 60),
            (Use_AppOpen_Ad, Rate_us_popup, adDelayTime_sdk, use_admob_appOpen,
                use_admob_banner, Inter_timer_ad, ApOpn_first_time, timer_Ad));
        Assert.Equal(complaints, _ads.Complaints.Length);
    }

    /// <summary>
    /// Unlike a broken value elsewhere, a bad deviceIds entry is dropped alone. The text "12.9"
    /// arrives as 12, so numbers may come as strings and lose their fraction. Five seconds pass
    /// before the check, which gives a second start the time to show itself.
    /// </summary>
    [Theory]
    [InlineData("\"[broken\"")]
    [InlineData("[1, 2]")]
    [InlineData("{}")]
    public void A_bad_device_list_leaves_the_other_values_applied_and_the_ads_started_once(string list)
    {
        _ads.Start(remote: $$"""{ "deviceIds": {{list}}, "adDelayTime_sdk": "12.9", "use_admob_banner": false }""");
        _ads.Pass(5);
        Assert.Equal((12, false, 1), (adDelayTime_sdk, use_admob_banner, _ads.Sdk.Starts));
        Assert.Empty(deviceIds);
        Assert.Single(_ads.Complaints);
    }

    /// <summary>
    /// The configured key and ids share the word "secret", so one search of the journal and the log
    /// together covers them. The event name has quotes and a line break in it, to show that it
    /// comes back from the journal unchanged.
    /// </summary>
    [Fact]
    public void A_listed_device_prints_the_whole_log_and_no_key_or_id_is_written_down()
    {
        _ads.StartLoaded(
            TestAds.Units + "\nAttributionKey = secret-key\nSecondNetworkBannerId = secret-a\nSecondNetworkAppOpenId = secret-b",
            $$"""{ "deviceIds": ["other", "{{Device.Id}}"], "use_admob_appOpen": true }""");
        Assert.True(EngineLog.PrintsInformation);
        _ads.Sdk[AdFormat.Interstitial].OnRevenuePaid(new AdInfo(0.25, "Net", AdsIds.InterstitialAdUnitId, "INTER"));
        VedeZezuzAdController.ShowAnalytics("Start_Game_Creative_\"Home\"\n");

        Assert.Equal(["ad_impression", "Start_Game_Creative_\"Home\"\n"], _ads.Events[^2..]);
        string written = File.ReadAllText(_ads.JournalPath) + string.Concat(_ads.Log);
        Assert.Contains("""
            "ad_platform":"AppLovin","ad_source":"Net","ad_format":"INTER","value":0.25,"currency":"USD"
            """, written);
        Assert.DoesNotContain("secret", written);
        Assert.DoesNotContain(Device.Id, written);
    }

    /// <summary>
    /// The first event is sent before a frame has run and must not turn up later. After that the
    /// type decides: ENGINE gives one Ads_Analysis for the two AdAnalysis calls together, FIREBASE
    /// gives the revenue alone, and NONE gives nothing.
    /// </summary>
    [Theory]
    [InlineData(AnalyticsType.ENGINE, "Ads_Analysis")]
    [InlineData(AnalyticsType.FIREBASE, "ad_impression")]
    [InlineData(AnalyticsType.NONE, null)]
    public void Ads_are_counted_or_their_revenue_is_reported(AnalyticsType type, string? expected)
    {
        var manager = new SceneObject("Analytics").Add(new ZYNAnalysisManager { analyticsType = type });
        manager.CustomEvent("Before the service is there");
        _ads.Pass(1);
        manager.AdAnalysis(AdType.INTERSTITIAL);
        manager.AdAnalysis(BannerAdTypes.IDLE_NATIVE);
        manager.PaidAdAnalytics("", new AdInfo(1, "Net", "unit", "INTER"));
        Assert.Equal(expected == null ? [] : [expected], _ads.Events);
    }

    /// <summary>
    /// An available service is called once and throws, an unavailable one is not called.
    /// Rate_us_popup is 5 in both cases, which shows that the remote values are applied regardless
    /// of the service.
    /// </summary>
    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 1)]
    public void A_service_that_is_unavailable_or_throws_costs_only_its_events(bool isAvailable, int sends)
    {
        var service = new FailingAnalytics(isAvailable);
        OutsideServices.Current.Analytics = service;
        _ads.Start(remote: """{ "Rate_us_popup": 5 }""");
        VedeZezuzAdController.ShowAnalytics("Lost");
        Assert.Equal((sends, 5), (service.Sends, Rate_us_popup));
    }

    /// <summary>
    /// 250 events of about 10,000 characters come to some 2.5 million, well over the limit of 1
    /// &lt;&lt; 20 = 1,048,576 bytes, so the journal has to be cut on the way. About 104 lines fit
    /// under the limit and half of them is about 52, hence the range from 50 to 105.
    /// </summary>
    [Fact]
    public void A_full_journal_keeps_its_newer_half_in_whole_lines()
    {
        _ads.Start();
        string padding = new('x', 10_000);
        for (int i = 0; i < 250; i++)
        {
            VedeZezuzAdController.ShowAnalytics($"{i} {padding}");
            Assert.InRange(new FileInfo(_ads.JournalPath).Length, 1, 1 << 20);
        }
        int[] kept = [.. _ads.Events.Select(static name => int.Parse(name.Split(' ')[0]))];
        Assert.InRange(kept.Length, 50, 105);
        // The numbers must run up to 249 without a gap: with 60 lines kept they are 190 to 249. A
        // line cut in the middle would already have failed in int.Parse or broken the sequence.
        Assert.Equal(Enumerable.Range(250 - kept.Length, kept.Length), kept);
    }

    /// <summary>
    /// A thousand equal errors must leave one line. The pattern starts at the beginning of the file
    /// and allows two words before each message, so a second copy between the two errors would not
    /// match. The worker's error comes last because it is queued after the loop, and the test waits
    /// for the worker before it reads the file.
    /// </summary>
    [Fact]
    public void The_file_of_errors_has_those_of_the_workers_too_and_each_once()
    {
        LoggedErrors.Expect("the land is flat");
        LoggedErrors.Expect("the sky is low");
        _ads.Start();
        var threads = new SceneObject("threads").Add<ThreadProcessor>();
        for (int frame = 0; frame < 1000; frame++)
            EngineLog.Error("the sky is low");
        ThreadProcessor.AddTask(static () => throw new InvalidOperationException("the land is flat"), ThreadProcessor.Priority.High);
        Assert.True(SpinWait.SpinUntil(() => threads.IsIdle, TimeSpan.FromMinutes(1)));
        string errors = File.ReadAllText(Path.Combine(_ads.Folder, Journal.ErrorsFileName));
        Assert.Matches(@"^\S+ \S+ the sky is low\n\S+ \S+ ThreadProcessot task exception: .*the land is flat\n +at ", errors);
    }

    [Fact]
    public void A_journal_that_cannot_be_written_disturbs_nothing()
    {
        // A directory in the journal's place makes every attempt to open the file fail. Two events
        // are sent, but one complaint is expected, so the failure is not reported anew for each
        // event.
        Directory.CreateDirectory(_ads.JournalPath);
        _ads.Start();
        VedeZezuzAdController.ShowAnalytics("One");
        VedeZezuzAdController.ShowAnalytics("Two");
        Assert.Single(_ads.Complaints);
    }

    [Fact]
    public void A_milestone_of_play_time_is_reported_once_by_the_real_clock()
    {
        var root = new SceneObject("Analytics");
        root.Add<ZYNAnalysisManager>();
        var counter = root.Add(new ZYNSessionAnalyticsManager { for10minutes = true });
        // Stops game time, so the minutes can grow only if the counter goes by real time. The
        // further 600 seconds at the end show that the milestone is not reported again.
        Time.Scale = 0f;
        _ads.Pass(TestAds.Frame);
        Assert.Equal(601.5, _ads.SecondsUntil(() => counter.currentMinutes == 10));
        _ads.Pass(600);
        Assert.Equal(["Session_10_Minutes"], _ads.Events);
    }

    /// <summary>
    /// The delay tells which block of settings was chosen: 3 for all devices, 5 for low-end ones, 7
    /// for limited ads. On Android 11 the border lies between 2048 and 2049 of memory, and at 2048
    /// a battery of 0.15 still gives 5, so low memory goes before low battery there. On Linux 2048
    /// is enough for 3. Interstitials are switched on in the first block alone, so a load is
    /// expected just for a delay of 3.
    /// </summary>
    [Theory]
    [InlineData("Android OS 11 / API-30", 2049, 0.25f, 3)]
    [InlineData("Android OS 11 / API-30", 2048, 0.25f, 5)]
    [InlineData("Android OS 11 / API-30", 2049, 0.15f, 7)]
    [InlineData("Android OS 11 / API-30", 2048, 0.15f, 5)]
    [InlineData("Linux", 2048, 0.25f, 3)]
    [InlineData("Linux", 1024, 0.15f, 7)]
    public void A_device_gets_the_ads_of_its_class(string system, int memory, float battery, int delay)
    {
        TestAds.SetDevice(system: system, memory: memory, battery: battery);
        // The settings are separated by line breaks, so the JSON is joined into one line to remain
        // a single value.
        _ads.Start(TestAds.Units + "\nDeviceSettingsJson = " + """
            { "androidSettings": [
                { "os": "Android_11", "threshold_BatteryLevel": 0, "deviceHardware": { "onLowMemorySettings": { "lowEndDevice": true } } },
                { "os": "Any", "deviceHardware": {
                    "threshold_SystemMemory": 1024, "onLowMemorySettings": { "lowEndDevice": true }, "onLowBatterySettings": { "limitAds": true } } } ],
              "allDevicesSettings": { "AdDelay": 3, "interstitialAd": true }, "lowEndDeviceSettings": { "AdDelay": 5 }, "limitadsettings": { "AdDelay": 7 } }
            """.ReplaceLineEndings(""));
        Assert.Equal(delay, AdConstants.adDelay);
        Assert.Equal(delay == 3 ? [AdFormat.Interstitial] : [], _ads.Sdk.Loads);
    }

    [Theory]
    [InlineData("{ broken")]
    [InlineData("""{ "platform": "Toaster" }""")]
    [InlineData("""{ "androidSettings": [null] }""")]
    [InlineData("""{ "allDevicesSettings": null }""")]
    public void Broken_device_settings_leave_all_ads_on(string json)
    {
        _ads.Start($"{TestAds.Units}\nDeviceSettingsJson = {json}");
        Assert.Equal(3, _ads.Sdk.Loads.Count);
        Assert.Single(_ads.Complaints);
    }

    /// <summary>
    /// Throws on every send, and answers the dependency check with the given flag.
    /// </summary>
    private sealed class FailingAnalytics(bool isAvailable) : IAnalyticsService
    {
        public int Sends { get; private set; }

        /// <summary>
        /// The count goes up while the message is being built, so a send is counted even though the
        /// call always ends in the exception.
        /// </summary>
        public void LogEvent(string name, params IReadOnlyList<EventParameter> parameters) =>
            throw new IOException($"Send {++Sends} failed.");
        public void LogEngineEvent(string name, EventParameter entry) => LogEvent(name);
        public void CheckDependencies(Action<bool> answer) => answer(isAvailable);
        public void GrantConsent(IReadOnlyList<ConsentType> types) { }
        public void EnableCrashReports() { }
    }
}
