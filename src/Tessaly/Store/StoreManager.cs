namespace Tessaly.Store;

/// <summary>The store's catalogue. It is empty yet.</summary>
public sealed class StoreManager
{
    public static readonly StoreManager Instance = new();

    public bool IsResurrectionsAvailable => false;

    public bool IsCompassAvailable => false;
}
