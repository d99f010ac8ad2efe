using System.Collections.Concurrent;
using System.Reflection;
using Xunit.Sdk;

[assembly: Tessaly.Tests.NoStrayErrors]

namespace Tessaly.Tests;

/// <summary>
/// The engine logs an error and goes on, so somebody has to listen: disposing of this fails the test for each logged error
/// that it did not declare, and for each declared one that never came. Every <see cref="TestApplication"/> has one.
/// </summary>
public sealed class LoggedErrors : IDisposable
{
    private static readonly ConcurrentQueue<string> Heard = new();
    private static volatile LoggedErrors? _current;
    private readonly ConcurrentBag<(string Text, bool IsRequired)> _declared = [];

    static LoggedErrors() => EngineLog.Written += static (text, stack, kind) =>
    {
        if (kind is LogKind.Error or LogKind.Assertion or LogKind.Exception)
            Heard.Enqueue(stack.Length > 0 ? stack : text);
    };

    public LoggedErrors() => _current = this;

    /// <summary>Lets a long run stop at its first error, and say what led to it.</summary>
    public static void FailNow(Func<string> describe)
    {
        if (!Heard.TryDequeue(out string? first))
            return;
        Heard.Clear();
        Assert.Fail($"{first}\n{describe()}");
    }

    /// <summary>Declares that the running test logs errors with this text in them, once or more often.</summary>
    public static void Expect(string text) => _current!._declared.Add((text, true));

    /// <summary>Declares errors that may come or not, as luck and the workers have it.</summary>
    public static void Allow(string text) => _current!._declared.Add((text, false));

    public void Dispose()
    {
        _current = null;
        Check([.. _declared]);
    }

    internal static void CheckStrays()
    {
        if (_current == null)
            Check([]);
    }

    private static void Check(List<(string Text, bool IsRequired)> declared)
    {
        var errors = new List<string>();
        while (Heard.TryDequeue(out string? error))
            errors.Add(error);
        List<string> undeclared = errors.FindAll(error => !declared.Exists(known => error.Contains(known.Text)));
        if (undeclared.Count > 0)
            Assert.Fail($"{undeclared.Count} errors were logged:\n{string.Join("\n\n", undeclared.Distinct().Take(3))}");
        foreach ((string text, bool isRequired) in declared)
            Assert.True(!isRequired || errors.Exists(error => error.Contains(text)), $"This error was never logged: {text}");
    }
}

/// <summary>Listens for the tests that have no application.</summary>
[AttributeUsage(AttributeTargets.Assembly)]
public sealed class NoStrayErrorsAttribute : BeforeAfterTestAttribute
{
    public override void Before(MethodInfo methodUnderTest) => LoggedErrors.CheckStrays();

    public override void After(MethodInfo methodUnderTest) => LoggedErrors.CheckStrays();
}
