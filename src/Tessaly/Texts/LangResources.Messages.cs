namespace Tessaly.Texts;

public static partial class LangResources
{
    /// <summary>What menus, windows and the game tell the player.</summary>
    public static class Messages
    {
        public static readonly string EnterPassword = Get("Constants.Messages.EnterPassword");
        public static readonly string EnterPasswordInput = Get("Constants.Messages.EnterPasswordInput");
        public static readonly string EnterNameLabel = Get("Constants.Messages.EnterNameLabel");
        public static readonly string EnterStoreNameLabel = Get("Constants.Messages.EnterStoreNameLabel");
        public static readonly string EnterNameInput = Get("Constants.Messages.EnterNameInput");
        public static readonly string EnterNameMessage = Get("Constants.Messages.EnterNameMessage");
        public static readonly string SaveWorldTitle = Get("Constants.Messages.SaveWorldTitle");
        public static readonly string SaveWorldProposal = Get("Constants.Messages.SaveWorldProposal");
        public static readonly string ReadOnly = Get("Constants.Messages.ReadOnly");
        public static readonly string DeleteRoomConfirm = Get("Constants.Messages.DeleteRoomConfirm");
        public static readonly string DoYouLikeWorld = Get("Constants.Messages.DoYouLikeWorld");
        public static readonly string EnterWorldName = Get("Constants.Messages.EnterWorldName");
        public static readonly string PleaseEnterWorldName = Get("LangResources.Messages.PleaseEnterWorldName");
        public static readonly string CreateWorldInSingleFirst = Get("Constants.Messages.CreateWorldInSingleFirst");
        public static readonly string UpdateAvailable = Get("Constants.Messages.UpdateAvailable");
        public static readonly string CriticalUpdateAvailable = Get("Constants.Messages.CriticalUpdateAvailable");
        public static readonly string NoMessagesFromPlayer = Get("Constants.Messages.NoMessagesFromPlayer");
        public static readonly string EnterReportDescr = Get("Constants.Messages.EnterReportDescr");
        public static readonly string EnglishOnly = Get("Constants.Messages.EnglishOnly");
        public static readonly string ChoosePlayer = Get("Constants.Messages.ChoosePlayer");
        public static readonly string RateUsMessage = "\n" + Get("Constants.Messages.RateUsMessage") + "\n";
        public static readonly string Warning = Get("Constants.Messages.Warning");
        public static readonly string OverwriteRoomConfirm = Get("Constants.Messages.OverwriteRoomConfirm");
        public static readonly string MemoryWarning = Get("Constants.Messages.MemoryWarning");
        public static readonly string MemoryWarningSurvival = Get("Constants.Messages.MemoryWarningSurvival");
        public static readonly string YouCanOnlySleepAtNight = Get("Constants.Messages.YouCanOnlySleepAtNight");
        public static readonly string YouCantSleepMonstersNearby = Get("Constants.Messages.YouCantSleepMonstersNearby");
        public static readonly string WorldIsCorrupted = Get("Constants.Messages.WorldIsCorrupted");
        public static readonly string SpecialCharacter = Get("Constants.Messages.SpecialCharacter");
        public static readonly string OverwriteRoom = Get("Constants.Messages.OverwriteRoom");
        public static readonly string UnauthorizedAccessError = Get("Constants.Messages.UnauthorizedAccessError");
        public static readonly string OpenPhotoGallery = Get("Constants.Messages.OpenPhotoGallery");
        public static readonly string OpenPhotoGalleryDialog = Get("Constants.Messages.OpenPhotoGalleryDialog");

        // Fills the whole group at the first read of any text, not earlier.
        static Messages()
        {
        }
    }
}
