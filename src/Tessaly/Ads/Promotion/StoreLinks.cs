using Tessaly.Texts;

namespace Tessaly.Ads;

/// <summary>Opens pages of the application store, as far as a desktop can.</summary>
public static class StoreLinks
{
    /// <summary>
    /// A web address goes to the browser, and may lack its "https://". A link that only a phone's store understands gets a toast
    /// that says so.
    /// </summary>
    public static void Open(string link)
    {
        if (link.StartsWith("market:", StringComparison.OrdinalIgnoreCase))
            NativePopups.ShowToast(Language.Get("Ads_NO_APP_STORE"), longDuration: true);
        else
            Application.OpenAddress(link.Contains("://") || link.StartsWith("mailto:", StringComparison.OrdinalIgnoreCase)
                ? link
                : $"https://{link}");
    }
}
