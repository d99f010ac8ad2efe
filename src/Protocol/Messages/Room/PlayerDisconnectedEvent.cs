namespace Protocol;

/// <summary>Another player has left the room.</summary>
public sealed class PlayerDisconnectedEvent() : ClientGameEvent(S_PLAYER_DISCONNECTED)
{
    public int EnemyId { get; private set; }

    public override void Parse(BEBinaryParser parser) => EnemyId = parser.ReadInt32();
}
