using Engine.Widgets;
using Tessaly.Texts;

namespace Tessaly.UI;

/// <summary>Tells the player something; there is only OK.</summary>
public sealed class MessageWnd : DefaultWnd
{
    public required Label TextLabel { get; init; }

    public void Show(string wndName, string text)
    {
        TextLabel.Text = text;
        Show(wndName, LangResources.Windows.Ok, null);
    }
}
