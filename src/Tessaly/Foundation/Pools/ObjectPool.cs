/*
 * Makes its reserve up front and a new object whenever that is empty; maxCapacity limits only what
 * is kept.
 */
namespace Tessaly.Foundation;

/// <summary>A pool of plain objects.</summary>
public sealed class ObjectPool<T> : PoolBase<T> where T : class, IPoolable, new()
{
    public ObjectPool(uint startCapacity, uint maxCapacity) : base(startCapacity, maxCapacity) =>
        Fill(static () => new T());

    public override T Get() => HandOut(Cache.TryPop(out T? item) ? item : new T());
}
