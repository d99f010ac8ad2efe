using Engine.Widgets;
using Tessaly.Texts;

namespace Tessaly.UI;

/// <summary>Tells the player something; there is only OK.</summary>
public sealed class MessageWnd : DefaultWnd
{
    public Label TextLabel { get; set; } = null!;

    public void Show(string wndName, string text)
    {
        TextLabel.Text = text;
        Show(wndName, LangResources.Windows.Ok, null);
    }
}
