namespace Protocol;

/// <summary>Another player has a new name or skin.</summary>
public sealed class UpdatePlayerInfoResponse() : ClientGameEvent(SB_PLAYER_UPDATED)
{
    public override void Parse(BEBinaryParser parser) => Player = ObjectCodec.DecodeInfo(parser);
}
