using Tessaly.Foundation;

namespace Tessaly.Ads;

/// <summary>Shows one tile at a time: the next one each time it is shown, beginning with any.</summary>
public sealed class CrossAdContainer : Component
{
    private int _lastItem;

    /// <summary>The settings name a page for the cross-promotion to lead to.</summary>
    public static bool IsOffered => PlatformDependentConstants.CrossAdsLink.Length > 0;

    /// <summary>At least one.</summary>
    public required CrossAd[] Ads { get; init; }

    public string ClickedCrossAdName { get; private set; } = "";

    public bool Enabled
    {
        get => SceneObject.IsActiveSelf;
        set => SceneObject.SetActive(value);
    }

    public event Action? Clicked;

    public void Show()
    {
        Enabled = true;
        SetAd(_lastItem);
    }

    public void Close() => Enabled = false;

    public void SetAd(int index)
    {
        foreach (CrossAd tile in Ads)
            tile.Enabled = false;
        if (index >= Ads.Length)
            index = 0;
        Ads[index].Enabled = true;
        _lastItem = index + 1;
    }

    public void OnClicked() => Clicked?.Invoke();

    /// <summary>Not in the first frame: the menu shows the holder before that, and would always begin with the first tile.</summary>
    protected override void OnCreated()
    {
        _lastItem = Chance.Range(0, Ads.Length);
        foreach (CrossAd tile in Ads)
            tile.Clicked += CrossAdOnClicked;
    }

    private void CrossAdOnClicked(string name)
    {
        ClickedCrossAdName = name;
        OnClicked();
    }
}
