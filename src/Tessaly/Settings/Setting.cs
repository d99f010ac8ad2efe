namespace Tessaly.Settings;

/// <summary>One setting: read from the preferences once, held in memory, and written back at each change.</summary>
internal sealed class Setting<T> : ISetting
{
    private readonly string _key;
    private readonly T _initial;
    private readonly Func<string, T, T> _read;
    private readonly Action<string, T> _write;
    private T _value;

    public Setting(string key, T initial, Func<string, T, T> read, Action<string, T> write)
    {
        _key = key;
        _value = _initial = initial;
        _read = read;
        _write = write;
    }

    public T Value
    {
        get => _value;
        set
        {
            _write(_key, value);
            _value = value;
        }
    }

    public void Load() => _value = _read(_key, _initial);

    /// <summary>Changes the value for this run only.</summary>
    public void Hold(T value) => _value = value;
}
