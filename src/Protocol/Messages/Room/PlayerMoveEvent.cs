namespace Protocol;

/// <summary>Another player has moved or turned.</summary>
public sealed class PlayerMoveEvent() : ClientGameEvent(S_PLAYER_MOVE)
{
    public MultiplayerCamera Camera { get; private set; }

    public override void Parse(BEBinaryParser parser) => Camera = ObjectCodec.DecodeCamera(parser);
}
