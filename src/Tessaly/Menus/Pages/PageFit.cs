using Engine.Widgets;
using Tessaly.Ads;

namespace Tessaly.Menus;

/// <summary>Shrinks the pages beneath it where the window is too narrow for them, and keeps them clear of a banner.</summary>
public sealed class PageFit : Component
{
    /// <summary>What the widest page needs. For the menus that is a window of 4:3.</summary>
    public float PageWidth { get; init; } = 850f;

    public AdsService? Banners { get; set; }

    protected override void OnEnabled() => Fit();

    protected override void OnFrame() => Fit();

    private void Fit()
    {
        float top = -(Banners?.TopBannerField?.BottomAnchor?.Absolute ?? 0);
        float bottom = Banners?.BottomBannerField?.TopAnchor?.Absolute ?? 0;
        var scale = new Vector3(MathF.Min(Interface.Width / PageWidth, 1f - (top + bottom) / Interface.Height));
        var position = new Vector3(0f, (bottom - top) * 0.5f, 0f);
        if (SceneObject.LocalScale == scale && SceneObject.LocalPosition == position)
            return;
        SceneObject.LocalScale = scale;
        SceneObject.LocalPosition = position;
    }
}
