namespace Tessaly.UI;

/// <summary>Whether a banner takes a strip of the screen. Whoever puts one up says so here, and windows make room.</summary>
public static class BannerCover
{
    static BannerCover() => Application.Stopped += static () => IsShown = false;

    public static bool IsShown
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Changed?.Invoke();
        }
    }

    public static event Action? Changed;
}
