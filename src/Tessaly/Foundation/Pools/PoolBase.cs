using System.Collections;

namespace Tessaly.Foundation;

/// <summary>
/// Keeps objects for their next use, for as long as the game scene lives. A pool has no lock: where several threads share
/// one, each holds the lock on the pool around <see cref="Get"/> and <see cref="Put"/>.
/// </summary>
public abstract class PoolBase<T> : IEnumerable<T> where T : class, IPoolable
{
    protected readonly uint StartCapacity;
    protected readonly Stack<T> Cache;
    protected readonly List<T> ActiveItems = [];
    private readonly ScriptHost? _host;

    protected PoolBase(uint startCapacity, uint maxCapacity)
    {
        if (maxCapacity < startCapacity)
            throw new ArgumentException("Start capacity larger than maximum capacity");
        StartCapacity = startCapacity;
        MaxCapacity = maxCapacity;
        Cache = new Stack<T>((int)startCapacity);
        _host = ScriptHost.Instance;
        if (_host != null)
            _host.OnDestroying += ScriptsDestroying;
    }

    /// <summary>The most objects that the pool keeps for later.</summary>
    public uint MaxCapacity { get; }

    /// <summary>How many objects wait for their next use.</summary>
    public int Count => Cache.Count;

    /// <summary>True once the game scene is gone. The pool keeps nothing from then on.</summary>
    public bool IsDisposed { get; private set; }

    public abstract T Get();

    public virtual void Put(T item)
    {
        item.OnPutToPool();
        ActiveItems.Remove(item);
        if (Cache.Count >= MaxCapacity || IsDisposed)
            Destroy(item);
        else
            Cache.Push(item);
    }

    public void PutAll()
    {
        foreach (T item in ActiveItems.ToArray())
            Put(item);
    }

    /// <summary>The objects that are handed out, oldest first.</summary>
    public virtual IEnumerator<T> GetEnumerator() => ActiveItems.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>Takes an object that the pool won't keep.</summary>
    protected virtual void Destroy(T item)
    {
    }

    protected void Fill(Func<T> create)
    {
        for (uint i = 0; i < StartCapacity; i++)
        {
            T item = create();
            item.OnPutToPool();
            Cache.Push(item);
        }
    }

    protected T HandOut(T item)
    {
        item.OnGetFromPool();
        ActiveItems.Add(item);
        return item;
    }

    private void ScriptsDestroying()
    {
        _host!.OnDestroying -= ScriptsDestroying;
        lock (this)
        {
            IsDisposed = true;
            Cache.Clear();
            ActiveItems.Clear();
        }
    }
}
