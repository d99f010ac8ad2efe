using Tessaly.Ads;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>A page of the menus. While it shows and nothing lies over it, Escape leads back and Enter presses its default button.</summary>
public class MenuPage : Component
{
    public Action? Back { get; set; }

    public UIButtonAdv? DefaultButton { get; set; }

    /// <summary>Whether the page shows.</summary>
    public virtual bool Enabled
    {
        get => SceneObject.IsActiveSelf;
        set => SceneObject.SetActive(value);
    }

    /// <summary>Says where Escape and the default button lead.</summary>
    public void Lead(Action back, Action onward)
    {
        Back = back;
        DefaultButton!.Clicked += FrontLook.WithClick(onward);
    }

    /// <summary>Does what Enter stands for on this page.</summary>
    public virtual void Confirm() => DefaultButton?.Collider.Click();

    protected override void OnEnabled() => WindowStack.Push(this, OnEscapePressed);

    protected override void OnDisabled() => WindowStack.Remove(this);

    private void OnEscapePressed()
    {
        if (!AdsManager.IsDisplayingFullscreenAds)
            Back?.Invoke();
    }
}
