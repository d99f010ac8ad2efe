namespace Tessaly.UI;

/// <summary>A window above the hotbar. One is open at a time.</summary>
public abstract class ToolboxWnd : Component
{
    public static event Action? CloseButtonClicked;

    public static Toolbox.WindowType ActiveWindow { get; set; }

    public static bool IsShowing => ActiveWindow != Toolbox.WindowType.None;

    public static void OnCloseButtonClicked() => CloseButtonClicked?.Invoke();
}
