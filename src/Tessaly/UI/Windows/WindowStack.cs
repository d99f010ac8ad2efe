namespace Tessaly.UI;

/// <summary>
/// The windows that are open, the newest on top. Every window's <c>IsShowing</c> is read from here, and the escape key goes
/// to the top one alone. A window that is destroyed leaves by itself.
/// </summary>
public static class WindowStack
{
    private static readonly List<(Component Window, Action? OnEscape)> Windows = [];

    /// <summary>A window has opened or closed. One that is destroyed says nothing.</summary>
    public static event Action? Changed;

    /// <summary>The window that was opened last, or null.</summary>
    public static Component? Top => Open.Count > 0 ? Windows[^1].Window : null;

    internal static Action? TopEscapeHandler => Open.Count > 0 ? Windows[^1].OnEscape : null;

    private static List<(Component Window, Action? OnEscape)> Open
    {
        get
        {
            Windows.RemoveAll(static entry => entry.Window.IsDestroyed);
            return Windows;
        }
    }

    /// <summary>The topmost open window of a type, or null.</summary>
    public static T? Find<T>() where T : Component => (T?)Open.FindLast(static entry => entry.Window is T).Window;

    public static bool IsShowing<T>() where T : Component => Find<T>() != null;

    /// <summary>Whether a window was opened before the one on this object, and is still open.</summary>
    public static bool HasBeneath(SceneObject window) => Open.Count > 0 && Windows[0].Window.SceneObject != window;

    /// <summary>Puts a window on top. Without a handler of its own, the escape key goes to <see cref="EscapeKey.Pressed"/>.</summary>
    public static void Push(Component window, Action? onEscape = null)
    {
        Windows.RemoveAll(entry => entry.Window == window);
        Windows.Add((window, onEscape));
        EscapeKey.Watch();
        Changed?.Invoke();
    }

    public static void Remove(Component window)
    {
        if (Windows.RemoveAll(entry => entry.Window == window) > 0)
            Changed?.Invoke();
    }

    /// <summary>For a window that is switched on and off by one property.</summary>
    public static void Set(Component window, bool isOpen, Action? onEscape = null)
    {
        if (isOpen)
            Push(window, onEscape);
        else
            Remove(window);
    }
}
