namespace Engine;

/// <summary>How a change goes from its start to its end.</summary>
public enum Easing
{
    /// <summary>At the same speed throughout.</summary>
    Linear,

    /// <summary>Gathers speed.</summary>
    QuadraticIn,

    /// <summary>Comes to rest.</summary>
    QuadraticOut,

    /// <summary>Gathers speed, then comes to rest.</summary>
    QuadraticInOut,

    /// <summary>Starts very slowly.</summary>
    CubicIn,
}
