using Microsoft.Data.Sqlite;

namespace Server.Tests;

/// <summary>Keeps the server from its database until it is disposed of.</summary>
internal sealed class StalledDisk : IDisposable
{
    private readonly SqliteConnection _database;
    private readonly SqliteTransaction _lock;

    public StalledDisk(string folder)
    {
        _database = new SqliteConnection($"Data Source={Path.Combine(folder, "server.db")};Pooling=False");
        _database.Open();
        _lock = _database.BeginTransaction();
    }

    public void Dispose()
    {
        _lock.Dispose();
        _database.Dispose();
    }
}
