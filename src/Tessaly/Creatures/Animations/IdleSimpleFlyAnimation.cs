namespace Tessaly.Creatures;

/// <summary>Flutters some times.</summary>
public sealed class IdleSimpleFlyAnimation() : RepeatingAnimation([], "Fly", mostTimes: 5, []);
