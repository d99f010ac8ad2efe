/*
 * Offers one button for each dialog, and a click is what opens it. The popups are static calls
 * that report their answer in a toast, while the ad break is a routine and needs a live AdsManager
 * to run on.
 */
using Tessaly.Ads;
using Tessaly.UI;

namespace Gallery;

/// <summary>What the ads can show and the game never asks for: the system's dialogs and the ad break.</summary>
public sealed class Ads : ScreenCommand
{
    public override string Description => "the dialogs of the ads: toast, alert, confirm, prompt, break";

    protected override void Build(IReadOnlyList<string> arguments)
    {
        SceneObject ui = AddInterface();
        // The manager gets an object of its own in the scene because the "break" entry starts its
        // routine on it.
        AdsManager manager = new SceneObject("Ads").Add<AdsManager>();

        (string Name, Action Show)[] dialogs =
        [
            ("toast", static () => StoreLinks.Open("market://details")),
            ("alert", static () => NativePopups.ShowAlert("Look out", "Only the button closes this.", "OK", null)),
            ("confirm", static () => NativePopups.ShowConfirm("Go on?", "Escape is no answer.", "Yes", "No", static ok => NativePopups.ShowToast($"{ok}"))),
            ("prompt", static () => NativePopups.ShowPrompt("A word", "Any will do", "OK", "Cancel", static (ok, text) => NativePopups.ShowToast($"{ok}: {text}"))),
            ("break", () => manager.StartRoutine(manager.ShowInterstitialAd("Gallery"))),
        ];
        // Buttons go down in steps of 70, from 200 for the first to -80 for the fifth.
        for (int i = 0; i < dialogs.Length; i++)
            Look.Button(ui, dialogs[i].Name, dialogs[i].Name, 0f, 200f - i * 70f).Clicked += dialogs[i].Show;
    }
}
