using Server.Access;

namespace Server.Storage;

/// <summary>The copies of wallets, and the reports about players.</summary>
internal sealed class PlayerStore(Database database)
{
    public Task SaveWallet(string device, string text) => database.Run("INSERT OR REPLACE INTO wallets VALUES ($1, $2)", device, text);

    /// <summary>Empty for a device that has never saved one.</summary>
    public async Task<string> LoadWallet(string device)
    {
        string text = "";
        await database.Query("SELECT text FROM wallets WHERE device = $1", row => text = row.GetString(0), device);
        return text;
    }

    public Task AddReport(string room, Player reported, Player reporter, string text) => database.Run(
        "INSERT INTO reports (room, name, device, address, reporter_name, reporter_device, text) VALUES ($1, $2, $3, $4, $5, $6, $7)",
        room, reported.Name, reported.Device, reported.Address.ToString(), reporter.Name, reporter.Device, text);
}
