/*
 * Puts two independent groups on one backdrop. The upper one is a network label whose buttons
 * greet or disconnect through the shared Multiplayer instance, and the lower one is an abuse form
 * whose events write into a single result label. Build only does the wiring, and all later
 * activity starts from a click.
 */
using Engine.Widgets;
using Tessaly.Online;
using Tessaly.Texts;
using Tessaly.UI;

namespace Gallery;

/// <summary>The two parts of the online side that no screen of the game uses.</summary>
public sealed class Connection : ScreenCommand
{
    public override string Description => "the label of the read queue, connected to the server of the settings, and the old report";

    protected override void Build(IReadOnlyList<string> arguments)
    {
        var ui = new SceneObject("UI");
        Sprite back = Look.Sprite(ui, "Back", "white", 0f, 0f, 10, 10, -1000);
        back.Color = new Color(0.36f, 0.55f, 0.68f);
        back.SceneObject.Add<ScreenCover>();

        ui.Add(new NetworkDebug { Label = Look.Text(ui, "Queue", "", 0f, 200f), Text = "Not connected" });
        // Connect looks up Multiplayer.Instance at each click, whereas Disconnect is bound to the
        // instance that exists while the screen is built.
        Look.Button(ui, "Connect", "Connect", -130f, 120f, 240).Clicked += static () => Multiplayer.Instance.Greet();
        Look.Button(ui, "Disconnect", "Disconnect", 130f, 120f, 240, face: "button-quiet").Clicked += Multiplayer.Instance.Disconnect;

        Label result = Look.Text(ui, "Result", "", 0f, -160f);
        Abuse abuse = ui.Add(new Abuse
        {
            ReportButton = Look.Button(ui, "Report", Language.Get("HUD_REPORT_ABUSE"), -130f, -80f, 240, face: "button-red"),
            CancelButton = Look.Button(ui, "Cancel", Language.Get("Common_CANCEL"), 130f, -80f, 240, face: "button-quiet"),
        });
        // Both events write to the same label, so the later one replaces the text of the earlier.
        abuse.ReportAbuse += text => result.Text = $"Reported: \"{text}\"";
        abuse.Closed += () => result.Text = "Closed";
    }
}
