namespace Server;

/// <summary>How much of everything the server puts up with.</summary>
internal static class Limits
{
    public const int OldestBuild = 28;

    public const int FrameBytes = 64 << 10;
    public const int PackageBytes = WorldArchive.MaxBytes;
    public const int UnpackedBytes = WorldArchive.MaxUnpackedBytes;
    public const int NameLength = 16;
    public const int ChatLength = 200;
    public const int ReportLength = EventFactory.MaxAbuseTextLength;

    /// <summary>The most that the answer's 16-bit count can announce.</summary>
    public const int WalletBytes = short.MaxValue;

    /// <summary>New worlds leave this much of the disk, or a quarter of a small one, to what is built in the old ones.</summary>
    public const long ReservedDiskBytes = 256 << 20;

    /// <summary>After so many edits a player waits until the disk has caught up.</summary>
    public const int EditsAheadOfDisk = 20;

    /// <summary>What may wait for a client that doesn't read, and how much less once all queues together hold too much.</summary>
    public const int QueueBytes = 1 << 20;
    public const int ShortQueueBytes = 64 << 10;
    public const int BytesOfAllQueues = 32 << 20;

    /// <summary>What the system holds for it besides.</summary>
    public const int SocketBufferBytes = 64 << 10;

    public const int Connections = 10_000;
    public const int Rooms = 10_000;
    public const short PlayersPerRoom = 20;

    /// <summary>The client asks for more only after a page of exactly this many.</summary>
    public const int RoomsPerPage = 50;
    public const int BlocksPerPage = 1000;

    /// <summary>Enough for a school behind one router.</summary>
    public const int ConnectionsPerAddress = 200;
    public const int NewRoomsPerAddressAndHour = 60;
    public const int NewWalletsPerAddressAndHour = 200;
    public const int VotesPerAddressAndHour = 2000;
    public const int ReportsPerAddressAndHour = 100;
    public const int LogLinesPerAddressAndHour = 5000;

    /// <summary>A device that sends more is not refused, but has to wait. A move or an edit counts 1.</summary>
    public const int RequestsPerSecond = 200;
    public const int RequestBurst = 2000;

    /// <summary>What a request counts that is more work for the server, or for the players who read it.</summary>
    public const int HeavyRequestWeight = 10;

    /// <summary>
    /// For all devices of an address together: 200 pupils who walk and build, or who all come back at once. Whoever invents
    /// devices gets no more than five times the edits of one, since an edit stays and counts more here than a move.
    /// </summary>
    public const int RequestsPerAddressAndSecond = 5000;
    public const int RequestBurstPerAddress = 25_000;
    public const int EditWeightForAddress = 5;

    /// <summary>After one or two silent beats a connection is sent something: after two seconds the player reads that nobody answers.</summary>
    public static readonly TimeSpan Heartbeat = TimeSpan.FromMilliseconds(200);

    public static readonly TimeSpan TimeToLogIn = TimeSpan.FromMinutes(2);

    /// <summary>A client sends nothing at all while a world is on its way.</summary>
    public static readonly TimeSpan Silence = TimeSpan.FromMinutes(30);
    public static readonly TimeSpan TimeToUpload = TimeSpan.FromMinutes(30);

    /// <summary>How long a full room keeps the seat of a player who neither arrives nor fetches its world. A game does so at once.</summary>
    public static readonly TimeSpan TimeToAskForWorld = TimeSpan.FromSeconds(30);
    public static readonly TimeSpan TimeToFetchWorld = TimeSpan.FromMinutes(30);

    /// <summary>How long a client's machine may leave what it was sent unconfirmed, as when a laptop's lid is closed.</summary>
    public static readonly TimeSpan Unreachable = TimeSpan.FromMinutes(1);

    /// <summary>How long somebody who has left a room, or has lost the line, finds a place there even if it is full.</summary>
    public static readonly TimeSpan TimeToComeBack = TimeSpan.FromMinutes(2);

    /// <summary>Before the connection of somebody who is sent away is closed.</summary>
    public static readonly TimeSpan TimeToReadWhy = TimeSpan.FromSeconds(1);
    public static readonly TimeSpan WrongPasswordDelay = TimeSpan.FromSeconds(1);
    public static readonly TimeSpan BetweenReports = TimeSpan.FromSeconds(30);
}
