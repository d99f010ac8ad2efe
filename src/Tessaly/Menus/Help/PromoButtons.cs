/*
 * Passes the clicks on the store buttons on as events of its own, so a listener need not know the
 * buttons. Each event is read at the click, so handlers added after creation are still called, and
 * a click without a handler does nothing.
 */
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>A row of buttons, one for each store that sells the game. No menu shows it.</summary>
public sealed class PromoButtons : Component
{
    public event Action? AmazonButtonClicked;

    public event Action? AppStoreButtonClicked;

    public event Action? MacButtonClicked;

    public event Action? WindowsStoreButtonClicked;

    public event Action? GooglePlayButtonClicked;

    public required UIButtonAdv Amazon { get; init; }

    public required UIButtonAdv AppStore { get; init; }

    public required UIButtonAdv Mac { get; init; }

    public required UIButtonAdv WindowStore { get; init; }

    public required UIButtonAdv GooglePlay { get; init; }

    /// <summary>
    /// Reads and sets the object's own active flag, so it can be true while a parent is hidden.
    /// </summary>
    public bool Enabled
    {
        get => SceneObject.IsActiveSelf;
        set => SceneObject.SetActive(value);
    }

    protected override void OnCreated()
    {
        Amazon.Clicked += () => AmazonButtonClicked?.Invoke();
        AppStore.Clicked += () => AppStoreButtonClicked?.Invoke();
        Mac.Clicked += () => MacButtonClicked?.Invoke();
        WindowStore.Clicked += () => WindowsStoreButtonClicked?.Invoke();
        GooglePlay.Clicked += () => GooglePlayButtonClicked?.Invoke();
        Mac.Enabled = false;
    }
}
