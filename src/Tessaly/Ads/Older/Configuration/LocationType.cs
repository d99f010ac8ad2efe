/*
 * Names the screens that location entries are written for; the parser reads them by member name,
 * so renaming one makes texts that use it fail.
 */
namespace Tessaly.Ads;

/// <summary>The screens that can hold an ad.</summary>
public enum LocationType
{
    /// <summary>
    /// When a cached full-screen ad is asked for, this stands for any screen.
    /// </summary>
    None = 0,
    MainMenu = 1,
    Options = 2,
    Help = 3,
    SelectWorld = 4,
    CreateWorld = 5,
    ProgressBar = 6,
    HUDCreative = 7,
    HUDSurvival = 8,
    HUDMultiplayer = 9,
    MultiplayerSelectMap = 10,
    PlayersList = 11,
    ReportAbuse = 12,
    UploadWorld = 13,
    SearchWorld = 14,
    Inventory = 15,
    Craft = 16,
    Armor = 17,
    Furnace = 18,
    Chest = 19,
    GameMenu = 20,
}
