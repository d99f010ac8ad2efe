namespace Tessaly.Creatures;

/// <summary>What a task needs of its creature. Tasks of one scheduler that need the same exclude each other.</summary>
[Flags]
public enum TaskMutex
{
    None = 0,
    Move = 1,
    Look = 2,
    Jump = 4,
}
