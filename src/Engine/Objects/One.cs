namespace Engine;

/// <summary>The component of a type of which there is only one at a time. It reads as null from its destruction on.</summary>
public static class One<T> where T : Component
{
    private static T? _holder;

    public static T? Instance => Component.Alive(_holder);

    /// <summary>Puts another one in its place, whatever was there.</summary>
    public static void Replace(T? component) => _holder = component;

    internal static bool TryClaim(T component)
    {
        if (Instance != null)
            return Instance == component;
        _holder = component;
        component.AtEnd(() => Interlocked.CompareExchange(ref _holder, null, component));
        return true;
    }
}

/// <summary>How a component becomes the <see cref="One{T}.Instance"/> of its type, in its created step.</summary>
public static class One
{
    /// <summary>False when there is another one already.</summary>
    public static bool TryClaim<T>(T component) where T : Component => One<T>.TryClaim(component);

    /// <summary>A second one is an error with this message.</summary>
    public static void Claim<T>(T component, string duplicateMessage) where T : Component
    {
        if (!TryClaim(component))
            throw new InvalidOperationException(duplicateMessage);
    }
}
