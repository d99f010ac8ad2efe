namespace Protocol;

public enum ActionType : byte
{
    Click = 1,
    HoldStart = 2,
    HoldFinish = 3,
}

/// <summary>A gesture of a player's hand, for the others to see.</summary>
public readonly record struct PlayerAction(int PlayerId, ActionType Action);
