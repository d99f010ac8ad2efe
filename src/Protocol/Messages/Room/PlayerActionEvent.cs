namespace Protocol;

/// <summary>Another player builds, or starts or stops digging.</summary>
public sealed class PlayerActionEvent() : ClientGameEvent(S_PLAYER_ACTION)
{
    public PlayerAction PlayerAction { get; private set; }

    public override void Parse(BEBinaryParser parser) => PlayerAction = ObjectCodec.DecodeAction(parser);
}
