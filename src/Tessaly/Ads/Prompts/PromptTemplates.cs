using Engine.Widgets;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Ads;

/// <summary>The templates of what interrupts a game: the countdown, the rating prompt and the ad break.</summary>
public static class PromptTemplates
{
    private const int StarCount = 5;
    private const int StarSize = 64;
    private const int TextWidth = 420;

    public static readonly Template TimerAd = new(nameof(InGameTimerAd), root =>
    {
        DefaultWnd panel = AddPanel(root, "Ads_BREAK", "Ads_CONTINUE", "button", out SceneObject rows);
        Label count = Look.TextIn(rows, "Count", "", 0f, 0f, TextWidth, 56, 30);
        Finish(rows);
        root.Add(new InGameTimerAd { adCounter = panel, timerText = count });
    });

    public static readonly Template RateUs = new(nameof(RateUsPopup), root =>
    {
        SceneObject panels = Look.Open(Look.Node(root, "Panels"));
        DefaultWnd question = AddPanel(panels, "Ads_RATE_TITLE", "Ads_RATE_LATER", "button-quiet", out SceneObject rows);
        SceneObject row = Look.Node(rows, "Stars");
        row.Add<Widget>().SetSize(TextWidth, StarSize + 24);
        SceneObject[] stars = [.. Enumerable.Range(0, StarCount).Select(index => AddStar(row, index))];
        Finish(rows);

        DefaultWnd thanks = AddPanel(panels, "Ads_RATE_THANKS", "Ads_CLOSE", "button", out rows);
        Look.Paragraph(rows, "Message", Language.Get("Ads_RATE_THANKS_MESSAGE"), 0f, 0f, TextWidth);
        Finish(rows);
        root.Add(new RateUsPopup { rateUsBG = panels, rateUsPanel = question, thankYouPanel = thanks, stars = stars });
    });

    /// <summary>Shown for a moment before an interstitial that would otherwise come without warning.</summary>
    public static readonly Template AdBreak = new("AdBreak", root =>
    {
        root.Add<Panel>().Depth = AdLayer.PanelDepth;
        Look.ScreenShade(root);
        Look.Text(root, "Title", Language.Get("Ads_BREAK"), 0f, 0f, 40);
    });

    /// <summary>A hidden window with a title and one button. Add its rows, then <see cref="Finish"/> them.</summary>
    private static DefaultWnd AddPanel(SceneObject parent, string titleKey, string buttonKey, string face, out SceneObject rows)
    {
        SceneObject node = Look.Open(Look.Node(parent, titleKey));
        var frame = new WindowFrame(node);
        rows = frame.Rows;
        frame.Title.Text = Language.Get(titleKey);
        return frame.Attach(new DefaultWnd
        {
            Label = frame.Title,
            OkButton = Look.Button(node, "Ok", Language.Get(buttonKey), 0f, 0f, face: face),
        });
    }

    /// <summary>The button becomes the last row.</summary>
    private static void Finish(SceneObject rows) => rows.Parent!.Find("Ok")!.Parent = rows;

    /// <summary>Returns the lit star, which lies over the dark one that takes the clicks.</summary>
    private static SceneObject AddStar(SceneObject row, int index)
    {
        Sprite dark = Look.Sprite(row, $"Star {index + 1}", "icon-star", (index - 2) * (StarSize + 12), 0f, StarSize, StarSize);
        dark.Color = new Color(0.62f, 0.56f, 0.54f);
        Sprite lit = Look.Sprite(dark.SceneObject, "Lit", "icon-star", 0f, 0f, StarSize, StarSize, 1);
        lit.Color = new Color(1f, 0.8f, 0.2f);
        return lit.SceneObject;
    }
}
