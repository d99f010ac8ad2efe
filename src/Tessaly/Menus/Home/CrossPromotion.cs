using Engine.Widgets;
using Tessaly.Ads;
using Tessaly.Foundation;
using Tessaly.Settings;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>
/// The tile for our other game in a corner of the home page. After a visit to its page it rests for some starts of the menu.
/// </summary>
internal sealed class CrossPromotion(MainMenu menu)
{
    private const int StartsOfRest = 5;
    private const float Scale = 0.7f;
    private const float VersionHeight = 28f;

    private CrossAdsWnd CrossAdsWindow => menu.GetWindow<CrossAdsWnd>(CrossAdTemplates.Window, window => window.Closed += OnWindowClosed);

    /// <summary>Counts this start of the menu, and puts the tile up when its rest is over.</summary>
    public void Start()
    {
        if (!CrossAdContainer.IsOffered)
            return;
        OptionsStorage.CrossAdsPeriod--;
        if (OptionsStorage.CrossAdsPeriod > 0)
            return;
        const float margin = 10f + CrossAdTemplates.Size * Scale * 0.5f;
        SceneObject corner = FrontLook.AddCorner(menu.Home.SceneObject, Side.BottomRight, -margin, margin + VersionHeight);
        var holder = CrossAdTemplates.Container.Clone<CrossAdContainer>(corner);
        holder.SceneObject.LocalScale = new Vector3(Scale);
        holder.Clicked += () =>
        {
            menu.LeaveMainPage();
            CrossAdsWindow.Show();
        };
        menu.Home.Shown += isShown => OnHomeShown(holder, isShown);
    }

    private static void OnHomeShown(CrossAdContainer holder, bool isShown)
    {
        if (isShown && OptionsStorage.CrossAdsPeriod == 0)
            holder.Show();
        else
            holder.Close();
    }

    private void OnWindowClosed(DefaultWnd.Result result)
    {
        if (result == DefaultWnd.Result.LeftButton)
        {
            StoreLinks.Open(PlatformDependentConstants.CrossAdsLink);
            OptionsStorage.CrossAdsPeriod = StartsOfRest;
        }
        menu.ShowMainPage();
    }
}
