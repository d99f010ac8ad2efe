namespace Tessaly.Foundation;

/// <summary>An item with its weight in a random pick.</summary>
public readonly record struct ProbabilityItemF<T>(T Item, float Probability);

/// <summary>An item with its weight in a random pick, in whole numbers.</summary>
public readonly record struct ProbabilityItemI<T>(T Item, int Probability);
