using Microsoft.Data.Sqlite;

namespace Server.Tests;

/// <summary>Makes the first room one in which more was built than players could build during a test.</summary>
internal static class LargeRoom
{
    public const int Cells = 200_000;

    public static async Task Fill(string folder)
    {
        await using var database = new SqliteConnection($"Data Source={Path.Combine(folder, "server.db")};Pooling=False");
        database.Open();
        await using var fill = new SqliteCommand($"""
            WITH RECURSIVE cell(n) AS (SELECT 0 UNION ALL SELECT n + 1 FROM cell LIMIT {Cells})
            INSERT INTO cells SELECT 1, n / 8192, n / 128 % 64, n % 128, 1, 0 FROM cell
            """, database);
        await fill.ExecuteNonQueryAsync();
    }
}
