/*
 * Fits the window between the two banner fields and keeps its corner cross in proportion.
 * OnCreated places the cross once by itself, then ties the background to the fields and follows
 * CoverChanged for as long as the window lives.
 */
using Engine.Widgets;
using Tessaly.UI;

namespace Tessaly.Ads;

/// <summary>Tells of the other game. Its left button asks for that game's store page.</summary>
public sealed class CrossAdsWnd : DefaultWnd
{
    private const int Margin = 25;
    private AdsService? _adsService;

    /// <summary>The cross in the corner that closes the window.</summary>
    public required Sprite Cross { get; init; }

    public override void Show()
    {
        base.Show();
        Background!.SceneObject.LocalScale = Vector3.One;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // Runs before the service is looked up, so the cross has its place even when the method
        // returns early.
        OnBannerCoverShowenChanged(AdsManager.IsBanneCoverShoven, AdPivot.None, 0);
        _adsService = Scenes.Find<AdsService>();
        if (_adsService is not { TopBannerField: { } top, BottomBannerField: { } bottom })
            return;
        Background!.TopAnchor = new EdgeAnchor(top.SceneObject, 0f, -Margin);
        Background.BottomAnchor = new EdgeAnchor(bottom.SceneObject, 1f, Margin);
        _adsService.CoverChanged += OnBannerCoverShowenChanged;
        AtEnd(() => _adsService.CoverChanged -= OnBannerCoverShowenChanged);
    }

    /// <summary>
    /// Anchors all four sides to the background's upper right corner, which also sets the size: 25
    /// - 10 = 15 while a cover is shown, 27 - 15 = 12 otherwise.
    /// </summary>
    private void OnBannerCoverShowenChanged(bool shown, AdPivot pivot, int height)
    {
        (int near, int far) = shown ? (10, 25) : (15, 27);
        SceneObject background = Background!.SceneObject;
        Cross.TopAnchor = new EdgeAnchor(background, 1f, -near);
        Cross.RightAnchor = new EdgeAnchor(background, 1f, -near);
        Cross.BottomAnchor = new EdgeAnchor(background, 1f, -far);
        Cross.LeftAnchor = new EdgeAnchor(background, 1f, -far);
    }
}
