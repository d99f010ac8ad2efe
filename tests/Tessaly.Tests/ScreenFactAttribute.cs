using Engine.Desktop;

namespace Tessaly.Tests;

/// <summary>A test that opens a window. Without a screen it is skipped and says so; "./test" brings a virtual one.</summary>
public sealed class ScreenFactAttribute : FactAttribute
{
    private static readonly string? Problem = Display.FindProblem();

    public ScreenFactAttribute() => Skip = Problem!;
}
