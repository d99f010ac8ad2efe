using System.Text;
using Tessaly.Foundation;

namespace Tessaly.Store;

/// <summary>The addresses of the social network. Whatever a player or a price list puts into them is escaped.</summary>
internal static class Twitter
{
    public static string TokenUrl => ApiAddress + "/oauth2/token";

    /// <summary>What the game identifies itself with when it asks for a token. Never log it.</summary>
    public static string Credentials => Convert.ToBase64String(Encoding.UTF8.GetBytes($"{Escape(ConsumerKey)}:{Escape(ConsumerSecret)}"));

    private static string ConsumerKey => GameSettings.Get("TwitterConsumerKey");

    private static string ConsumerSecret => GameSettings.Get("TwitterConsumerSecret");

    private static string TwitterAddress => GameSettings.Get("TwitterAddress").TrimEnd('/');

    private static string ApiAddress => GameSettings.Get("TwitterApiAddress").TrimEnd('/');

    private static string PostTwitterAddress => TwitterAddress + "/intent/tweet";

    private static string TwitterFollowesUrl => ApiAddress + "/1.1/followers/ids.json?screen_name=";

    public static string AccountPage(string name) => $"{TwitterAddress}/{Escape(name)}";

    public static string ComposePage(string text) =>
        $"{PostTwitterAddress}?text={Escape(text)}&lang={Escape(Device.LanguageCode.ToUpperInvariant())}";

    public static string LookupUrl(string name) => $"{ApiAddress}/1.1/users/lookup.json?screen_name={Escape(name)}";

    public static string FollowersUrl(string name, long cursor) => $"{TwitterFollowesUrl}{Escape(name)}&cursor={cursor}";

    private static string Escape(string text) => Uri.EscapeDataString(text);
}
