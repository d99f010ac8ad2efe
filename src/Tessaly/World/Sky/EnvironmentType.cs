namespace Tessaly.World;

/// <summary>What surrounds the player's eyes.</summary>
public enum EnvironmentType
{
    Air = 0,
    Water = 1,
    Lava = 2,
}
