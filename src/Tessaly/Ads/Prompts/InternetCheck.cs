using Tessaly.Texts;

namespace Tessaly.Ads;

/// <summary>Keeps an alert up for as long as the device is offline. No scene holds it: this game can be played without a network.</summary>
public sealed class InternetCheck : Component
{
    // The alert may call back on any thread, so its button only lets the next frame look again.
    private volatile bool _isAlertShowing;

    public void CheckConnection()
    {
        if (_isAlertShowing || Reachability.IsReachable)
            return;
        EngineLog.Information("No internet connection");
        ShowNativeAlert();
    }

    public void Retry_Btn_Clicked() => _isAlertShowing = false;

    protected override void OnFrame() => CheckConnection();

    private void ShowNativeAlert()
    {
        _isAlertShowing = true;
        NativePopups.ShowAlert(
            Language.Get("Ads_OFFLINE_TITLE"), Language.Get("Ads_OFFLINE_MESSAGE"), Language.Get("Ads_OFFLINE_RETRY"), Retry_Btn_Clicked);
    }
}
