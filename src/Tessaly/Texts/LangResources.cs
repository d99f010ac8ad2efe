namespace Tessaly.Texts;

/// <summary>
/// The texts that several parts of the game share, in groups. A group is filled at its first use and keeps that language:
/// names that are stored or compared must not change in the middle of a run.
/// </summary>
public static partial class LangResources
{
    private static string Get(string key) => Language.Get(key);
}
