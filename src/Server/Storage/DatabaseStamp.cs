using System.Buffers.Binary;
using System.Globalization;
using System.Security.Cryptography;

namespace Server.Storage;

/// <summary>
/// Tells whether the newest changes, which wait in a file of their own (server.db-wal), were made to this database. SQLite
/// doesn't: where a backup was copied over the files of a server that had been killed, it would mix the two. So each start
/// gives the database a new number, which no backup has, and it also stands in a file beside it while the server runs.
/// </summary>
internal sealed class DatabaseStamp(string databasePath)
{
    // SQLite's own schema version: it counts as one that changes, and a copy made with ".backup" gets another.
    private const int Offset = 40;
    private const int LeastNumber = 1 << 20;

    private readonly string _path = databasePath + "-run";

    public bool IsOfOtherChanges() =>
        File.Exists(_path) && new FileInfo(databasePath + "-wal") is { Exists: true, Length: > 0 } && File.ReadAllText(_path) != ReadNumber();

    /// <param name="setSchemaVersion">Writes the number into the database's own file. Returns false if that has to wait.</param>
    public void Renew(Func<int, bool> setSchemaVersion)
    {
        Remove();
        int number = RandomNumberGenerator.GetInt32(LeastNumber, int.MaxValue);
        if (setSchemaVersion(number))
            File.WriteAllText(_path, number.ToString(CultureInfo.InvariantCulture));
    }

    public void Remove() => File.Delete(_path);

    private string ReadNumber()
    {
        using FileStream file = File.OpenRead(databasePath);
        byte[] header = new byte[Offset + sizeof(int)];
        file.ReadAtLeast(header, header.Length, throwOnEndOfStream: false);
        return BinaryPrimitives.ReadInt32BigEndian(header.AsSpan(Offset)).ToString(CultureInfo.InvariantCulture);
    }
}
