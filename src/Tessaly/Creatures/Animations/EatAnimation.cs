namespace Tessaly.Creatures;

/// <summary>Lowers the head, takes some bites, and lifts it.</summary>
public sealed class EatAnimation() : RepeatingAnimation(["EatBegin"], "EatDo", mostTimes: 5, ["EatEnd"]);
