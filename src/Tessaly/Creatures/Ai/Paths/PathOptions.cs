namespace Tessaly.Creatures;

/// <summary>What a creature says about itself when it asks for a path.</summary>
public readonly record struct PathOptions(
    float SearchRange, bool CanPassOpenWoodenDoors, bool CanPassClosedWoodenDoors, bool AvoidsWater, bool CanSwim);
