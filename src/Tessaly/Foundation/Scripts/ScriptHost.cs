namespace Tessaly.Foundation;

/// <summary>
/// Gives plain objects of the game scene a call in each frame, and a last one when the scene goes away.
/// Whoever subscribes to <see cref="OnUpdate"/> from another thread, or unsubscribes, holds the lock on the host meanwhile.
/// </summary>
public sealed class ScriptHost : Component
{
    /// <summary>The live host, or null outside the game scene.</summary>
    public static ScriptHost? Instance => One<ScriptHost>.Instance;

    public event Action? OnUpdate;

    public event Action? OnDestroying;

    protected override void OnCreated() => One.Claim(this, "ScriptHost must be singletone");

    protected override void OnFrame()
    {
        lock (this)
            OnUpdate?.Invoke();
    }

    protected override void OnDestroyed() => OnDestroying?.Invoke();
}
