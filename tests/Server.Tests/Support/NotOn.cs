namespace Server.Tests;

/// <summary>A test that is skipped on one system, and says why.</summary>
public sealed class FactNotOnAttribute : FactAttribute
{
    public FactNotOnAttribute(string system, string reason) => Skip = OperatingSystem.IsOSPlatform(system) ? reason : null;
}

/// <summary>The same for a table of cases.</summary>
public sealed class TheoryNotOnAttribute : TheoryAttribute
{
    public TheoryNotOnAttribute(string system, string reason) => Skip = OperatingSystem.IsOSPlatform(system) ? reason : null;
}
