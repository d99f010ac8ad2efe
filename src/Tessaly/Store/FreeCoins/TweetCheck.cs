/*
 * Joins the web addresses of the post into one key and searches the text of the player's account
 * page for it. A failed load leaves HasPassed false.
 */
using System.Text.RegularExpressions;
using Tessaly.Foundation;

namespace Tessaly.Store;

/// <summary>Passes if the player's public page shows the web addresses of the post.</summary>
internal sealed partial class TweetCheck(string accountName, string post) : OfferCheck
{
    public override IEnumerable<Wait?> Run()
    {
        yield return Wait.EndOfFrame;
        string searchKey = string.Concat(WebAddress().Matches(post).Select(static match => match.Value));
        string address = Twitter.AccountPage(accountName);
        Logger.Log(Logger.LogComponents.Market, "url ", address, " searchKey ", searchKey);
        // Every text contains an empty key, so a post without addresses would pass on any page.
        if (searchKey.Length == 0 || !WebRequest.IsWebAddress(address))
            yield break;
        var page = WebRequest.Get(address);
        yield return page;
        HasPassed = TextOf(page).Contains(searchKey);
        if (HasPassed)
            Logger.Log(Logger.LogComponents.Market, "Twitter checked");
    }

    /// <summary>
    /// The closing word boundary leaves out punctuation after an address, such as a full stop.
    /// </summary>
    [GeneratedRegex(@"\b(?:https?://|www\.)\S+\b")]
    private static partial Regex WebAddress();
}
