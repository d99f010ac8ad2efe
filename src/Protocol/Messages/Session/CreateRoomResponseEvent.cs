namespace Protocol;

/// <summary>The token with which the new room's world is uploaded.</summary>
public sealed class CreateRoomResponseEvent() : ClientGameEvent(S_CREATE_ROOM_RESP)
{
    public string UploadToken { get; private set; } = "";

    public override void Parse(BEBinaryParser parser) => UploadToken = IOUtils.GetString(parser, ByteArrayLength);
}
