namespace Tessaly.Foundation.SelfTest;

/// <summary>How one test went.</summary>
public sealed record TestItem(string ClassName, string MethodName)
{
    public string Name => $"{ClassName}::{MethodName}";

    /// <summary>The exception that failed it.</summary>
    public string? Message { get; set; }

    public bool? Success { get; set; }
}
