/*
 * Decides which ads this device gets, from its Android version, memory, graphics memory and
 * battery. ApplyDeviceSettings clones the template's settings, replaces them with those parsed
 * from the JSON text, and hands over to CheckDevice. That compares the device with the entries for
 * its version and, if none of them finds a shortage, with the entries for any version. Each
 * shortage may set the low-end or the limit flag in the static AdConstants, and SetAdsControl then
 * copies the switches of that class. The settings for all devices apply only while both flags are
 * unset.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Tessaly.Ads;

/// <summary>Classifies the device before the ads start, and sets the switches of <see cref="AdConstants"/> for its class.</summary>
public sealed class DeviceSettingsManager : Component
{
    /// <summary>
    /// Enums are written by name because DeviceSettingsJson reads platform and os as strings; as
    /// numbers, the text from ToJson could not be read back. A null for a property that doesn't
    /// allow it raises a JsonException, which ApplyDeviceSettings catches.
    /// </summary>
    private static readonly JsonSerializerOptions Json =
        new() { RespectNullableAnnotations = true, Converters = { new JsonStringEnumConverter() } };

    public Template _adsSettingsTemplate { get; init; } = new(nameof(AdsSettings), static root => root.Add<AdsSettings>());

    /// <summary>The copy of the template that is in force.</summary>
    public AdsSettings? _adsSettings { get; set; }

    /// <summary>Takes the place of the template's settings, unless it is empty.</summary>
    public string deviceSettingsJson { get; set; } = "";

    /// <summary>The last entry that was checked against this device.</summary>
    public AndroidDevice? currentAndroidDevice { get; private set; }

    /// <summary>
    /// Usable only once ApplyDeviceSettings has made the clone; before that _adsSettings is null
    /// and this throws.
    /// </summary>
    private DeviceSettings Settings => _adsSettings!.deviceSettings;

    /// <summary>How the system names itself: "Android OS 5.1"; empty for any.</summary>
    public static string GetAndroidOSName(AndroidOS os) =>
        os == AndroidOS.Any ? "" : os.ToString().Replace("Android_", "Android OS ").Replace('_', '.');

    /// <summary>Settings that can't be read change nothing.</summary>
    public void ApplyDeviceSettings()
    {
        // The changes below go to this clone, which also supplies the settings that stay if the
        // text can't be read.
        _adsSettings = _adsSettingsTemplate.Clone<AdsSettings>(SceneObject);
        // The text is kept, so a second call parses it again instead of asking the template.
        if (deviceSettingsJson.Length == 0)
            deviceSettingsJson = ToJson(Settings);
        try
        {
            // The JSON text "null" parses to null and ends here without a warning, and the device
            // isn't checked.
            if (JsonSerializer.Deserialize<DeviceSettingsJson>(deviceSettingsJson, Json) is not { } parsed)
                return;
            // Convert builds the whole object before the assignment, so an unknown system name
            // leaves the clone's settings untouched.
            _adsSettings.deviceSettings = parsed.Convert();
        }
        catch (Exception error) when (error is JsonException or ArgumentException)
        {
            EngineLog.Warning($"The device settings can't be read; the defaults stay. {error.Message}");
            // The device check is skipped too, so the switches in AdConstants keep the values they
            // had.
            return;
        }
        CheckDevice();
    }

    internal static string ToJson(object value) => JsonSerializer.Serialize(value, Json);

    private static void Log(string text) => EngineLog.Information($"========== {text} =============");

    private static void Apply(AdsControl control, bool isWhole)
    {
        AdConstants.showBannerAd = control.banner;
        AdConstants.showNativeBannerAd = control.native;
        AdConstants.showStaticAd = control.staticAd;
        AdConstants.showInterstitialAd = control.interstitialAd;
        AdConstants.showRewardedAd = control.RewardedAd;
        AdConstants.showRewardedInterstitialAd = control.RewardedInterstitialAd;
        AdConstants.showApplovinAppOpen = control.ApplovinAppOpenAd;
        AdConstants.adDelay = control.AdDelay;
        // With isWhole false, the adaptive banner and the AdMob app-open switch keep their earlier
        // values.
        if (!isWhole)
            return;
        AdConstants.showAdaptiveBannerAd = control.adaptiveBanner;
        AdConstants.showAdmobAppOpen = control.AdmobAppOpenAd;
    }

    private static void ShowReadOnlyProperties() => EngineLog.Information($"""
        <================ Current Ads Settings ================>
        Low end device: {AdConstants.isLowEndDevice}
        Limit ads: {AdConstants.limitAds}
        Banner: {AdConstants.showBannerAd}
        Native banner: {AdConstants.showNativeBannerAd}
        Static: {AdConstants.showStaticAd}
        Interstitial: {AdConstants.showInterstitialAd}
        Rewarded: {AdConstants.showRewardedAd}
        Rewarded interstitial: {AdConstants.showRewardedInterstitialAd}
        App open: {AdConstants.showApplovinAppOpen}
        Delay: {AdConstants.adDelay}
        """);

    private void CheckDevice()
    {
        // Overrides whatever platform the text named; the loops below go through the Android
        // entries only.
        Settings.platform = DeviceType.Android;
        DeviceFacts device = OutsideServices.Current.Device;
        bool isHit = false;
        foreach (AndroidDevice entry in Settings.androidSettings)
        {
            string name = GetAndroidOSName(entry.os);
            // The name need only occur within the system's own, so "Android OS 5.1" also matches
            // "Android OS 5.1.1". An entry for any version has no name to look for and is left to
            // the fallback below.
            if (name.Length == 0 || !device.OperatingSystem.Contains(name, StringComparison.Ordinal))
                continue;
            Log($"{name} Detected");
            // The operator evaluates its right side even when isHit is already true, so each
            // matching entry gets its check.
            isHit |= Check(device, entry, name);
        }
        // A hit means a shortage, not a matching version: a device whose version is listed but
        // which is low on nothing there is still measured against the entries for any version.
        if (!isHit)
            foreach (AndroidDevice entry in Settings.androidSettings.Where(static entry => entry.os == AndroidOS.Any))
                Check(device, entry, nameof(AndroidOS.Any));
        // A shortage whose consequence sets neither flag still ends up here with the settings for
        // all devices.
        if (!AdConstants.isLowEndDevice && !AdConstants.limitAds)
            ApplyAllAdsSettings();
        ShowReadOnlyProperties();
    }

    /// <summary>Runs all three checks of an entry; true when the device is low on anything.</summary>
    private bool Check(DeviceFacts device, AndroidDevice entry, string name)
    {
        // Recorded before the comparison, so it may be an entry on which the device was low on
        // nothing.
        currentAndroidDevice = entry;
        DeviceHardwareSettings limits = entry.deviceHardware;
        // The single | is needed because IsLow also applies the consequence; with || the first
        // shortage would keep the later ones from being applied. Thresholds are inclusive: 2048 MB
        // against a limit of 2048 is low. The battery level is a fraction, so a threshold of 20
        // percent is compared as 0.2.
        return IsLow("Ram", device.SystemMemory <= limits.threshold_SystemMemory, limits.onLowMemorySettings)
            | IsLow("Graphics", device.GraphicsMemory <= limits.threshold_GraphicsMemory, limits.onlowGraphicsMemorySettings)
            | IsLow("Battery", device.BatteryLevel <= limits.threshold_BatteryLevel / 100f, limits.onLowBatterySettings);

        bool IsLow(string what, bool isLow, DeviceLowMemorySettings consequence)
        {
            if (!isLow)
                return false;
            Log($"{name} Has low {what} than threshold");
            SetAdsControl(consequence);
            return true;
        }
    }

    /// <summary>Neither class is ever taken back, and for a device of both the limit wins.</summary>
    private void SetAdsControl(DeviceLowMemorySettings consequence)
    {
        // The flags add up over calls. If low memory sets the low-end flag and low battery then
        // the limit flag, the second call applies the low-end switches again and overwrites them
        // with the limited ones, so the order of the two blocks matters.
        AdConstants.isLowEndDevice |= consequence.lowEndDevice;
        AdConstants.limitAds |= consequence.limitAds;
        if (AdConstants.isLowEndDevice)
        {
            Log("Applying Low End Settings");
            Apply(Settings.lowEndDeviceSettings, isWhole: true);
        }
        if (AdConstants.limitAds)
        {
            Log("Applying limit Ads Settings");
            Apply(Settings.limitadsettings, isWhole: true);
        }
    }

    private void ApplyAllAdsSettings()
    {
        EngineLog.Information("applying all settings");
        Apply(Settings.allDevicesSettings, isWhole: false);
        EngineLog.Information("applied all settings");
    }
}
