/*
 * Puts a full-screen test panel over the game and answers its caller through callbacks. Open
 * clones the window from its template, hooks up closing, shows it and, for a video, starts Play,
 * which counts down and then calls watched. Closing destroys the clone and calls closed, whether
 * or not a countdown has finished. Meanwhile OnLateFrame keeps the window on top of the window
 * stack.
 */
using Engine.Widgets;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Ads;

/// <summary>A full-screen house ad.</summary>
public sealed class HouseAdWnd : DefaultWnd
{
    internal const string Title = "TEST AD";
    private const int SecondsToWatch = 5;

    internal static readonly Color Ground = new(0.11f, 0.15f, 0.23f);
    internal static readonly Color Accent = new(0.98f, 0.69f, 0.25f);

    private static readonly Template Window = new(nameof(HouseAdWnd), root =>
    {
        root.SurviveSceneLoads();
        // One above the depth of the foremost house banner, so the ad covers banners too.
        root.Add<Panel>().Depth = AdLayer.PanelDepth + 1;
        Look.ScreenShade(root).Color = Ground;
        Look.Text(root, "Title", Title, 0f, 110f, 72);
        root.Add(new HouseAdWnd
        {
            ChangeSize = false,
            Label = Look.TextIn(root, "Caption", "", 0f, 36f, 600, 32),
            Progress = Look.Text(root, "Progress", "", 0f, -40f, 26),
            OkButton = Look.Button(root, "Close", Language.Get("Ads_CLOSE"), 0f, -140f, 220, face: "button-quiet"),
        });
    });

    public required Label Progress { get; init; }

    public static new bool IsShowing => WindowStack.IsShowing<HouseAdWnd>();

    /// <param name="watched">Makes it a video: called once it has run to its end, while it still shows.</param>
    internal static void Open(string caption, Action? watched, Action closed)
    {
        HouseAdWnd window = Window.Clone<HouseAdWnd>(isActive: false);
        window.Label.Text = caption;
        window.Closed += _ =>
        {
            window.SceneObject.Destroy();
            closed();
        };
        window.Show();
        if (watched != null)
            window.StartRoutine(window.Play(watched));
    }

    /// <summary>Whoever asks for an ad often opens a page right after. That lies under the ad, and must not get its keys.</summary>
    protected override void OnLateFrame()
    {
        // An empty stack gives null here as well, so the ad is shown again then too; only a window
        // inside DesktopDialogs may stay above it.
        if (WindowStack.Top != this && WindowStack.Top?.SceneObject.GetInParents<DesktopDialogs>() == null)
            Show();
    }

    private IEnumerator<Wait?> Play(Action watched)
    {
        // Runs with left at 5, 4, 3, 2 and 1, so the reward comes after five one-second waits.
        for (int left = SecondsToWatch; left > 0; left--)
        {
            Progress.Text = Language.Format("Ads_REWARD_IN", left);
            yield return Wait.RealSeconds(1);
        }
        Progress.Text = Language.Get("Ads_REWARD_EARNED");
        OkButton.SetFace("button");
        watched();
    }
}
