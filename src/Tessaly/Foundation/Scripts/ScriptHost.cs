namespace Tessaly.Foundation;

/// <summary>
/// Gives plain objects of the game scene a call in each frame, and a last one when the scene goes away.
/// Whoever subscribes to <see cref="OnUpdate"/> from another thread, or unsubscribes, holds the lock on the host meanwhile.
/// </summary>
public sealed class ScriptHost : Component
{
    private static ScriptHost? _instance;

    /// <summary>The live host, or null outside the game scene.</summary>
    public static ScriptHost? Instance => Alive(_instance);

    public event Action? OnUpdate;

    public event Action? OnDestroying;

    protected override void OnCreated()
    {
        if (Instance != null)
            throw new InvalidOperationException("ScriptHost must be singletone");
        _instance = this;
    }

    protected override void OnFrame()
    {
        lock (this)
            OnUpdate?.Invoke();
    }

    protected override void OnDestroyed()
    {
        OnDestroying?.Invoke();
        if (_instance == this)
            _instance = null;
    }
}
