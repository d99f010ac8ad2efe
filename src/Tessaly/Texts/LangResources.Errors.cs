namespace Tessaly.Texts;

public static partial class LangResources
{
    /// <summary>What went wrong, in words for the player.</summary>
    public static class Errors
    {
        public static readonly string Error = Get("Constants.Errors.Error");
        public static readonly string ErrorConnection = Get("Constants.Errors.ErrorConnection");
        public static readonly string ErrorConnectionLost = Get("Constants.Errors.ErrorConnectionLost");
        public static readonly string ErrorLoginBadWord = Get("Constants.Errors.ErrorLoginBadWord");
        public static readonly string ErrorLoginDeviceIdBlacklisted = Get("Constants.Errors.ErrorLoginDeviceIdBlacklisted");
        public static readonly string ErrorLoginIpBlacklisted = Get("Constants.Errors.ErrorLoginIpBlacklisted");
        public static readonly string ErrorLoginDeviceIdBlacklistedFormat = Get("Constants.Errors.ErrorLoginDeviceIdBlacklistedFormat");
        public static readonly string ErrorLoginIpBlacklistedFormat = Get("Constants.Errors.ErrorLoginIpBlacklistedFormat");
        public static readonly string ErrorLoginNameForbidden = Get("Constants.Errors.ErrorLoginNameForbidden");
        public static readonly string ErrorLoginNullPlayerName = Get("Constants.Errors.ErrorLoginNullPlayerName");
        public static readonly string ErrorLoginTooLong = Get("Constants.Errors.ErrorLoginTooLong");
        public static readonly string ErrorLoginUnknownError = Get("Constants.Errors.ErrorLoginUnknownError");
        public static readonly string EnterRoomFailed = Get("Constants.Errors.EnterRoomFailed");
        public static readonly string EnterRoomFailedWrongPassword = Get("Constants.Errors.EnterRoomFailedWrongPassword");
        public static readonly string EnterRoomName = Get("Constants.Errors.EnterRoomName");
        public static readonly string EnterRoomPassword = Get("Constants.Errors.EnterRoomPassword");
        public static readonly string CreateRoomFailedExist = Get("Constants.Errors.CreateRoomFailedExist");
        public static readonly string CreateRoomFailedNameContainsBadWord = Get("Constants.Errors.CreateRoomFailedNameContainsBadWord");
        public static readonly string CreateRoomFailedNameContainsForbiddenCharacters = Get("Constants.Errors.CreateRoomFailedNameContainsForbiddenCharacters");
        public static readonly string CreateRoomFailedNameIsTooLong = Get("Constants.Errors.CreateRoomFailedNameIsTooLong");
        public static readonly string CreateRoomFailed = Get("Constants.Errors.CreateRoomFailed");
        public static readonly string UploadFileFailed = Get("Constants.Errors.UploadFileFailed");

        // Fills the whole group at the first read of any text, not earlier.
        static Errors()
        {
        }
    }
}
