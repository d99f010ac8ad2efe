using Tessaly.Foundation;

namespace Tessaly.Store;

/// <summary>Finds out on the web whether the player did what an offer asks for.</summary>
internal abstract class OfferCheck
{
    /// <summary>The verdict, once <see cref="Run"/> has ended.</summary>
    public bool HasPassed { get; protected set; }

    public static bool IsWebAddress(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out Uri? uri) && uri.Scheme is "http" or "https";

    /// <summary>The steps of the check, for a routine to wait on.</summary>
    public abstract IEnumerable<Wait?> Run();

    /// <summary>The text of a finished request; empty if it failed.</summary>
    protected static string Answer(WebRequest request)
    {
        if (request.Error != null)
            Logger.Log(Logger.LogComponents.Market, "Error ", request.Error);
        return request.Text;
    }
}
