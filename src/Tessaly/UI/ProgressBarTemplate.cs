/*
 * Builds the loading panel from a root object: a dark backdrop that also takes touches, an empty
 * title, a bar the player can't move, and a cancel button. The ProgressBar component comes last,
 * because it is handed the parts made before it.
 */
using Engine.Widgets;

namespace Tessaly.UI;

/// <summary>The template of the loading panel.</summary>
public static class ProgressBarTemplate
{
    private const int PanelDepth = 300;
    private const int BarWidth = 520;

    public static readonly Template Instance = new("ProgressBar", root =>
    {
        root.Add<Panel>().Depth = PanelDepth;
        Look.Node(root, "Camera");
        Sprite fading = Look.Sprite(root, "Fading", "white", 0f, 0f, 10, 10, -4);
        fading.Color = new Color(0.16f, 0.13f, 0.17f);
        fading.SceneObject.Add<ScreenCover>();
        fading.SceneObject.Add<TouchBox>();
        Label title = Look.Line(root, "TitleLabel", "", 0f, 70f, 900, 60, 34);
        Slider bar = Look.Slider(root, "Slider", 0f, 0f, BarWidth, isInteractive: false);
        // The percentage hangs on the bar's own object, so its -38 counts from the bar and it
        // moves along with it.
        root.Add(new ProgressBar
        {
            Fading = fading,
            Title = title,
            Bar = bar,
            PercentageLabel = Look.Text(bar.SceneObject, "PercentageLabel", "0%", 0f, -38f, 24),
            CancelLoading = Look.Button(root, "CancelLoading", "", 0f, -160f, 220, face: "button-quiet"),
        });
    });
}
