using Tessaly.Foundation;

namespace Tessaly.Store;

/// <summary>Finds out on the web whether the player did what an offer asks for.</summary>
internal abstract class OfferCheck
{
    /// <summary>The verdict, once <see cref="Run"/> has ended.</summary>
    public bool HasPassed { get; protected set; }

    /// <summary>The steps of the check, for a routine to wait on.</summary>
    public abstract IEnumerable<Wait?> Run();

    /// <summary>The text of a finished request; empty if it failed.</summary>
    protected static string TextOf(WebRequest request)
    {
        if (request.Error != null)
            Logger.Log(Logger.LogComponents.Market, "Error ", request.Error);
        return request.Text;
    }
}
