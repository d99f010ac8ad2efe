/*
 * Uses up the hourly and simultaneous shares of one address and checks that others still get
 * theirs. Limits are switched on for loopback too, since all the peers connect from this machine.
 */
using System.Net.Sockets;

namespace Server.Tests;

/// <summary>A stranger at one address uses up that address's share, and nobody else's.</summary>
public sealed class AddressLimitTests() : ServerTest(limitsLoopback: true)
{
    [FactNotOn("macOS", NoOtherMachine)]
    public async Task Invented_devices_get_only_so_many_wallets()
    {
        Peer stranger = Connect(OtherMachine);
        for (int device = 0; device < Limits.NewWalletsPerAddressAndHour; device++)
            Assert.Equal(0, await SaveWallet(stranger, $"{device}"));
        Assert.Equal(ERROR_SAVE_PURCHASES_FAILED, await SaveWallet(stranger, "one more"));
        // Device 0 already has a wallet, so saving it again takes nothing from the share.
        Assert.Equal(0, await SaveWallet(stranger, "0"));
        Assert.Equal(0, await SaveWallet(Connect(), "one more"));
    }

    [Fact]
    public async Task Names_that_are_taken_use_up_no_rooms()
    {
        Peer ann = await Host("Ann", "Hut");
        // One less than the limit, as "Hut" has used one. If refused names counted, the share
        // would be gone and "Den" would fail.
        for (int room = 1; room < Limits.NewRoomsPerAddressAndHour; room++)
            Assert.Equal(ERROR_CREATE_ROOM_NAME_EXISTS, (await ann.Create("hut")).Error);
        Assert.Equal(0, (await ann.Create("Den")).Error);
        Assert.Equal(0, (await ann.Create("Cave")).Error);
    }

    [FactNotOn("macOS", NoOtherMachine)]
    public async Task Idle_connections_leave_the_web_port_to_others()
    {
        List<TcpClient> idle = [];
        // Opens one connection more than allowed.
        for (int connection = 0; connection <= Limits.ConnectionsPerAddress; connection++)
        {
            idle.Add(new TcpClient(new IPEndPoint(OtherMachine, 0)));
            await idle[^1].ConnectAsync(IPAddress.Loopback, WebPort);
        }
        // A read that returns 0 means that the server closed that connection.
        Task<int> closed = await Task.WhenAny(idle.Select(client => client.GetStream().ReadAsync(new byte[1]).AsTask())).WaitAsync(Peer.Patience);
        Assert.Equal(0, await closed);
        await Host("Ann", "Hut");
        idle.ForEach(client => client.Dispose());
    }

    private static async Task<int> SaveWallet(Peer peer, string device)
    {
        // Logging in again on the same connection changes its device.
        await peer.LogIn("", device);
        return (await peer.Ask<SavePurchasedItemResponseEvent>(EventFactory.SavePurchasedItems(0, "{}"))).Error;
    }
}
