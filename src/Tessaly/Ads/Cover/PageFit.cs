using Engine.Widgets;

namespace Tessaly.Ads;

/// <summary>
/// Shrinks the pages beneath it where the window is too narrow for them, and keeps them clear of the ads. Beneath another
/// one it does only what that one has left to do.
/// </summary>
public sealed class PageFit : Component
{
    /// <summary>What the widest page needs. For the menus that is a window of 4:3.</summary>
    public float PageWidth { get; init; } = 850f;

    public float PageHeight { get; init; } = Interface.Height;

    public AdsService? Banners { get; set; }

    protected override void OnEnabled() => Fit();

    protected override void OnFrame() => Fit();

    private void Fit()
    {
        float top = -(Banners?.TopBannerField?.BottomAnchor?.Absolute ?? 0);
        float bottom = Banners?.BottomBannerField?.TopAnchor?.Absolute ?? 0;
        // The medium rectangle stands in a left corner. The pages leave the middle only as far as they must.
        float left = MathF.Min((LiveBanner.Rectangle?.XMax ?? 0f) * Interface.Ratio, Interface.Width * 0.5f);
        float given = SceneObject.Parent?.Scale.Y ?? 1f;
        float fit = MathF.Min(given, MathF.Min((Interface.Width - left) / PageWidth, (Interface.Height - top - bottom) / PageHeight));
        var middle = new Vector3(MathF.Max(0f, left - (Interface.Width - fit * PageWidth) * 0.5f), (bottom - top) * 0.5f, 0f);
        var scale = new Vector3(fit / given);
        Vector3 position = (SceneObject.Parent?.ToLocal(middle) ?? middle) with { Z = SceneObject.LocalPosition.Z };
        if (SceneObject.LocalScale != scale || SceneObject.LocalPosition != position)
            (SceneObject.LocalScale, SceneObject.LocalPosition) = (scale, position);
    }
}
