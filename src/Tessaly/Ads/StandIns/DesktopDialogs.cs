/*
 * Draws toasts and modal dialogs under one host object. Toasts wait in a queue that a single
 * routine empties one by one. Alerts, confirmations and prompts all go through Open, which builds
 * a window from the parts that aren't null and turns its closing into the caller's answer. Escape
 * or a click on the shade destroys a cancelable window instead, and an alert ignores both.
 */
using Engine.Widgets;
using Tessaly.UI;

namespace Tessaly.Ads;

/// <summary>Stands in for the system's dialogs with windows of the kit, which outlive scenes and lie over everything else.</summary>
public sealed class DesktopDialogs : Component, IDialogs
{
    private const int Depth = AdLayer.PanelDepth + 10;
    private const double ShortToastSeconds = 2d;
    private const double LongToastSeconds = 3.5d;

    /// <summary>
    /// The toast on the screen stays at the head until its time is up, so the check for repeats in
    /// ShowToast covers it too.
    /// </summary>
    private readonly Queue<(string Message, double Seconds)> _toasts = new();
    private Routine? _toasting;

    public void ShowToast(string message, bool longDuration)
    {
        // A button that is clicked again and again says it once.
        if (_toasts.Any(toast => toast.Message == message))
            return;
        _toasts.Enqueue((message, longDuration ? LongToastSeconds : ShortToastSeconds));
        // True both before the first toast and after a finished run; while a routine is running,
        // it picks up the new entry itself.
        if (_toasting is not { IsDone: false })
            _toasting = StartRoutine(ShowToasts());
    }

    public void ShowAlert(string title, string message, string okText, Action onOk) =>
        Open(title, message, hint: null, okText, cancelText: null, (_, _) => onOk());

    public void ShowConfirm(string title, string message, string okText, string cancelText, Action<bool> onResult) =>
        Open(title, message, hint: null, okText, cancelText, (isOk, _) => onResult(isOk));

    public void ShowPrompt(string title, string hint, string okText, string cancelText, Action<bool, string> onResult) =>
        Open(title, message: null, hint, okText, cancelText, onResult);

    private IEnumerator<Wait?> ShowToasts()
    {
        for (; _toasts.TryPeek(out (string Message, double Seconds) toast); _toasts.Dequeue())
        {
            SceneObject node = Look.Node(SceneObject, "Toast", 0f, -0.3f * Interface.Height);
            // Lies above the dialogs, whose depth starts from the same base and grows by one for
            // each child of the host.
            node.Add<Panel>().Depth = Depth + 100;
            Vector2 size = Look.Paragraph(node, "Message", toast.Message, 0f, 0f, 560).PrintedSize;
            Look.Sprite(node, "Background", "popup", 0f, 0f, (int)size.X + 48, (int)size.Y + 28);
            yield return Wait.RealSeconds(toast.Seconds);
            node.Destroy();
        }
    }

    private void Open(string title, string? message, string? hint, string okText, string? cancelText, Action<bool, string> answer)
    {
        SceneObject root = Look.Open(Look.Node(SceneObject, "Dialog"));
        var frame = new WindowFrame(root);
        // The new root is already among the children, so a dialog opened alone gets Depth + 1 and
        // one opened over it Depth + 2.
        root.Get<Panel>()!.Depth = Depth + SceneObject.Children.Count;
        if (message != null)
            frame.AddMessage(message);
        TextField? field = hint == null ? null : frame.AddInput(hint);
        // Only an alert passes no cancel text, and that alone decides on the second button and on
        // whether escape works.
        bool isCancelable = cancelText != null;
        SystemDialogWnd window = frame.Attach(
            new SystemDialogWnd { Label = frame.Title, OkButton = frame.AddButtons(isCancelable), IsCancelable = isCancelable });
        // Takes the clicks on the window itself, which could otherwise reach the shade behind it
        // and cancel the dialog.
        window.Background!.SceneObject.Add<TouchBox>();
        root.Find("Shade")!.Get<TouchBox>()!.Clicked += window.PlayerInputOnEscapePressed;
        // The dialog is destroyed before the answer runs, so it goes even if the callback throws
        // or opens another. A cancelled prompt passes false and an empty text, whatever was typed;
        // without a field the text is empty as well.
        window.Closed += result =>
        {
            root.Destroy();
            bool isOk = result == DefaultWnd.Result.LeftButton;
            answer(isOk, isOk ? field?.Value ?? "" : "");
        };
        window.Show(title, okText, cancelText);
        field?.IsSelected = true;
    }

    private sealed class SystemDialogWnd : DefaultWnd
    {
        public bool IsCancelable { get; init; }

        /// <summary>Leaves without an answer, or not at all.</summary>
        public override void PlayerInputOnEscapePressed()
        {
            if (IsCancelable)
                SceneObject.Destroy();
        }

        /// <summary>A page that opens later, such as the first one of the menu, lies beneath and must not get its keys.</summary>
        protected override void OnLateFrame()
        {
            // Tests for the type and not for this window, because two open dialogs would otherwise
            // push themselves over each other in every frame.
            if (WindowStack.Top is not SystemDialogWnd)
                WindowStack.Push(this, PlayerInputOnEscapePressed);
        }
    }
}
