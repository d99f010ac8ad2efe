namespace Tessaly.Tests;

/// <summary>A test of what the system forbids. It forbids root nothing, so there the test is skipped and says so.</summary>
public sealed class OrdinaryUserFactAttribute : FactAttribute
{
    public OrdinaryUserFactAttribute()
    {
        if (System.Environment.IsPrivilegedProcess)
            Skip = "To root no folder is closed.";
    }
}
