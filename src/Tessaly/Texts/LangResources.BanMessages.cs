namespace Tessaly.Texts;

public static partial class LangResources
{
    /// <summary>Why a player may not enter a server.</summary>
    public static class BanMessages
    {
        public static readonly string BadWords = Get("Constants.BanMessages.BadWords");
        public static readonly string InappropriateBehavior = Get("Constants.BanMessages.InappropriateBehavior");
        public static readonly string BadWordsInName = Get("Constants.BanMessages.BadWordsInName");
        public static readonly string AbuseReported = Get("Constants.BanMessages.AbuseReported");

        // Fills the whole group at the first read of any text, not earlier.
        static BanMessages()
        {
        }
    }
}
