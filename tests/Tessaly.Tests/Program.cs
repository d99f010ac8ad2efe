using Tessaly.Tests.Saves;

namespace Tessaly.Tests;

/// <summary>The tests themselves are started by their runner. This is for the one that needs a process to kill.</summary>
internal static class Program
{
    private static void Main(string[] arguments) => EndlessSaver.Run(arguments[0]);
}
