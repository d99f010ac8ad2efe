namespace Tessaly.Foundation.SelfTest;

/// <summary>A fixture whose components are gone again when it ends.</summary>
public abstract class TestBase
{
    public ScriptInstantiator? ScriptInstantiator { get; private set; }

    [SetUp]
    public virtual void SetUp() => ScriptInstantiator ??= new ScriptInstantiator();

    [TearDown]
    public virtual void TearDown() => ScriptInstantiator?.CleanUp();
}
