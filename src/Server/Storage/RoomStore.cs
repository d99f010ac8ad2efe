using Server.Rooms;

namespace Server.Storage;

/// <summary>Rooms with their changed cells and their likes.</summary>
internal sealed class RoomStore(Database database)
{
    /// <summary>The highest id that a room ever had, also a removed one.</summary>
    public async Task<int> LastId()
    {
        int id = 0;
        await database.Query("SELECT seq FROM sqlite_sequence WHERE name = 'rooms'", row => id = row.GetInt32(0));
        return id;
    }

    public async Task<List<StoredRoom>> LoadRooms()
    {
        List<StoredRoom> rooms = [];
        await database.Query("""
            SELECT id, name, owner, password, read_only, chunks_x, chunks_z, entrances, (SELECT total(vote) FROM likes WHERE room = id)
            FROM rooms
            """, row => rooms.Add(new StoredRoom(
                new RoomDetails(row.GetInt32(0), row.GetString(1), row.GetString(2), row.GetValue(3) as byte[], row.GetBoolean(4)),
                new WorldSize(row.GetInt32(5), row.GetInt32(6)),
                Entrances: row.GetInt32(7),
                Rating: row.GetInt32(8))));
        return rooms;
    }

    public void Add(RoomDetails room, WorldSize size) => database.Post(
        "INSERT INTO rooms (id, name, owner, password, read_only, chunks_x, chunks_z) VALUES ($1, $2, $3, $4, $5, $6, $7)",
        room.Id, room.Name, room.Owner, room.Password, room.IsReadOnly, size.ChunksX, size.ChunksZ);

    /// <summary>Returns the id that the room had, or null if there was none of that name.</summary>
    public async Task<int?> Remove(string name)
    {
        int? id = null;
        await database.Query("DELETE FROM rooms WHERE name = $1 RETURNING id", row => id = row.GetInt32(0), name);
        return id;
    }

    public void SetEntrances(int room, int entrances) => database.Post("UPDATE rooms SET entrances = $2 WHERE id = $1", room, entrances);

    public Task SaveChange(int room, Cell cell, Block block) =>
        database.Run("INSERT OR REPLACE INTO cells VALUES ($1, $2, $3, $4, $5, $6)", room, cell.X, cell.Z, cell.Y, block.Type, block.Data);

    /// <summary>Returns null for a cell that is as it was uploaded.</summary>
    public async Task<Block?> LoadChange(int room, Cell cell)
    {
        Block? block = null;
        await database.Query("SELECT type, data FROM cells WHERE (room, x, z, y) = ($1, $2, $3, $4)",
            row => block = new Block(row.GetByte(0), row.GetByte(1)), room, cell.X, cell.Z, cell.Y);
        return block;
    }

    /// <summary>
    /// Reads the next changed cells after one, or the first ones. A room can have millions: a page at a time lets the
    /// statements of all others through between.
    /// </summary>
    public async Task<List<BlockInfo>> LoadChanges(int room, BlockInfo? last)
    {
        List<BlockInfo> page = [];
        await database.Query(
            "SELECT x, y, z, type, data FROM cells WHERE room = $1 AND (x, z, y) > ($2, $3, $4) ORDER BY x, z, y LIMIT $5",
            row => page.Add(BlockInfo.At(row.GetInt16(0), row.GetInt16(1), row.GetInt16(2), row.GetByte(3), row.GetByte(4))),
            room, last?.WorldX ?? -1, last?.WorldZ ?? -1, last?.Y ?? -1, Limits.BlocksPerPage);
        return page;
    }

    /// <summary>Tells the new rating through <paramref name="rated"/>, in the order of the votes.</summary>
    public Task Vote(int room, string device, int vote, Action<int> rated)
    {
        database.Post("INSERT OR REPLACE INTO likes VALUES ($1, $2, $3)", room, device, vote);
        return database.Query("SELECT total(vote) FROM likes WHERE room = $1", row => rated(row.GetInt32(0)), room);
    }
}
