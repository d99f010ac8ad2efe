/*
 * Looks up the text of a ban reason by its key at every read and stores nothing, so a key must
 * stay in step with its text entry.
 */
namespace Tessaly.Texts;

public static partial class LangResources
{
    /// <summary>Why a player may not enter a server.</summary>
    public static class BanMessages
    {
        public static string BadWords => Get("Constants.BanMessages.BadWords");
        public static string InappropriateBehavior => Get("Constants.BanMessages.InappropriateBehavior");
        public static string BadWordsInName => Get("Constants.BanMessages.BadWordsInName");
        public static string AbuseReported => Get("Constants.BanMessages.AbuseReported");
    }
}
