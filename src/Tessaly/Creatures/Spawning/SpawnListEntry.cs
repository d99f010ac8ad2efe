namespace Tessaly.Creatures;

/// <summary>A kind of creature, by the id of its template, with its weight and the sizes of its groups.</summary>
public sealed record SpawnListEntry(string MobId, int ItemWeight, int MinGroupCount, int MaxGroupCount);
