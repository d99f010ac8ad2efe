namespace Tessaly.Creatures;

/// <summary>Settles into a pose, keeps busy in it for a while, and gets up again.</summary>
public sealed class ComplexIdleAnimation(string animationNameBase)
    : RepeatingAnimation([animationNameBase + "Begin"], animationNameBase + "Do", mostTimes: 3, [animationNameBase + "End"]);
