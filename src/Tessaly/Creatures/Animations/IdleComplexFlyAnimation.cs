namespace Tessaly.Creatures;

/// <summary>Spreads the wings, beats them some times, and folds them.</summary>
public sealed class IdleComplexFlyAnimation() : RepeatingAnimation(["FlyBegin"], "Fly", mostTimes: 5, ["FlyEnd"]);
