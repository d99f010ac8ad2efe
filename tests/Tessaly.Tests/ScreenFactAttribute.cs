using Engine.Desktop;

namespace Tessaly.Tests;

/// <summary>A test that opens a window. Without a screen it is skipped and says so; "./test" brings a virtual one.</summary>
public sealed class ScreenFactAttribute : FactAttribute
{
    private static readonly string? Problem = Display.FindProblem();

    /// <param name="tool">A program that the test starts.</param>
    public ScreenFactAttribute(string? tool = null)
    {
        if (Problem != null)
            Skip = Problem;
        else if (tool != null && !File.Exists(tool))
            Skip = $"{tool} is missing.";
    }
}
