namespace Tessaly.Texts;

public static partial class LangResources
{
    /// <summary>Captions of buttons and titles of windows.</summary>
    public static class Windows
    {
        public static readonly string Ok = Get("Common_OK");
        public static readonly string Yes = Get("Common_YES");
        public static readonly string Cancel = Get("Common_CANCEL");
        public static readonly string No = Get("Common_NO");
        public static readonly string Export = Get("Common_EXPORT");
        public static readonly string Information = Get("MainMenu_INFORMATION");
        public static readonly string Search = Get("MainMenu_SEARCH");
        public static readonly string RecordInProgress = Get("Record_in_progress");
        public static readonly string StopRecord = Get("Stop_record");
        public static readonly string EnableChat = Get("MultiplayerGame_ENABLE_CHAT");
        public static readonly string Send = Get("Common_SEND");
        public static readonly string SendAgain = Get("Common_SEND_AGAIN");
        public static readonly string Recover = Get("Common_RECOVER");

        // Fills the whole group at the first read of any text, not earlier.
        static Windows()
        {
        }
    }
}
