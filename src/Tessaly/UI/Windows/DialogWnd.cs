using Engine.Widgets;
using Tessaly.Texts;

namespace Tessaly.UI;

/// <summary>A question or a message with up to two answers.</summary>
public class DialogWnd : DefaultWnd
{
    public Label? Message { get; set; }

    /// <summary>Separates the message from the buttons.</summary>
    public Sprite? Delimiter { get; set; }

    public void Show(string label, string? message, float scale) =>
        Show(label, message, LangResources.Windows.Ok, LangResources.Windows.Cancel, scale);

    /// <param name="isLoss">The left answer destroys something. Who can't read presses what is green: that is the other one then.</param>
    public void Show(string label, string? message, string? leftBtn, string? rightBtn, float scale, bool isLoss = false)
    {
        OkButton.SetFace(isLoss ? "button-red" : "button");
        CancelButton?.SetFace(isLoss ? "button" : "button-quiet");
        SceneObject.LocalScale = new Vector3(scale);
        if (Message != null)
        {
            bool hasMessage = !string.IsNullOrEmpty(message);
            Message.SceneObject.SetActive(hasMessage);
            Delimiter?.SceneObject.SetActive(hasMessage);
            if (hasMessage)
                Message.Text = message!;
        }
        Show(label, leftBtn, rightBtn);
    }
}
