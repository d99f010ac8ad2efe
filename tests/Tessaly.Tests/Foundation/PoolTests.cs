/*
 * Checks how pools hand out, take back and limit their objects, and how PoolOfGame ties a pool to
 * the life of a ScriptHost. Enumerating a scene object pool gives the objects in use, while Count
 * gives those stored for reuse.
 */
using Tessaly.Foundation;

namespace Tessaly.Tests.Foundation;

[Collection(ApplicationCollection.Name)]
public sealed class PoolTests : IDisposable
{
    private readonly TestApplication _application = new();

    public void Dispose() => _application.Dispose();

    [Fact]
    public void A_pool_keeps_no_more_than_its_maximum()
    {
        var container = new SceneObject("container");
        var template = new Template("item", item => item.Add<Item>());
        var pool = new SceneObjectPool<Item>(template, container, 0, 2);
        Item[] items = [pool.Get(), pool.Get(), pool.Get()];
        Assert.Equal(items, pool);

        pool.PutAll();
        Assert.Empty(pool);
        Assert.Equal(2, pool.Count);
        // Two of the three returned items fit under the maximum of 2, so the third is destroyed.
        // The next Get gives the item stored last, which is items[1].
        Assert.Equal([false, false, true], items.Select(item => item.IsDestroyed));
        Assert.Same(items[1], pool.Get());
        // One object more at the start than the maximum of 1 allows is refused.
        Assert.Throws<ArgumentException>(() => new ObjectPool<Plain>(2, 1));
    }

    [Fact]
    public void Each_game_reuses_objects_and_keeps_none_of_the_last()
    {
        var pools = new PoolOfGame<ObjectPool<Plain>>(() => new ObjectPool<Plain>(1, 4));
        Plain? last = null;
        for (int game = 0; game < 2; game++)
        {
            SceneObject host = new("host");
            host.Add<ScriptHost>();
            ObjectPool<Plain> pool = pools.Current;
            Plain item = pool.Get();
            // Trivially true in the first round, where last is null; the second round shows that
            // the new game does not get the old object.
            Assert.NotSame(last, item);
            pool.Put(item);
            Assert.Same(item, pools.Current.Get());
            last = item;

            host.DestroyNow();
            // The host is gone by now, so the old pool must drop what is put back and stay at
            // zero.
            pool.Put(item);
            Assert.Equal(0, pool.Count);
        }
    }

    private sealed class Plain : IPoolable
    {
        public void OnGetFromPool()
        {
        }

        public void OnPutToPool()
        {
        }
    }

    private sealed class Item : Component, IPoolable
    {
        public void OnGetFromPool()
        {
        }

        public void OnPutToPool()
        {
        }
    }
}
