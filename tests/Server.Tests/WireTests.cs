/*
 * Plays the protocol over plain TCP, with requests and expected answers spelled out as hexadecimal
 * digits and quoted ASCII. The first test takes Ann and Bo through login, room, building, chat and
 * departure on one server; the second listens on connections that send nothing. Wire frames the
 * requests and reads the answers one by one. Expect compares the very next frame that isn't a
 * heartbeat, so the script fixes the order of messages on each connection, and a step can't be
 * moved or left out alone.
 */
using System.Net.Sockets;

namespace Server.Tests;

/// <summary>A whole game in bytes written out by hand: a mistake in the codec that both sides share would cancel out.</summary>
public sealed class WireTests : ServerTest
{
    private const string Zeros = "00000000 00000000 00000000";
    private const string Ones = "3F800000 3F800000 3F800000";
    /// <summary>
    /// Big-endian floats: 41280000 is 10.5, 42800000 is 64 and 40600000 is 3.5, the place that
    /// Peer.Arrive sends, too.
    /// </summary>
    private const string Place = "41280000 42800000 40600000";
    private const string Ahead = "00000000 00000000 3F800000";

    [Fact]
    public async Task Two_players_play_byte_for_byte()
    {
        using var ann = new Wire(IPAddress.Loopback, Port);
        using var bo = new Wire(IPAddress.Loopback, Port);
        ann.Send(21, "0001'M' 0000001C");
        await ann.Expect("16 00 00000000", "");
        ann.Send(1, "0003'Ann' 0102 0003'2.9' 0002'11' 0002'PC' 0002'OS' 0000 0001'M'");
        string annId = await ann.ExpectLogin("0003'Ann' 00");
        ann.Send(24, "01 00000000");
        await ann.Expect("19 00 00000000", "00000000 00000001 0000 01");
        ann.Send(14, "0003'Hut' 0002'pw' 01");
        byte[] created = await ann.Next();
        // The first 20 bytes are known beforehand: 8 of header, and 12 before the body. The body
        // is the upload token of 0x20 = 32 characters, so the payload has 12 + 32 = 0x2C bytes.
        Assert.Equal(Hex.Bytes("0000001C 0000002C 0F 00 00000000 0000 00000020"), created[..20]);
        Assert.Equal("OK", await Packages.Upload(WebPort, System.Text.Encoding.ASCII.GetString(created[20..]), Packages.World));
        ann.Send(37, $"00000063 {Ones} {Place} {Zeros}");
        await ann.Expect("26 00 00000000", "");
        await ann.Expect("2D 00 00000000", "");
        ann.Send(27, "0003 0040 000F 0002 0001 C8 05 01 00");
        await ann.Expect($"1D 00 {annId}", "0003 0040 000F 0002 0001 C8 05");

        // E9 alone isn't valid UTF-8, and this name is refused. The connection stays open: the
        // next login uses it.
        bo.Send(1, "0002 'B' E9 0000 0003'2.9' 0002'22' 0000 0000 0000 0000");
        await bo.Expect("02 F9 00000000", "0000000000000000 00 0000");
        bo.Send(1, "0002'Bo' 0007 0003'2.9' 0002'22' 0000 0000 0000 0000");
        string boId = await bo.ExpectLogin("0002'Bo' 00");
        bo.Send(51, "0002'UT' 00000000");
        await bo.Expect("19 00 00000000", "00000000 00000001 0001 00  00000001 0003'Hut' 01 0001 0014 00000000 00000000 01");
        bo.Send(18, "0003'Hot' 0000 00", text: "Hot");
        await bo.Expect("13 FF 00000000", "");
        bo.Send(18, "0003'Hut' 0002'pw' 00", text: "Hut");
        await bo.Expect("13 00 00000000", "00 01");
        bo.Send(37, $"00000063 {Ones} {Place} {Zeros}");
        await bo.Expect("26 00 00000000", "");
        await bo.Expect("2D 00 00000000", $"{annId} 0003'Ann' 0102 {annId} {Place} {Ahead} {Zeros}");
        // Ann's block from before Bo came, in the same twelve bytes that confirmed it to her.
        await bo.Expect("28 00 00000000", "00000000 00000001 0003 0040 000F 0002 0001 C8 05");
        await ann.Expect($"2E 00 {boId}", $"{boId} 0002'Bo' 0007 {boId} {Place} {Ahead} {Zeros}");
        await ann.Expect($"0B 00 {boId}", "01 0002'Bo' 0000");

        bo.Send(30, $"00000063 {Place} {Ones} {Zeros}");
        await bo.Expect("1F 00 00000000", "");
        await ann.Expect($"20 00 {boId}", $"{boId} {Place} {Ones} {Zeros}");
        bo.Send(34, "00000063 02");
        await ann.Expect($"24 00 {boId}", $"{boId} 02");
        bo.Send(10, "'h' C3A9");
        // The length counts bytes, not characters: 5 for "Bo> h" and 2 for C3A9 make 7.
        await ann.Expect($"0B 00 {boId}", "00 0002'Bo' 0007'Bo> h' C3A9");
        await bo.Expect($"0B 00 {boId}", "00 0002'Bo' 0007'Bo> h' C3A9");
        bo.Send(55, "0003'Bob' 0008");
        await bo.Expect("38 00 00000000", "");
        await ann.Expect($"39 00 {boId}", $"{boId} 0003'Bob' 0008");
        bo.Send(52, $"{annId} 0004'rude'");
        await bo.Expect("36 00 00000000", "02 0000000000000000 0003'Ann' 0000");
        bo.Send(60, "");
        await bo.Expect("3D 00 00000000", "0000");
        // Unlike in the name above, a lone E9 is accepted here. It comes back as C3A9, the same
        // Latin-1 letter in UTF-8, so the length grows from 2 to 3.
        bo.Send(58, "0002 '{' E9");
        await bo.Expect("3B 00 00000000", "");
        bo.Send(60, "");
        await bo.Expect("3D 00 00000000", "0003 '{' C3A9");
        bo.Dispose();
        await ann.Expect($"21 00 {boId}", boId);
        // The farewell carries the name that Bo took with message 55.
        await ann.Expect($"0B 00 {boId}", "03 0003'Bob' 0000");
    }

    [Fact]
    public async Task A_silent_connection_gets_heartbeats_under_every_address_of_localhost()
    {
        foreach (IPAddress address in await Dns.GetHostAddressesAsync("localhost"))
        {
            // The name may resolve to an IPv6 address even where the system can't open such a
            // socket.
            if (address.AddressFamily == AddressFamily.InterNetworkV6 && !Socket.OSSupportsIPv6)
                continue;
            using var wire = new Wire(address, Port);
            for (int beat = 0; beat < 3; beat++)
                Assert.Equal(Hex.Bytes("0000001C 0000000C 30 00 00000000 0000 00000000"), await wire.Next(skipsHeartbeats: false));
        }
    }

    /// <summary>A client that knows nothing of the protocol's code, and lies about its id.</summary>
    private sealed class Wire(IPAddress address, int port) : IDisposable
    {
        private readonly TcpClient _client = new(address.ToString(), port) { NoDelay = true };

        public void Send(byte type, string body, string text = "")
        {
            // The 12 bytes are type, a zero, sender, text length and body length: 1 + 1 + 4 + 2 +
            // 4. The body 0001'M' 0000001C has 7 bytes, so its frame announces 19, or 00000013.
            int length = Hex.Bytes(body).Length;
            _client.Client.Send(
                Hex.Bytes($"0000001C {12 + text.Length + length:X8} {type:X2} 00 00000063 {text.Length:X4}'{text}' {length:X8} {body}"));
        }

        /// <summary>Returns the player's id, which is any number.</summary>
        public async Task<string> ExpectLogin(string rest)
        {
            byte[] answer = await Next();
            // The body starts at byte 20 with the id. The comparison then requires the same id in
            // the header.
            string id = Convert.ToHexString(answer[20..24]);
            AssertFrame($"02 00 {id}", $"{id} {rest}", answer);
            return id;
        }

        public async Task Expect(string header, string body) => AssertFrame(header, body, await Next());

        public async Task<byte[]> Next(bool skipsHeartbeats = true)
        {
            // One limit covers the whole wait, so heartbeats can't prolong it.
            using var patience = new CancellationTokenSource(Peer.Patience);
            while (true)
            {
                byte[] header = new byte[8];
                await _client.GetStream().ReadExactlyAsync(header, patience.Token);
                // The length comes from the last two bytes of the header, which is enough for
                // 65,535 bytes: 00 2C gives 0 * 256 + 44.
                byte[] payload = new byte[header[6] * 256 + header[7]];
                await _client.GetStream().ReadExactlyAsync(payload, patience.Token);
                // The payload starts with the type, and 48 is the 0x30 of a heartbeat.
                if (payload[0] != 48 || !skipsHeartbeats)
                    return [.. header, .. payload];
            }
        }

        public void Dispose() => _client.Dispose();

        private static void AssertFrame(string header, string body, byte[] frame)
        {
            int length = Hex.Bytes(body).Length;
            Assert.Equal(
                Convert.ToHexString(Hex.Bytes($"0000001C {12 + length:X8} {header} 0000 {length:X8} {body}")), Convert.ToHexString(frame));
        }
    }
}
