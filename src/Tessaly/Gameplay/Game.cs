namespace Tessaly.Gameplay;

/// <summary>Runs the game scene from its start to the way back into the menu.</summary>
public sealed partial class Game : Component
{
    /// <summary>Nothing can hurt the player while a game starts or ends.</summary>
    public static bool IsAttackOnPlayerDisabled { get; set; }
}
