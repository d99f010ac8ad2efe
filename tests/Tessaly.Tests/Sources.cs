using System.Runtime.CompilerServices;

namespace Tessaly.Tests;

/// <summary>The game's source files, for the few rules that only they can show.</summary>
internal static class Sources
{
    /// <summary>Each file's text by its path below src/Tessaly.</summary>
    public static IReadOnlyDictionary<string, string> OfGame { get; } = Read();

    private static Dictionary<string, string> Read([CallerFilePath] string thisFile = "")
    {
        string root = Path.GetFullPath("../../src/Tessaly", Path.GetDirectoryName(thisFile)!);
        return Directory.GetFiles(root, "*.cs", SearchOption.AllDirectories)
            .Select(file => (Name: Path.GetRelativePath(root, file).Replace('\\', '/'), File: file))
            .Where(source => source.Name.Split('/')[0] is not ("bin" or "obj"))
            .ToDictionary(source => source.Name, source => File.ReadAllText(source.File));
    }
}
