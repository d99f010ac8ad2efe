namespace Tessaly.Foundation;

/// <summary>An object that is made on first use and lasts until the application stops. For the main thread.</summary>
public sealed class PerRun<T> where T : class
{
    private readonly Func<T> _create;
    private T? _value;

    public PerRun(Func<T> create)
    {
        _create = create;
        Application.Stopped += () => _value = null;
    }

    public T Value => _value ??= _create();
}
