/*
 * Checks the binary layout of a LogMessage and the forwarding of the engine's log over UDP. The
 * second test plays the viewer itself on a loopback socket, then closes it to show that logging
 * goes on without a listener.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using Tessaly.Foundation;
using Tessaly.Foundation.VUDLogger;

namespace Tessaly.Tests.Foundation;

[Collection(ApplicationCollection.Name)]
public sealed class LogTests : IDisposable
{
    /// <summary>
    /// Read before the test body runs, so that Dispose can put the static flag back for later
    /// tests.
    /// </summary>
    private readonly bool _isDevelopmentBuild = Application.IsDevelopmentBuild;

    public void Dispose() => Application.IsDevelopmentBuild = _isDevelopmentBuild;

    [Fact]
    public void A_message_has_the_layout_that_viewers_read()
    {
        var message = new LogMessage("L", "m", LogMessage.LogLevel.Warning, "", null) { Thread = 7 };
        using var stream = new MemoryStream();
        Assert.Equal(23, new LogMessage.Formatter(stream).Serialize(message));
        // The time stamp fills bytes 4 to 11, the level is byte 16, and the thread number fills
        // bytes 17 to 20.
        byte[] bytes = stream.ToArray();
        Assert.Equal(3, bytes[16]);
        Assert.Equal(7, BitConverter.ToInt32(bytes, 17));
        Assert.Equal(message.TimeStamp, DateTime.FromBinary(BitConverter.ToInt64(bytes, 4)));
    }

    [Fact]
    public void Development_builds_forward_the_log_and_logging_never_fails()
    {
        using var application = new TestApplication();
        Application.IsDevelopmentBuild = true;
        // Port 0 lets the system choose a free port, which is then read back for the sender.
        using var viewer = new UdpClient(new IPEndPoint(IPAddress.Loopback, 0));
        int port = ((IPEndPoint)viewer.Client.LocalEndPoint!).Port;
        // A missing datagram ends the test with an exception after five seconds instead of
        // blocking it forever.
        viewer.Client.ReceiveTimeout = 5000;
        new SceneObject("log").Add(new EngineLogToVUD { LogViewerPort = port });

        EngineLog.Warning("the viewer reads this");
        string[] received = [Receive(), Receive(), Receive()];
        Assert.Contains("created", received[0]);
        Assert.Contains("the viewer reads this", received[2]);

        viewer.Close();
        for (int i = 0; i < 4; i++)
            EngineLog.Warning("nobody listens");
        // A UDP datagram over IPv4 carries at most 65,507 bytes, so this text cannot be sent in
        // one; the call must still return normally.
        EngineLog.Warning(new string('x', 100_000));

        string Receive()
        {
            var from = new IPEndPoint(IPAddress.Any, 0);
            return Encoding.UTF8.GetString(viewer.Receive(ref from));
        }
    }
}
