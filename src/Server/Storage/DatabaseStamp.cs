using System.Buffers.Binary;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;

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

    /// <summary>Each VACUUM and each new index of the owner's raises the number in the database by one.</summary>
    private const int MostRaises = 1000;

    // "VACUUM INTO" raises it too, in a copy that isn't set up for a server.db-wal.
    private const int FormatOffset = 18;
    private const int FormatWithWal = 2;

    private readonly string _path = databasePath + "-run";

    /// <summary>A file without a number tells nothing: a power failure during a start leaves one.</summary>
    public bool IsOfOtherChanges() =>
        File.Exists(_path) && new FileInfo(databasePath + "-wal") is { Exists: true, Length: > 0 }
        && int.TryParse(File.ReadAllText(_path), CultureInfo.InvariantCulture, out int number) && !HasNumber(number);

    /// <param name="setSchemaVersion">Writes the number into the database's own file. Returns false if that has to wait.</param>
    public void Renew(Func<int, bool> setSchemaVersion)
    {
        // Emptied and not deleted: after a power failure a deleted file may be back, beside a database with the new number.
        Write("");
        int number = RandomNumberGenerator.GetInt32(LeastNumber, int.MaxValue);
        if (setSchemaVersion(number))
            Write(number.ToString(CultureInfo.InvariantCulture));
        else
            Remove(); // Earlier versions take an empty file for the number of another database.
    }

    public void Remove() => File.Delete(_path);

    private void Write(string text)
    {
        using FileStream file = File.Create(_path);
        file.Write(Encoding.ASCII.GetBytes(text));
        file.Flush(flushToDisk: true);
    }

    private bool HasNumber(int number)
    {
        using FileStream file = File.OpenRead(databasePath);
        byte[] header = new byte[Offset + sizeof(int)];
        file.ReadAtLeast(header, header.Length, throwOnEndOfStream: false);
        return header[FormatOffset] == FormatWithWal && BinaryPrimitives.ReadInt32BigEndian(header.AsSpan(Offset)) - number is >= 0 and <= MostRaises;
    }
}
