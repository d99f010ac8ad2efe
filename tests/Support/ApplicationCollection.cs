namespace Tessaly.Tests;

/// <summary>
/// For every test that starts an application or touches the game's singletons: a process has only one of each,
/// so these tests run one after the other.
/// </summary>
[CollectionDefinition(Name, DisableParallelization = true)]
public sealed class ApplicationCollection
{
    public const string Name = "Application";
}
