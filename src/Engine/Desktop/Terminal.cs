using System.Runtime.InteropServices;
using System.Runtime.Versioning;

namespace Engine.Desktop;

/// <summary>
/// Tells the player what keeps the game from starting. On Windows a program with a window has no terminal: it writes to that
/// of whoever started it, and where there is none it shows a message box.
/// </summary>
public static partial class Terminal
{
    private static bool _isMissing;

    /// <summary>To be called before anything is written.</summary>
    public static void Open(string title)
    {
        if (!OperatingSystem.IsWindows() || JoinParent())
            return;
        _isMissing = true;
        AppDomain.CurrentDomain.UnhandledException += (_, crash) =>
            ShowBox(title, $"{title} has ended because of an error. {(crash.ExceptionObject as Exception)?.Message}");
    }

    public static void Tell(string title, string reason)
    {
        Console.Error.WriteLine(reason);
        if (_isMissing)
            ShowBox(title, reason);
    }

    [SupportedOSPlatform("windows")]
    private static bool JoinParent()
    {
        const int parent = -1;
        ReadOnlySpan<int> streams = [-11, -12];
        Span<nint> redirected = stackalloc nint[streams.Length];
        for (int i = 0; i < streams.Length; i++)
        {
            nint stream = GetStdHandle(streams[i]);
            redirected[i] = GetFileType(stream) is FileType.Disk or FileType.Pipe ? stream : 0;
        }
        bool hasJoined = AttachConsole(parent);
        // What was to go into a file or to another program still does.
        for (int i = 0; i < streams.Length; i++)
            if (redirected[i] != 0)
                SetStdHandle(streams[i], redirected[i]);
        return hasJoined;
    }

    private static void ShowBox(string title, string text)
    {
        const uint errorIcon = 0x10, toFront = 0x10000;
        MessageBox(0, text, title, errorIcon | toFront);
    }

    private enum FileType
    {
        Disk = 1,
        Pipe = 3,
    }

    [LibraryImport("kernel32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool AttachConsole(int process);

    [LibraryImport("kernel32")]
    private static partial nint GetStdHandle(int stream);

    [LibraryImport("kernel32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool SetStdHandle(int stream, nint handle);

    [LibraryImport("kernel32")]
    private static partial FileType GetFileType(nint handle);

    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint owner, string text, string title, uint style);
}
