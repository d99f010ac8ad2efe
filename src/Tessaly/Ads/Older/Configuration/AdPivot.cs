namespace Tessaly.Ads;

/// <summary>The edge or corner of the screen at which a banner sits.</summary>
public enum AdPivot
{
    None = -1,
    TopCentered = 0,
    TopLeft = 1,
    TopRight = 2,
    BottomCentered = 3,
    BottomLeft = 4,
    BottomRight = 5,
    MiddleCentered = 6,
    MiddleLeft = 7,
    MiddleRight = 8,
}
