/*
 * Gives the messages for failed connections, logins, rooms and uploads. A property asks Get for
 * its key at the moment it is read and stores nothing, so a caller that keeps the string goes on
 * showing the wording it got then.
 */
namespace Tessaly.Texts;

public static partial class LangResources
{
    /// <summary>What went wrong, in words for the player.</summary>
    public static class Errors
    {
        public static string Error => Get("Constants.Errors.Error");
        public static string ErrorConnection => Get("Constants.Errors.ErrorConnection");
        public static string ErrorConnectionLost => Get("Constants.Errors.ErrorConnectionLost");
        public static string ErrorLoginBadWord => Get("Constants.Errors.ErrorLoginBadWord");
        public static string ErrorLoginDeviceIdBlacklisted => Get("Constants.Errors.ErrorLoginDeviceIdBlacklisted");
        public static string ErrorLoginIpBlacklisted => Get("Constants.Errors.ErrorLoginIpBlacklisted");
        /// <summary>
        /// The two Format entries have keys of their own beside the plain ones, so the plain and
        /// the Format wording are changed separately, and one does not stand in for the other.
        /// </summary>
        public static string ErrorLoginDeviceIdBlacklistedFormat => Get("Constants.Errors.ErrorLoginDeviceIdBlacklistedFormat");
        public static string ErrorLoginIpBlacklistedFormat => Get("Constants.Errors.ErrorLoginIpBlacklistedFormat");
        public static string ErrorLoginNameForbidden => Get("Constants.Errors.ErrorLoginNameForbidden");
        public static string ErrorLoginNullPlayerName => Get("Constants.Errors.ErrorLoginNullPlayerName");
        public static string ErrorLoginTooLong => Get("Constants.Errors.ErrorLoginTooLong");
        public static string ErrorLoginUnknownError => Get("Constants.Errors.ErrorLoginUnknownError");
        /// <summary>
        /// Names no cause; a wrong password has an entry of its own below, so the caller has to
        /// choose between them.
        /// </summary>
        public static string EnterRoomFailed => Get("Constants.Errors.EnterRoomFailed");
        public static string EnterRoomFailedWrongPassword => Get("Constants.Errors.EnterRoomFailedWrongPassword");
        public static string EnterRoomName => Get("Constants.Errors.EnterRoomName");
        public static string EnterRoomPassword => Get("Constants.Errors.EnterRoomPassword");
        public static string CreateRoomFailedExist => Get("Constants.Errors.CreateRoomFailedExist");
        public static string CreateRoomFailedNameContainsBadWord => Get("Constants.Errors.CreateRoomFailedNameContainsBadWord");
        public static string CreateRoomFailedNameContainsForbiddenCharacters => Get("Constants.Errors.CreateRoomFailedNameContainsForbiddenCharacters");
        public static string CreateRoomFailedNameIsTooLong => Get("Constants.Errors.CreateRoomFailedNameIsTooLong");
        /// <summary>
        /// Names no cause, unlike the four above it, so it suits a failure that none of them fits.
        /// </summary>
        public static string CreateRoomFailed => Get("Constants.Errors.CreateRoomFailed");
        public static string UploadFileFailed => Get("Constants.Errors.UploadFileFailed");
    }
}
