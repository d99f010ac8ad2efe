namespace Server.Access;

/// <summary>What an address may add in an hour to that which the server keeps for good.</summary>
internal sealed class HourlyCaps(ServerOptions options)
{
    public AddressCap Rooms { get; } = new(Limits.NewRoomsPerAddressAndHour, options);

    public AddressCap Wallets { get; } = new(Limits.NewWalletsPerAddressAndHour, options);

    public AddressCap Votes { get; } = new(Limits.VotesPerAddressAndHour, options);

    public AddressCap Reports { get; } = new(Limits.ReportsPerAddressAndHour, options);

    public AddressCap LogLines { get; } = new(Limits.LogLinesPerAddressAndHour, options);

    public void Clear() => Array.ForEach([Rooms, Wallets, Votes, Reports, LogLines], cap => cap.Clear());
}
