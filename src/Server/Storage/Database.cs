/*
 * Callers on other threads put statements into a blocking queue, and one long-running task takes
 * them out, runs them over a single connection in batches and then completes the callers' tasks.
 * The constructor first checks an existing file, then sets up schema and stamp over that same
 * connection, which has no lock, so the worker may start only after that. An exception in a
 * statement or a row callback ends the worker for good: open tasks are cancelled, later ones too,
 * and the error itself appears in Completion. Disposal closes the queue, lets the worker drain it
 * and only then removes the stamp.
 */
using System.Collections.Concurrent;
using Microsoft.Data.Sqlite;

namespace Server.Storage;

/// <summary>
/// SQLite on a thread of its own. Statements run in the order in which they were given, many in one transaction, and a task
/// ends only when its statement is on the disk. Arguments are $1, $2 and so on.
/// </summary>
internal sealed class Database : IAsyncDisposable
{
    /// <summary>
    /// Runs at each start, hence IF NOT EXISTS. AUTOINCREMENT maintains sqlite_sequence, from which
    /// RoomStore reads the last id, and the key order of cells (room, x, z, y) is the order in
    /// which LoadChanges pages.
    /// </summary>
    private const string Schema = """
        PRAGMA journal_mode = WAL;
        PRAGMA synchronous = FULL;
        PRAGMA user_version = 1; -- Written at every start, so that a read-only file fails now and not with the first player.
        CREATE TABLE IF NOT EXISTS rooms (
            id INTEGER PRIMARY KEY AUTOINCREMENT, name TEXT NOT NULL UNIQUE COLLATE NOCASE, owner TEXT NOT NULL, password BLOB,
            read_only INTEGER NOT NULL, chunks_x INTEGER NOT NULL, chunks_z INTEGER NOT NULL, entrances INTEGER NOT NULL DEFAULT 0);
        CREATE TABLE IF NOT EXISTS cells (
            room INTEGER REFERENCES rooms ON DELETE CASCADE, x INTEGER, z INTEGER, y INTEGER, type INTEGER NOT NULL, data INTEGER NOT NULL,
            PRIMARY KEY (room, x, z, y)) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS likes (
            room INTEGER REFERENCES rooms ON DELETE CASCADE, device TEXT, vote INTEGER NOT NULL, PRIMARY KEY (room, device)) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS wallets (device TEXT PRIMARY KEY, text TEXT NOT NULL);
        CREATE TABLE IF NOT EXISTS reports (
            time TEXT NOT NULL DEFAULT CURRENT_TIMESTAMP, room TEXT NOT NULL, name TEXT NOT NULL, device TEXT NOT NULL, address TEXT NOT NULL,
            reporter_name TEXT NOT NULL, reporter_device TEXT NOT NULL, text TEXT NOT NULL);
        """;

    /// <summary>A kill loses what is not committed yet.</summary>
    private static readonly TimeSpan LongestTransaction = TimeSpan.FromMilliseconds(100);

    private readonly BlockingCollection<Statement> _waiting = [];
    /// <summary>
    /// Keyed by SQL text and kept until the end, so values belong in the arguments: texts with
    /// values in them would add a command each time.
    /// </summary>
    private readonly Dictionary<string, SqliteCommand> _commands = [];
    private readonly SqliteConnection _connection;
    private readonly DatabaseStamp _stamp;

    /// <exception cref="ServerException">The database is damaged. Nothing has been written to it.</exception>
    public Database(string path)
    {
        // Both checks must come before the writable connection, because opening that one may
        // already carry changes from server.db-wal into the file.
        _stamp = new DatabaseStamp(path);
        if (File.Exists(path))
            Check(path);
        _connection = Open(path, SqliteOpenMode.ReadWriteCreate);
        Execute(new Statement(Schema, []));
        _stamp.Renew(SetSchemaVersion);
        Completion = Task.Factory.StartNew(Work, TaskCreationOptions.LongRunning);
    }

    /// <summary>Ends when the database is disposed, or fails with the first statement that does.</summary>
    public Task Completion { get; }

    /// <summary>Runs a statement that nobody waits for.</summary>
    public void Post(string sql, params object?[] arguments) => Add(new Statement(sql, arguments));

    public Task Run(string sql, params object?[] arguments) => Query(sql, _ => { }, arguments);

    /// <summary>Calls <paramref name="readRow"/> for each row, on the database's thread.</summary>
    public Task Query(string sql, Action<SqliteDataReader> readRow, params object?[] arguments)
    {
        // Without this option SetResult would run the awaiting caller's code on the worker's
        // thread and hold up the statements behind it.
        var done = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        Add(new Statement(sql, arguments, readRow, done));
        return done.Task;
    }

    public async ValueTask DisposeAsync()
    {
        _waiting.CompleteAdding();
        await Completion.ConfigureAwait(false);
        // Not reached if the worker failed, since the await throws. The stamp then stays for the
        // next start to compare.
        _stamp.Remove();
    }

    private static SqliteConnection Open(string path, SqliteOpenMode mode)
    {
        // SQLite ignores ON DELETE CASCADE unless foreign keys are switched on for the connection.
        // Without pooling, disposing really closes the file.
        var connection = new SqliteConnection(
            new SqliteConnectionStringBuilder { DataSource = path, Mode = mode, ForeignKeys = true, Pooling = false }.ToString());
        connection.Open();
        return connection;
    }

    private void Check(string path)
    {
        if (_stamp.IsOfOtherChanges())
        {
            throw new ServerException($"The database {path} isn't the one to which the changes in server.db-wal beside it were made. If you put a "
                + "backup in its place, delete server.db-wal to use the backup as it is. If you replaced neither or both, delete server.db-run, "
                + "and nothing is lost. Then start again.");
        }
        if (!IsWhole(path))
            throw new ServerException($"The database {path} is damaged. Restore the folder from a backup.");
    }

    private static bool IsWhole(string path)
    {
        try
        {
            // A first start that was cut short leaves a journal, which only a connection that may write can roll back.
            using SqliteConnection reader = Open(path, File.Exists(path + "-journal") ? SqliteOpenMode.ReadWrite : SqliteOpenMode.ReadOnly);
            using var check = new SqliteCommand("PRAGMA integrity_check(1)", reader);
            return check.ExecuteScalar() is "ok";
        }
        catch (SqliteException failure) when (failure.SqliteErrorCode is SQLitePCL.raw.SQLITE_CORRUPT or SQLitePCL.raw.SQLITE_NOTADB)
        {
            // Only these two codes mean damage; other errors, such as a locked file, go on to the
            // caller.
            return false;
        }
    }

    /// <summary>
    /// Returns true only if the checkpoint reports 0 for busy. The number goes to the write-ahead
    /// log first, but DatabaseStamp reads it from the bytes of the main file, so it must be moved
    /// there.
    /// </summary>
    private bool SetSchemaVersion(int version)
    {
        bool isInFile = false;
        Execute(new Statement($"PRAGMA schema_version = {version}", []));
        Execute(new Statement("PRAGMA wal_checkpoint(TRUNCATE)", [], row => isInFile = row.GetInt32(0) == 0));
        return isInFile;
    }

    private void Add(Statement statement)
    {
        try
        {
            _waiting.Add(statement);
        }
        catch (InvalidOperationException)
        {
            statement.Done?.SetCanceled(); // The server is on its way down.
        }
    }

    private void Work()
    {
        List<Statement> batch = [];
        try
        {
            foreach (Statement first in _waiting.GetConsumingEnumerable())
            {
                Deadline end = Deadline.After(LongestTransaction);
                Execute(new Statement("BEGIN IMMEDIATE", []));
                // TryTake doesn't wait: a lone statement is committed at once, while with three
                // more queued all four share a commit. The time limit is checked between
                // statements, so one slow statement can exceed it.
                for (Statement? next = first; next is not null; next = !end.HasPassed && _waiting.TryTake(out next) ? next : null)
                {
                    // Added before it runs, so that a statement that throws is among those
                    // cancelled below.
                    batch.Add(next);
                    Execute(next);
                }
                Execute(new Statement("COMMIT", []));
                batch.ForEach(statement => statement.Done?.SetResult());
                batch.Clear();
            }
        }
        finally
        {
            // Closing the queue comes first; otherwise a statement added after the loop below
            // would leave its caller waiting forever.
            _waiting.CompleteAdding();
            foreach (Statement lost in batch.Concat(_waiting))
                lost.Done?.SetCanceled();
            _connection.Dispose();
        }
    }

    private void Execute(Statement statement)
    {
        if (!_commands.TryGetValue(statement.Sql, out SqliteCommand? command))
            _commands[statement.Sql] = command = new SqliteCommand(statement.Sql, _connection);
        // The command is shared by calls with the same text and still holds the previous call's
        // values.
        command.Parameters.Clear();
        foreach ((int index, object? argument) in statement.Arguments.Index())
            command.Parameters.AddWithValue($"${index + 1}", argument ?? DBNull.Value);
        using SqliteDataReader rows = command.ExecuteReader();
        // A text may hold several statements, as Schema does, and NextResult moves on to the later
        // ones.
        do
        {
            while (rows.Read())
                statement.ReadRow?.Invoke(rows);
        }
        while (rows.NextResult());
    }

    /// <summary>
    /// Post leaves ReadRow and Done null, so its rows are dropped and its caller learns of no
    /// failure.
    /// </summary>
    private sealed record Statement(string Sql, object?[] Arguments, Action<SqliteDataReader>? ReadRow = null, TaskCompletionSource? Done = null);
}
