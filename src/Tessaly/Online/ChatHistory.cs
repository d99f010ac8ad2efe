namespace Tessaly.Online;

/// <summary>The last lines of each other player in the room, by id: some have the same name.</summary>
public static class ChatHistory
{
    private const int LinesPerSender = 10;
    private const string Separator = "> ";

    private static readonly Dictionary<int, Queue<string>> History = [];

    /// <summary>Who wrote a line; null for one of the server's own.</summary>
    public static string? GetSender(string line) => line.IndexOf(Separator, StringComparison.Ordinal) is >= 0 and var end ? line[..end] : null;

    public static void Add(string text, int playerId)
    {
        if (GetSender(text) is not { } sender || !Multiplayer.Instance.Enemies.ContainsKey(playerId))
            return;
        if (!History.TryGetValue(playerId, out Queue<string>? lines))
            History[playerId] = lines = new Queue<string>();
        if (lines.Count >= LinesPerSender)
            lines.Dequeue();
        lines.Enqueue(text[(sender.Length + Separator.Length)..]);
    }

    /// <summary>The oldest line comes first.</summary>
    public static Queue<string>? Get(int playerId) => History.GetValueOrDefault(playerId);

    public static void Clear() => History.Clear();
}
