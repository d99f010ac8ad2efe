using Server.Storage;

namespace Server.Tests;

/// <summary>Makes the first room one in which more was built than players could build during a test.</summary>
internal static class LargeRoom
{
    public const int Cells = 200_000;

    public static async Task Fill(string folder)
    {
        await using var database = new Database(Path.Combine(folder, "server.db"));
        await database.Run("""
            WITH RECURSIVE cell(n) AS (SELECT 0 UNION ALL SELECT n + 1 FROM cell LIMIT $1)
            INSERT INTO cells SELECT 1, n / 8192, n / 128 % 64, n % 128, 1, 0 FROM cell
            """, Cells);
    }
}
