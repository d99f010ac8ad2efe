/*
 * Adds a middle button to the shared text prompt; its click closes the window with a result of its
 * own, so that whoever listens to Closed can tell it from the other two.
 */
using Engine.Widgets;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>A text input with a third button.</summary>
public sealed class ParentalControlInputWnd : InputWnd
{
    public required UIButtonAdv MiddleButton { get; init; }

    public void ShowWnd(
        string wndName, string message, string inputText, bool showText,
        string leftBtn, string rightBtn, string middleButton, bool isPassword)
    {
        MiddleButton.Text = middleButton;
        Show(wndName, message, inputText, showText, leftBtn, rightBtn, maxChars: 0, KeyboardKind.Default, isPassword,
            focus: true, multiLine: false, changePanelDepth: false, trueTypeFont: true);
    }

    /// <summary>
    /// Counts as the right button, which ParentalEntry takes as giving up.
    /// </summary>
    public void Close() => Close(Result.RightButton);

    protected override void OnCreated()
    {
        base.OnCreated();
        MiddleButton.Clicked += () => Close(Result.MiddleButton);
    }
}
