using Tessaly.Foundation;

namespace Tessaly.Ads;

/// <summary>Converts between pixels and the density-independent points in which banners are measured.</summary>
public static class DisplayMetricsUtil
{
    public const float DefaultDPI = 160f;

    private static float Dpi => OutsideServices.Current.Device.Dpi;

    public static float GetScale() => Dpi == 0f ? 1f : Dpi / DefaultDPI;

    public static int PixelToDp(int pixels) => (int)(pixels / GetScale() - 0.5f);

    public static Vector2i DpToPixelRound(Vector2i points) => new(DpToPixelRound(points.X), DpToPixelRound(points.Z));

    /// <summary>By the nearest of the densities that networks draw their banners for.</summary>
    public static int DpToPixelRound(int points)
    {
        float scale = GetScale();
        float finalScale = scale switch
        {
            >= 1.25f and <= 1.5f => MathF.Abs(Dpi - 213f) < 0.001f ? 1.32f : 1.5f,
            >= 3.25f and <= 3.5f => 3.5f,
            _ => MathUtils.RoundToInt(scale),
        };
        int pixels = (int)(points * finalScale + 0.5f);
        Logger.Log($"DPI: {Dpi} | Scale : {scale} | Final Scale: {finalScale} | Return: {pixels}");
        return pixels;
    }
}
