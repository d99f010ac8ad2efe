namespace Tessaly.Store;

/// <summary>Passes if the page loads: then the player's browser has shown it too.</summary>
internal sealed class PageCheck(string address) : OfferCheck
{
    public override IEnumerable<Wait?> Run()
    {
        var page = WebRequest.Get(address);
        yield return page;
        HasPassed = TextOf(page).Length > 0;
    }
}
