/*
 * Limits how many pieces of work run at once for one key. Take joins the key's line, waits at its
 * gate, runs the work and leaves; the last to leave removes the line.
 */
namespace Server.Access;

/// <summary>Does work for each key in turn, so much of it at once. Only keys that are busy are remembered.</summary>
internal sealed class Turns<TKey>(int atOnce) where TKey : notnull
{
    private readonly Dictionary<TKey, Line> _lines = [];

    public async Task<T> Take<T>(TKey key, Func<Task<T>> work, CancellationToken giveUp)
    {
        Line line = Join(key);
        try
        {
            // If this wait is cancelled, the inner finally is not reached and the gate is not
            // released, but the outer one still leaves the line.
            await line.Gate.WaitAsync(giveUp);
            try
            {
                return await work();
            }
            finally
            {
                line.Gate.Release();
            }
        }
        finally
        {
            Leave(key, line);
        }
    }

    private Line Join(TKey key)
    {
        lock (_lines)
        {
            if (!_lines.TryGetValue(key, out Line? line))
                _lines[key] = line = new Line(atOnce);
            line.Length++;
            return line;
        }
    }

    private void Leave(TKey key, Line line)
    {
        lock (_lines)
        {
            // Length counts those who wait as well as those at work, so a line that someone still
            // uses stays in the dictionary.
            if (--line.Length == 0)
                _lines.Remove(key);
        }
    }

    private sealed class Line(int atOnce)
    {
        public SemaphoreSlim Gate { get; } = new(atOnce);

        public int Length { get; set; }
    }
}
