using System.Collections.Concurrent;

namespace Tessaly.Tests.Window;

/// <summary>The words with which a test and an <see cref="OtherPlayer"/> keep in step.</summary>
internal sealed class Talk
{
    private const string Mark = "said: ";
    private readonly ConcurrentDictionary<string, bool> _heard = new();
    private readonly TextWriter _output;

    public Talk(TextReader input, TextWriter output)
    {
        _output = output;
        Ended = Task.Factory.StartNew(() => Listen(input), TaskCreationOptions.LongRunning);
    }

    /// <summary>Completes when the other side is gone and all its words are heard.</summary>
    public Task Ended { get; }

    public void Say(string words)
    {
        _output.WriteLine(Mark + words);
        _output.Flush();
    }

    public bool HasHeard(string words) => _heard.ContainsKey(words);

    /// <summary>The game's own log goes the same way, without the mark.</summary>
    private void Listen(TextReader input)
    {
        while (input.ReadLine() is { } line)
            if (line.StartsWith(Mark, StringComparison.Ordinal))
                _heard[line[Mark.Length..]] = true;
    }
}
