/*
 * Takes the message's whole body as one block of bytes and decodes it to players; a null result
 * becomes an empty list.
 */
namespace Protocol;

/// <summary>Who else is in the room.</summary>
public sealed class PlayersInfoEvent(List<PlayerInfo> players) : ClientGameEvent(S_PLAYERS_INFO)
{
    public PlayersInfoEvent() : this([])
    {
    }

    public List<PlayerInfo> PlayersInfo { get; private set; } = players;

    public override void Parse(BEBinaryParser parser) => PlayersInfo = ObjectCodec.DecodePlayers(parser.ReadBytes(ByteArrayLength)) ?? [];
}
