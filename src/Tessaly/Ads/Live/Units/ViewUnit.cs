namespace Tessaly.Ads;

/// <summary>
/// What the banner and the medium rectangle share. The menus may ask for them before the service has made them; they show as soon
/// as it has. And the screens make room for them, wherever the service puts them.
/// </summary>
public abstract class ViewUnit(AdController controller, AdFormat format, string id, string name)
    : AdUnit(controller, format, id, name)
{
    private bool _isCreated;
    private bool _isLoaded;
    private bool _isWanted;
    private string _placement = "";

    public override void OnLoaded()
    {
        _isLoaded = true;
        base.OnLoaded();
    }

    /// <summary>Tells the screens where the view is. Once a frame: it comes, goes and moves without a word.</summary>
    internal void ReportArea()
    {
        Rect layout = _isWanted && _isLoaded ? Sdk.GetBannerLayout(Key) : default;
        float density = Sdk.ScreenDensity;
        Rect area = new(layout.X * density, Screen.Height - layout.YMax * density, layout.Width * density, layout.Height * density);
        LiveBanner.Report(this, layout == default ? null : area);
    }

    /// <summary>Call it once the service has the view, and knows all about it.</summary>
    protected void OnViewCreated()
    {
        _isCreated = true;
        if (_isWanted)
            ShowView(_placement);
    }

    protected void ShowView(string placement)
    {
        _placement = placement;
        if (_isCreated)
            Sdk.SetPlacement(Key, placement);
        SetViewVisible(true);
    }

    protected void SetViewVisible(bool isVisible)
    {
        _isWanted = isVisible;
        if (!_isCreated)
            return;
        if (isVisible)
            Sdk.ShowView(Key);
        else
            Sdk.HideView(Key);
    }
}
