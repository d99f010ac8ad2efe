/*
 * Fills Player from the body, including name, skin and the camera in scene space.
 */
namespace Protocol;

/// <summary>Another player has arrived.</summary>
public sealed class PlayerJoinedRoomEvent() : ClientGameEvent(SB_PLAYER_JOINED_ROOM)
{
    public override void Parse(BEBinaryParser parser) => Player = ObjectCodec.Decode(parser);
}
