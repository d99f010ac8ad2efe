/*
 * Puts one button for each window in a column and shows the window when its button is clicked.
 * Build clones the windows hidden first, then hooks their Closed events to one shared label, so
 * the latest answer replaces the one before. The table of names and actions serves both the
 * buttons and the command line, which can open a window without a click.
 */
using Engine.Widgets;
using Tessaly.Foundation;
using Tessaly.UI;

namespace Gallery;

/// <summary>The windows of the kit, one after the other: dialog, message, input, checkbox, loading.</summary>
public sealed class Windows : ScreenCommand
{
    public override string Description => "the windows of the kit: dialog, message, input, checkbox, loading";

    protected override void Build(IReadOnlyList<string> arguments)
    {
        SceneObject ui = AddInterface();
        Label result = Look.Text(ui, "Result", "", 0f, -292f, 20);

        var dialog = WindowTemplates.Dialog.CloneHidden<DialogWnd>(ui);
        var message = WindowTemplates.Message.CloneHidden<MessageWnd>(ui);
        var input = WindowTemplates.Input.CloneHidden<InputWnd>(ui);
        var checkbox = WindowTemplates.InputCheckbox.CloneHidden<InputCheckboxWnd>(ui);
        ProgressBar progress = ProgressBarTemplate.Instance.Clone<ProgressBar>(ui, isActive: false);
        dialog.Closed += answer => result.Text = $"Dialog: {answer}";
        message.Closed += answer => result.Text = $"Message: {answer}";
        input.Closed += (answer, text) => result.Text = $"Input: {answer}, \"{text}\"";
        // Checked is read when the window closes, not when the handler is added, so the label gets
        // the state the box was left in.
        checkbox.Closed += (answer, text) => result.Text = $"Checkbox: {answer}, \"{text}\", {checkbox.Checked}";

        (string Name, Action Show)[] windows =
        [
            ("dialog", () => dialog.Show("Delete this world?", "Sunny Hills will be gone for good, with everything that was built in it.", "Delete", "Keep it", 1f)),
            ("message", () => message.Show("Information", "Beds can only be used at night.")),
            ("input", () => input.Show("New world", "What shall it be called?", "My world", true, "Create", "Cancel", 20, KeyboardKind.Default, false, true, false, false, false)),
            ("checkbox", () =>
            {
                checkbox.Checkbox.Caption!.Text = "Others can only look";
                checkbox.Show("Upload world", "Your friends need this password to enter:", "Upload", "Cancel", 1f);
            }),
            ("loading", () => progress.SetProgress(42, "Building the world")),
        ];
        // Rows lie 70 apart from 200 downwards, so the fifth button sits at -80.
        for (int i = 0; i < windows.Length; i++)
            Look.Button(ui, windows[i].Name, windows[i].Name, 0f, 200f - i * 70f).Clicked += windows[i].Show;
        // Only the first argument counts, and it is compared with the button names
        // case-sensitively.
        if (arguments.Count > 0)
            result.DelayedStart(Array.Find(windows, window => window.Name == arguments[0]).Show, 0.1f);
    }
}
