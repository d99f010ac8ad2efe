namespace Tessaly.Foundation;

/// <summary>
/// A pool for a static field. A pool ends with the game scene that it was made in, so each game gets a fresh one here.
/// </summary>
public sealed class PoolOfGame<TPool>(Func<TPool> create) where TPool : class
{
    private readonly Lock _lock = new();
    private ScriptHost? _host;
    private TPool? _pool;

    public TPool Current
    {
        get
        {
            ScriptHost? host = ScriptHost.Instance;
            lock (_lock)
            {
                if (_pool == null || _host != host)
                {
                    _pool = create();
                    _host = host;
                }
                return _pool;
            }
        }
    }
}
