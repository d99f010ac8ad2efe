namespace Tessaly.Foundation;

/// <summary>A pool of scene objects that are cloned from a template and live under one container.</summary>
public sealed class SceneObjectPool<T> : PoolBase<T> where T : Component, IPoolable
{
    private readonly Template _template;
    private readonly SceneObject _container;

    public SceneObjectPool(Template template, SceneObject container, uint startCapacity, uint maxCapacity)
        : base(startCapacity, maxCapacity)
    {
        _template = template;
        _container = container;
        Fill(Clone);
    }

    public override T Get() => HandOut(Cache.TryPop(out T? item) ? item : Clone());

    protected override void Destroy(T item) => item.SceneObject.Destroy();

    private T Clone() => _template.Clone<T>(_container);
}
