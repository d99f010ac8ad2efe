using Engine.Widgets;
using Tessaly.Ads;

namespace Tessaly.Menus;

/// <summary>Shrinks the pages beneath it where the window is too narrow for them, and keeps them clear of the ads.</summary>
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
        // The medium rectangle stands in a left corner. The pages leave the middle only as far as they must.
        float left = MathF.Min((LiveBanner.Rectangle?.XMax ?? 0f) * Interface.Ratio, Interface.Width * 0.5f);
        var scale = new Vector3(MathF.Min((Interface.Width - left) / PageWidth, 1f - (top + bottom) / Interface.Height));
        var position = new Vector3(MathF.Max(0f, left - (Interface.Width - scale.X * PageWidth) * 0.5f), (bottom - top) * 0.5f, 0f);
        if (SceneObject.LocalScale == scale && SceneObject.LocalPosition == position)
            return;
        SceneObject.LocalScale = scale;
        SceneObject.LocalPosition = position;
    }
}
