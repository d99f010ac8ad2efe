/*
 * Gives the messages of menus, windows and the game in the current language. Each property passes
 * its key to Language.Get at every read and stores nothing, so a caller that keeps the string goes
 * on showing the old language until it reads the property again, for instance on Language.Changed.
 * The first read may load the sheet from disk under a lock. A key that is not in the sheet comes
 * back as "#!#key#!#"; if the folder of the language is missing, the lookup gives an empty string.
 */
namespace Tessaly.Texts;

public static partial class LangResources
{
    /// <summary>What menus, windows and the game tell the player.</summary>
    public static class Messages
    {
        public static string EnterPassword => Get("Constants.Messages.EnterPassword");
        public static string EnterPasswordInput => Get("Constants.Messages.EnterPasswordInput");
        public static string EnterNameLabel => Get("Constants.Messages.EnterNameLabel");
        public static string EnterStoreNameLabel => Get("Constants.Messages.EnterStoreNameLabel");
        public static string EnterNameInput => Get("Constants.Messages.EnterNameInput");
        public static string EnterNameMessage => Get("Constants.Messages.EnterNameMessage");
        public static string SaveWorldTitle => Get("Constants.Messages.SaveWorldTitle");
        public static string SaveWorldProposal => Get("Constants.Messages.SaveWorldProposal");
        public static string ReadOnly => Get("Constants.Messages.ReadOnly");
        public static string DeleteRoomConfirm => Get("Constants.Messages.DeleteRoomConfirm");
        public static string DoYouLikeWorld => Get("Constants.Messages.DoYouLikeWorld");
        public static string EnterWorldName => Get("Constants.Messages.EnterWorldName");
        /// <summary>
        /// This key begins with LangResources, the others here with Constants. It is matched as a
        /// whole, so the sheets need it in just this form.
        /// </summary>
        public static string PleaseEnterWorldName => Get("LangResources.Messages.PleaseEnterWorldName");
        public static string CreateWorldInSingleFirst => Get("Constants.Messages.CreateWorldInSingleFirst");
        public static string UpdateAvailable => Get("Constants.Messages.UpdateAvailable");
        public static string CriticalUpdateAvailable => Get("Constants.Messages.CriticalUpdateAvailable");
        public static string NoMessagesFromPlayer => Get("Constants.Messages.NoMessagesFromPlayer");
        public static string EnterReportDescr => Get("Constants.Messages.EnterReportDescr");
        public static string EnglishOnly => Get("Constants.Messages.EnglishOnly");
        public static string ChoosePlayer => Get("Constants.Messages.ChoosePlayer");
        /// <summary>
        /// Blank space at the ends of a text is trimmed when the sheet is read, so the line breaks
        /// are put on here. A text "Rate us" becomes "\nRate us\n", and an empty one still gives
        /// two line breaks.
        /// </summary>
        public static string RateUsMessage => "\n" + Get("Constants.Messages.RateUsMessage") + "\n";
        public static string Warning => Get("Constants.Messages.Warning");
        public static string OverwriteRoomConfirm => Get("Constants.Messages.OverwriteRoomConfirm");
        public static string MemoryWarning => Get("Constants.Messages.MemoryWarning");
        /// <summary>
        /// Has a key of its own and doesn't fall back to MemoryWarning: a sheet that holds only the
        /// general warning shows the marked key here.
        /// </summary>
        public static string MemoryWarningSurvival => Get("Constants.Messages.MemoryWarningSurvival");
        public static string YouCanOnlySleepAtNight => Get("Constants.Messages.YouCanOnlySleepAtNight");
        public static string YouCantSleepMonstersNearby => Get("Constants.Messages.YouCantSleepMonstersNearby");
        public static string WorldIsCorrupted => Get("Constants.Messages.WorldIsCorrupted");
        public static string SpecialCharacter => Get("Constants.Messages.SpecialCharacter");
        public static string OverwriteRoom => Get("Constants.Messages.OverwriteRoom");
        public static string UnauthorizedAccessError => Get("Constants.Messages.UnauthorizedAccessError");
        public static string OpenPhotoGallery => Get("Constants.Messages.OpenPhotoGallery");
        public static string OpenPhotoGalleryDialog => Get("Constants.Messages.OpenPhotoGalleryDialog");
    }
}
