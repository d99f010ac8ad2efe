/*
 * Supplies short captions for buttons and window titles, looked up in the current language at each
 * read. Prefixes such as Common_ and MainMenu_ are just part of the key: all keys of a language
 * lie in one dictionary.
 */
namespace Tessaly.Texts;

public static partial class LangResources
{
    /// <summary>Captions of buttons and titles of windows.</summary>
    public static class Windows
    {
        public static string Ok => Get("Common_OK");
        public static string Yes => Get("Common_YES");
        public static string Cancel => Get("Common_CANCEL");
        public static string No => Get("Common_NO");
        public static string Export => Get("Common_EXPORT");
        public static string Information => Get("MainMenu_INFORMATION");
        public static string Search => Get("MainMenu_SEARCH");
        /// <summary>
        /// This key has no group prefix, so take care that no other text uses it: of two lines with
        /// the same key, the one read last wins.
        /// </summary>
        public static string RecordInProgress => Get("Record_in_progress");
        public static string StopRecord => Get("Stop_record");
        public static string EnableChat => Get("MultiplayerGame_ENABLE_CHAT");
        public static string Send => Get("Common_SEND");
        public static string SendAgain => Get("Common_SEND_AGAIN");
        public static string Recover => Get("Common_RECOVER");
    }
}
