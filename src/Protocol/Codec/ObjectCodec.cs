/*
 * Turns cameras, players, actions, block changes and room lists into bytes and back, field by
 * field in a fixed order. Nothing in the bytes names a field, so an Encode method and its decoder
 * have to change together. Writers append to a buffer from PreparePackBuffer, and
 * ByteBufferToArray copies the result out; decoders advance the reader that they are given. Larger
 * records are built from smaller ones, as a player is from its info and a camera. Lists are read
 * until nothing remains, so their reader must end where the list does.
 */
namespace Protocol;

/// <summary>The byte layouts of the records that travel in bodies.</summary>
public static class ObjectCodec
{
    /// <summary>
    /// Five 16-bit numbers and two bytes: 5 * 2 + 2 = 12. DecodeBlocks divides by it, so it has to
    /// follow a change of the block layout.
    /// </summary>
    public const int BlockRecordSize = 12;

    public static BEBinaryWriter PreparePackBuffer() => new(new MemoryStream());

    /// <summary>Returns what was written up to the writer's position.</summary>
    public static byte[] ByteBufferToArray(BEBinaryWriter writer)
    {
        // The cast needs a writer over a MemoryStream, such as PreparePackBuffer returns.
        var buffer = (MemoryStream)writer.BaseStream;
        // GetBuffer hands out the whole backing array, which can be longer than its content. The
        // range copies just the written part, so the result no longer depends on the writer.
        return buffer.GetBuffer()[..(int)buffer.Position];
    }

    /// <summary>
    /// Reads the segment's own array without copying it, so the bytes must stay unchanged until
    /// decoding is done. A default segment has no array and gives an empty reader.
    /// </summary>
    public static BEBinaryReader PrepareUnpackBuffer(ArraySegment<byte> bytes) =>
        new(new MemoryStream(bytes.Array ?? [], bytes.Offset, bytes.Count, writable: false));

    /// <summary>Writes a camera as it is: the sender has turned its position into map space.</summary>
    public static void Encode(BEBinaryWriter writer, MultiplayerCamera camera)
    {
        writer.Write(camera.PlayerId);
        Encode(writer, camera.At);
        Encode(writer, camera.Eye);
        // Keeps the place of a third vector. With it a camera takes 4 + 3 * 12 = 40 bytes.
        Encode(writer, Vector3.Zero);
    }

    /// <summary>Reads a camera and turns its position into scene space, where x is mirrored and blocks are centred.</summary>
    public static MultiplayerCamera DecodeCamera(BEBinaryReader reader)
    {
        int playerId = reader.ReadInt32();
        Vector3 at = DecodeVector(reader);
        Vector3 eye = DecodeVector(reader);
        // The third vector is read only to move on to whatever follows the camera.
        DecodeVector(reader);
        // A position of (10, 5, 7) becomes (-9.5, 5, 6.5). Encode doesn't undo this, so a camera
        // that is encoded and decoded again comes back changed.
        return new MultiplayerCamera(playerId, new Vector3(0.5f - at.X, at.Y, at.Z - 0.5f), eye);
    }

    /// <summary>Writes a player without the camera.</summary>
    public static void EncodeInfo(BEBinaryWriter writer, PlayerInfo player)
    {
        writer.Write(player.Id);
        BufferUtils.WriteStr(writer, player.Name);
        // Skin ids travel in 16 bits: only those from -32768 to 32767 come back as they were.
        writer.Write((short)player.SkinId);
    }

    /// <summary>
    /// Initializers run in the order in which they are written, so their order here is the order of
    /// the bytes. An empty name comes back as null.
    /// </summary>
    public static PlayerInfo DecodeInfo(BEBinaryReader reader) =>
        new() { Id = reader.ReadInt32(), Name = BufferUtils.ReadStr(reader), SkinId = reader.ReadInt16() };

    public static void Encode(BEBinaryWriter writer, PlayerInfo player)
    {
        EncodeInfo(writer, player);
        // Decode expects a camera, so a missing one is written as 40 zero bytes. It comes back as
        // a camera at (0.5, 0, -0.5), not as null.
        Encode(writer, player.Camera ?? default);
    }

    public static PlayerInfo Decode(BEBinaryReader reader)
    {
        PlayerInfo player = DecodeInfo(reader);
        player.Camera = DecodeCamera(reader);
        return player;
    }

    /// <summary>Reads players to the end of the bytes; null if there are none.</summary>
    public static List<PlayerInfo>? DecodePlayers(byte[]? bytes)
    {
        if (bytes is null or [])
            return null;
        using var parser = new BEBinaryParser(new MemoryStream(bytes)) { PackageLength = bytes.Length };
        List<PlayerInfo> players = [];
        while (parser.Remaining > 0)
            players.Add(Decode(parser));
        return parser.Check() ? players : throw new EndOfStreamException("The list ends within a player.");
    }

    public static void Encode(BEBinaryWriter writer, PlayerAction action)
    {
        writer.Write(action.PlayerId);
        writer.Write((byte)action.Action);
    }

    /// <summary>
    /// The cast doesn't check the byte, so a number without a name in ActionType gets through.
    /// </summary>
    public static PlayerAction DecodeAction(BEBinaryReader reader) => new(reader.ReadInt32(), (ActionType)reader.ReadByte());

    /// <summary>Writes a cell and its new block, without the previous one.</summary>
    public static void Encode(BEBinaryWriter writer, BlockInfo block)
    {
        writer.Write(block.X);
        writer.Write(block.Y);
        writer.Write(block.Z);
        writer.Write(block.ChunkX);
        writer.Write(block.ChunkZ);
        writer.Write(block.BlockType);
        writer.Write(block.BlockData);
    }

    /// <summary>
    /// Arguments are evaluated from left to right, so the order of the constructor's parameters is
    /// the order of the bytes.
    /// </summary>
    public static BlockInfo DecodeBlockInfo(BEBinaryReader reader) =>
        new(reader.ReadInt16(), reader.ReadInt16(), reader.ReadInt16(), reader.ReadInt16(), reader.ReadInt16(), reader.ReadByte(), reader.ReadByte());

    public static void Encode(BEBinaryWriter writer, ModifiedBlockPack page)
    {
        // No count of blocks is written. The reader derives it: 36 bytes after these two numbers
        // are 3 blocks.
        writer.Write(page.CurPacket);
        writer.Write(page.PacketCount);
        foreach (BlockInfo block in page.Blocks)
            Encode(writer, block);
    }

    public static ModifiedBlockPack DecodeBlocks(BEBinaryReader reader)
    {
        (int curPacket, int packetCount) = (reader.ReadInt32(), reader.ReadInt32());
        // Tested before a block is decoded: 30 remaining bytes would be two blocks and 6 bytes
        // over. EventParser reports the exception as a corrupt message.
        if (reader.Remaining % BlockRecordSize != 0)
            throw new EndOfStreamException("The page ends within a block.");
        List<BlockInfo> blocks = new(reader.Remaining / BlockRecordSize);
        while (reader.Remaining > 0)
            blocks.Add(DecodeBlockInfo(reader));
        return new ModifiedBlockPack(blocks, curPacket, packetCount);
    }

    public static void Encode(BEBinaryWriter writer, RoomsPacket page)
    {
        writer.Write(page.CurPacket);
        writer.Write(page.PacketCount);
        writer.Write(page.InitRoomlistSize);
        writer.Write((byte)page.SortType);
        foreach (RoomPack room in page.Rooms)
            Encode(writer, room);
    }

    public static RoomsPacket DecodeRoomsPacket(BEBinaryReader reader)
    {
        var page = new RoomsPacket
        {
            CurPacket = reader.ReadInt32(),
            PacketCount = reader.ReadInt32(),
            InitRoomlistSize = reader.ReadInt16(),
            SortType = (RoomType)reader.ReadByte(),
        };
        // Rooms differ in length with their names, so their number can't be computed beforehand as
        // it is for blocks.
        while (reader.Remaining > 0)
            page.Rooms.Add(DecodeRoom(reader));
        return page;
    }

    private static void Encode(BEBinaryWriter writer, RoomPack room)
    {
        writer.Write(room.Id);
        // Counted in UTF-8 bytes, unlike a player's name, which BufferUtils counts in characters.
        // A name of more than 32767 bytes throws.
        NIOUtils.PutStr(writer, room.Name);
        writer.Write(room.HasPassword);
        writer.Write(room.UserCount);
        writer.Write(room.MaxUserCount);
        writer.Write(room.EntrancesNumber);
        writer.Write(room.Rating);
        writer.Write(room.IsReadOnly);
    }

    /// <summary>
    /// The flags are true for a byte of 1 only; other values count as false.
    /// </summary>
    private static RoomPack DecodeRoom(BEBinaryReader reader) => new()
    {
        Id = reader.ReadInt32(),
        Name = NIOUtils.GetStr(reader),
        HasPassword = reader.ReadByte() == 1,
        UserCount = reader.ReadInt16(),
        MaxUserCount = reader.ReadInt16(),
        EntrancesNumber = reader.ReadInt32(),
        Rating = reader.ReadInt32(),
        IsReadOnly = reader.ReadByte() == 1,
    };

    private static void Encode(BEBinaryWriter writer, Vector3 vector)
    {
        writer.Write(vector.X);
        writer.Write(vector.Y);
        writer.Write(vector.Z);
    }

    private static Vector3 DecodeVector(BEBinaryReader reader) => new(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());
}
