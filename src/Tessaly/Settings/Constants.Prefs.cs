/*
 * Ties the settings of OptionsStorage to their entries in the preferences. OptionsStorage hands a
 * key to the Setting that it builds or, for Coins and CreativeGamesMoved, straight to Preferences.
 * A constant can be renamed freely, but a changed string cuts the setting off from what players
 * have stored, and it falls back to its initial value. Two equal strings would make two settings
 * overwrite each other.
 */
namespace Tessaly.Settings;

public static partial class Constants
{
    /// <summary>The keys under which the preferences keep the settings. Some are misspelt: stored files have them so.</summary>
    public static class Prefs
    {
        public const string MusicVolume = "MusicValue";
        public const string SoundVolume = "SoundValue";
        public const string PlayerName = "PlayerName";
        public const string Skin = "Skin";
        public const string InvertYAxis = "InvertYAxis";
        public const string LeftHandedMode = "LeftHandedMode";
        public const string SplitControlsMode = "SplitControlsMode";
        public const string Rated = "Rated";
        public const string ApplicationIsStarted = "ApplicationIsStarted";
        public const string RateUsPeriod = "RateUsPeriod";
        public const string CrossAdsPeriod = "CrossAdsPeriod";
        public const string GamesStarted = "GamesStarted";
        /// <summary>
        /// Inside Prefs this key hides the number Constants.BuildNumber, with which Init compares
        /// the stored value.
        /// </summary>
        public const string BuildNumber = "BuildNumber";
        public const string EulaAccepted = "EulaAccepted";
        public const string TouchOrClassicalAccepted = "TouchOrClassicalAccepted";
        public const string TouchOrClassical = "TouchOrClassical";
        public const string AdsShow = "AdsShow";
        public const string HideMovePad = "HideMovePad";
        public const string Autojump = "Autojump";
        public const string LockScreenOrientation = "LockScreenOrientation";
        /// <summary>
        /// Belongs to OptionsStorage.EnableClouds.
        /// </summary>
        public const string EnableSkies = "EnableSkies";
        public const string DarkAreaBrightness = "DarkAreaBrightness";
        /// <summary>
        /// LoadCoins deletes this entry once it has read 1 or more, so an amount is handed over a
        /// single time.
        /// </summary>
        public const string Coins = "Coins";
        public const string WalletCoins = "WalletCoins";
        public const string WalletSum = "WalletSum";
        public const string Resurrections = "Resurrections";
        public const string MarketOperationVersion = "MarketOperationversion";
        public const string Purchases = "PurchasesId";
        public const string PriceListBasis = "PriceListBasis";
        public const string Compass = "CompassId";
        public const string ChatColorHex = "ChatColorHexPref";
        public const string TexturePack = "TexturePackPref";
        public const string ChatEnable = "ChatEnablePref";
        /// <summary>
        /// Holds what PasswordHash.Create returns. Init replaces a plain password that it finds
        /// here by its hash.
        /// </summary>
        public const string ParentPassword = "ParentPasswordPref";
        public const string MailedParentPassword = "MailedParentPasswordPref";
        public const string ParentalControlEmail = "ParentalControllEmailPref";
        public const string IsEmailConfirmed = "IsEmailConfirmedPref";
        public const string ConfirmEmailCode = "ConfirmEmailCodePref";
        public const string IsFirstEnterInParentalControl = "IsFistEnterInParentalControlPref";
        public const string SponsoredVideoLastTimeShow = "SponsoredVideoLastTimeShowPrefs";
        public const string SponsoredVideoCount = "SponsoredVideoCountPrefs";
        public const string FullscreenAdsCallsCount = "FullscreenAdsCallsCount";
        public const string BannerAdsCallsCount = "BannerAdsCallsCount";
        /// <summary>
        /// Belongs to OptionsStorage.ChunkletLookRadius.
        /// </summary>
        public const string ChunkLoadRadius = "ChunkLoadRadius";
        public const string PredefinedWorld = "PredefinedWorld";
        /// <summary>
        /// OptionsStorage writes this entry but doesn't read it: the getter of CreativeGamesMoved
        /// answers from memory, which Init sets to false.
        /// </summary>
        public const string CreativeGamesMoved = "CreativeGamesMoved";
    }
}
