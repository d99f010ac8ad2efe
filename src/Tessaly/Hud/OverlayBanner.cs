/*
 * Works out where a banner goes and hands the placement to the mediation. Show picks the
 * configuration entry of the current screen, then turns its percentages into pixels, measured from
 * the part of the HUD that the entry names. The helpers read the parts' positions at the moment of
 * the call, so the HUD must be laid out before, and a part that moves later does not take the
 * banner along from here.
 */
using Engine.Widgets;
using Tessaly.Ads;
using Tessaly.Foundation;
using Tessaly.Settings;

namespace Tessaly.Hud;

/// <summary>The overlay's dealings with the older mediation: it hangs the banner from the part that the configuration names.</summary>
internal sealed class OverlayBanner(HUD hud)
{
    /// <summary>What the last banner was hung from.</summary>
    public Parent AdvertisementParent { get; private set; }

    /// <summary>
    /// Multiplayer is asked first, so the game type counts only outside it, where a type other than
    /// these two throws.
    /// </summary>
    private static LocationType ThisScreen => Globals.IsMultiplayerMode ? LocationType.HUDMultiplayer : Globals.GameType switch
    {
        GameType.Creative => LocationType.HUDCreative,
        GameType.Survival => LocationType.HUDSurvival,
        _ => throw new ArgumentOutOfRangeException(nameof(Globals.GameType), Globals.GameType, null),
    };

    private Sprite HotbarBacking => hud.Toolbox.Hotkeys.BackOuter;

    /// <param name="hotbarsTopY">The top of the hotbar in pixels.</param>
    /// <param name="isReadOnlyRoom">Then there may be no hotbar to hang from.</param>
    public void Show(float hotbarsTopY, bool isReadOnlyRoom)
    {
        LocationType screen = ThisScreen;
        // Without a configuration nothing is shown, and AdvertisementParent keeps its earlier
        // value.
        if (AdsManager.GetConfigByLocation(screen, AdsType.Banner) is not { } config)
            return;
        // An entry is only chosen for a screen that it names.
        Location entry = config.Locations.First(location => location.LocationType == screen);
        AdvertisementParent = entry.Parent;
        // Multiplying by Tools.Ratio turns pixels into interface units, the measure of the
        // sprite's width. At a ratio of 1.5 a banner of 320 pixels takes 480 units, so a backing
        // of 400 is too narrow and the reserve parent is used.
        if (entry.Parent == Parent.Hotbar && AdsManager.GetBannerWidthInPx(AdBannerType.None) * Tools.Ratio > HotbarBacking.Width)
            entry.Parent = entry.ReserveParent;
        BannerPlacement placement = BannerPlacement.Of(entry);
        // Y counts in heights of the parent: 0 is just below it.
        float below = entry.Y / 100f + 1f;
        // With Y at 50 the factor is 1.5, so under a menu button 40 pixels high the banner's top
        // lies at 60.
        placement = entry.Parent switch
        {
            Parent.None or Parent.ProgressBarCancel => placement,
            Parent.MenuButton => placement.Top(hud.MenuButtonHeight * below) with { Pivot = AdPivot.TopRight },
            Parent.ChatButton => placement.Top(hud.MenuButtonHeight * below) with { Pivot = AdPivot.TopLeft },
            Parent.Hotbar when isReadOnlyRoom => placement.Left(GetEndOfLeftControl()).Top(0f) with { Pivot = AdPivot.BottomLeft },
            Parent.Hotbar => PlaceOnHotbar(placement, entry, hotbarsTopY),
            Parent.PositionInfo => placement.Top(hud.PositionInfo.Height * below),
            Parent.Stats => placement.Top(GetTopBelowRows(below)) with { Pivot = AdPivot.TopLeft },
            _ => throw new ArgumentOutOfRangeException(nameof(entry), entry.Parent, null),
        };
        // This parent gets the placement unchanged; the error only goes to the log, and the banner
        // is still shown.
        if (entry.Parent == Parent.ProgressBarCancel)
            Logger.LogError(Logger.LogComponents.Ads, "Inappropriate parent for this location");
        Logger.Log(Logger.LogComponents.Ads, $"{entry.Parent} {placement.Pivot} {placement.Type} "
            + $"{placement.HorizontalOffset}:{placement.VerticalOffset} Fr: {placement.RefreshFrequency}");
        placement.Show(config);
    }

    private static Vector2 OnScreen(Component part) => Interface.ToScreen(part.SceneObject.Position);

    /// <summary>
    /// The result is in screen pixels. The joystick's position counts as its left edge, so its
    /// scaled width is added; for the jump button the position alone is used.
    /// </summary>
    private float GetEndOfLeftControl() => OptionsStorage.IsLeftHandedMode
        ? OnScreen(hud.JumpButton).X
        : OnScreen(hud.Joystick).X + hud.Joystick.SceneObject.LocalScale.X * hud.Joystick.Background.Width / Tools.Ratio;

    /// <summary>
    /// X and Y are percentages of the hotbar's width and height. With the strip's middle at 400 and
    /// a width of 300, an X of 0 gives 250, the left edge, and 100 gives 550.
    /// </summary>
    private BannerPlacement PlaceOnHotbar(BannerPlacement placement, Location entry, float hotbarsTopY)
    {
        float width = hud.Toolbox.Hotkeys.SceneObject.Scale.X * HotbarBacking.Width / Tools.Ratio;
        return placement
            .Left(OnScreen(hud.Toolbox.Hotkeys).X - width / 2f + width * entry.X / 100f)
            .Top(hotbarsTopY + HotbarBacking.Height / Tools.Ratio * entry.Y / 100f) with { Pivot = AdPivot.BottomLeft };
    }

    /// <summary>
    /// Armour is hidden while there is none, and then the hunger row is the one to measure from.
    /// The subtraction turns a height above the lower edge into a distance from the top: with a
    /// screen of 720, a row at 700 that is 20 high and a factor of 1, the banner starts at 40.
    /// </summary>
    private float GetTopBelowRows(float below)
    {
        StatsUIBase row = hud.ArmorUI.Enabled ? hud.ArmorUI : hud.HungerUI;
        return Screen.Height - OnScreen(row).Y + row.FirstSprite.Height / Tools.Ratio * below;
    }
}
