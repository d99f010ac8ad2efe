/*
 * Gives the bans that the operator's file holds now: Current asks OperatorFile, which parses again
 * only when the file's time or length has changed. A line that Ban.Parse refuses is logged and
 * skipped, so the others still count.
 */
using Server.Storage;

namespace Server.Access;

/// <summary>The operator's file of bans.</summary>
internal sealed class Bans(DataFolder folder, ILogger<Bans> log)
{
    private readonly OperatorFile<BanList> _file = new(folder.BansPath, lines => Parse(lines, log), log);

    public BanList Current => _file.Read();

    private static BanList Parse(IEnumerable<string> lines, ILogger log)
    {
        List<Ban> bans = [];
        foreach (string line in lines)
        {
            if (Ban.Parse(line) is { } ban)
                bans.Add(ban);
            else
                log.LogWarning("This line of bans.txt is not understood, and bans nobody: {Line}", line);
        }
        return new BanList([.. bans]);
    }
}
