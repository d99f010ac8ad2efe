namespace Tessaly.Ads;

/// <summary>What a banner is placed beside.</summary>
public enum Parent
{
    None = 0,
    ProgressBarCancel = 1,
    MenuButton = 2,
    ChatButton = 3,
    Hotbar = 4,
    PositionInfo = 5,
    Stats = 6,
}
