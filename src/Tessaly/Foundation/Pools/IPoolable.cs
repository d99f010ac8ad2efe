namespace Tessaly.Foundation;

public interface IPoolable
{
    /// <summary>The object is about to be handed out, new or used.</summary>
    void OnGetFromPool();

    /// <summary>The object comes back, or was just made as a reserve.</summary>
    void OnPutToPool();
}
