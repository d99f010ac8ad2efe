/*
 * Checks where the HUD and the loading panel put a banner when a configured location ties it to
 * one of their parts. Configure starts a session with a scripted Appodeal service and a single
 * banner location, and returns that location. The tests change it in place, ask for the banner
 * again and read the placement that the mediation used last. Configure therefore has to run before
 * the HUD or the panel first shows a banner.
 */
using Engine.Widgets;
using Tessaly.Ads;
using Tessaly.Foundation;
using Tessaly.Hud;
using Tessaly.UI;
using Xunit.Abstractions;

namespace Tessaly.Tests.Ads;

/// <summary>What the overlay and the loading panel do with the older mediation.</summary>
[Collection(ApplicationCollection.Name)]
public sealed class BannerPlacementTests(ITestOutputHelper output) : IDisposable
{
    private readonly TestGame _game = new(output);

    private static BannerPlacement Last => AdsManager.Mediation.Banners.Last;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_overlay_hangs_its_banner_from_the_part_that_is_named_and_steps_aside_for_a_full_screen_ad()
    {
        Location entry = Configure("""<loc name="HUDSurvival" x="10" y="0" pivot="MiddleLeft" parent2="MenuButton"/>""");
        _game.Enter("Wild", GameType.Survival);
        HUD hud = _game.Game.Hud;
        // Moves the banner to another part and shows it again. Inside the tuples below, Place runs
        // before Last is read, because C# evaluates from left to right; swapped, the offset would
        // belong to the previous placement.
        BannerPlacement Place(Parent parent)
        {
            entry.Parent = parent;
            hud.ShowAdBanner();
            return Last;
        }

        Assert.Equal(new BannerPlacement(AdPivot.MiddleLeft, AdBannerType.UniversalBanner320X50, 128, 0, 120), Last);
        Assert.Equal((AdPivot.TopLeft, (int)hud.MenuButtonHeight), (Place(Parent.ChatButton).Pivot, Last.VerticalOffset));
        Assert.Equal(AdPivot.TopLeft, Place(Parent.Stats).Pivot);
        Assert.InRange(Last.VerticalOffset, 50, 150);
        Assert.Equal(AdPivot.BottomLeft, Place(Parent.Hotbar).Pivot);
        Assert.InRange(Last.VerticalOffset, 50, 150);
        Assert.InRange(Last.HorizontalOffset, Screen.Width / 4, Screen.Width / 2);
        // A narrow window has a smaller hotbar.
        Screen.SetSize(400, 720);
        _game.Step(5);
        // Without an offset of its own the banner starts exactly at the hotbar's left edge, which
        // can then be compared directly, within one pixel.
        entry.X = 0;
        Sprite slots = hud.Toolbox.Hotkeys.BackOuter;
        Place(Parent.Hotbar);
        Assert.Equal(Interface.ToScreen(slots.SceneObject.ToWorld(new Vector3(slots.LocalRect.X, 0f, 0f))).X, Last.HorizontalOffset, 1f);

        // At this density a banner is wider than the hotbar.
        TestAds.SetDevice(dpi: 480f);
        // Place has just set the parent to Hotbar, so finding MenuButton afterwards shows that the
        // HUD itself changed the location when the banner did not fit.
        Assert.Equal((AdPivot.TopRight, Parent.MenuButton), (Place(Parent.Hotbar).Pivot, entry.Parent));

        AppodealAd.Instance!.onInterstitialShown();
        Assert.False(hud.Enabled);
        AppodealAd.Instance.onInterstitialClosed();
        Assert.True(hud.Enabled);
    }

    [Fact]
    public void The_loading_panel_hangs_its_banner_from_its_cancel_button()
    {
        Location entry = Configure("""<loc name="ProgressBar" y="-200" parent="ProgressBarCancel"/>""");
        new SceneObject("Ads").Add<LoadingBanner>();
        ProgressBar panel = ProgressBarTemplate.Instance.Clone<ProgressBar>();
        _game.Step(40);
        Assert.Equal(AdPivot.BottomCentered, Last.Pivot);
        int top = Last.VerticalOffset;
        Assert.InRange(top, 100, 360);

        entry.Y = -100;
        panel.ShowAdBanner();
        Assert.Equal(AdPivot.TopCentered, Last.Pivot);
        // The first offset counts from one edge of the screen and this one from the opposite edge,
        // so together they make up the height: if the first is 200, the second is the height less
        // 200, or one pixel less.
        Assert.InRange(Last.VerticalOffset + top, Screen.Height - 1, Screen.Height);
        panel.Enabled = false;
        Assert.False(AdsManager.Mediation.Configuration.AdsProviders[AdProvider.Appodeal].BannerIsShowing);
    }

    /// <summary>
    /// Returns the object that the mediation itself holds, so a change to it takes effect at the
    /// next ShowAdBanner. The service is set before the session starts, so that the session finds
    /// the scripted one.
    /// </summary>
    private static Location Configure(string location)
    {
        OutsideServices.Current.Appodeal = new ScriptedAppodeal();
        OlderMediationTests.StartSession($"<ads>{OlderMediationTests.Service("Banner", "Appodeal", 1, "top-key", location)}</ads>");
        return AdsManager.Mediation.Configuration.AdConfigs[AdsType.Banner][0].Locations[0];
    }
}
