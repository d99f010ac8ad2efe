namespace Tessaly.Online;

/// <summary>The last lines that each player wrote in the running game.</summary>
public static class ChatHistory
{
    private const int LinesPerSender = 10;
    private const int MostSenders = 1000;
    private const string Separator = "> ";

    private static readonly Dictionary<string, Queue<string>> History = [];

    /// <summary>Who wrote a line; null for one of the server's own.</summary>
    public static string? GetSender(string line) => line.IndexOf(Separator, StringComparison.Ordinal) is >= 0 and var end ? line[..end] : null;

    public static void Add(string text, bool isSystemMessage)
    {
        if (GetSender(text) is not { } sender)
            return;
        if (!History.TryGetValue(sender, out Queue<string>? lines))
        {
            // A player can take a new name for every line, and only the last one is forgotten when they leave.
            if (History.Count >= MostSenders)
                History.Clear();
            History[sender] = lines = new Queue<string>();
        }
        if (lines.Count >= LinesPerSender)
            lines.Dequeue();
        lines.Enqueue(text[(sender.Length + Separator.Length)..]);
    }

    /// <summary>The oldest line comes first.</summary>
    public static Queue<string>? Get(string? playerName) => playerName == null ? null : History.GetValueOrDefault(playerName);

    public static void Remove(string? playerName)
    {
        if (playerName != null)
            History.Remove(playerName);
    }

    public static void Clear() => History.Clear();
}
