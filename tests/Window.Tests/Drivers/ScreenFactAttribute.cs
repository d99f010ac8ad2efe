using Engine.Desktop;

namespace Tessaly.Tests.Window;

/// <summary>A test that opens a window. Without a screen it is skipped and says so; "./test" brings a virtual one.</summary>
public sealed class ScreenFactAttribute : FactAttribute
{
    private static readonly string? Problem =
        OperatingSystem.IsMacOS() ? "On a Mac only the main thread may open a window." : Display.FindProblem();

    /// <param name="tools">Programs that the test starts.</param>
    public ScreenFactAttribute(params string[] tools)
    {
        if (Problem != null)
            Skip = Problem;
        else if (Array.Find(tools, static tool => !File.Exists(tool)) is { } tool)
            Skip = $"{tool} is missing.";
    }
}
