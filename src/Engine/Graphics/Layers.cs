namespace Engine;

/// <summary>
/// The drawing layers. A camera draws those of its mask, one after the other: the sky behind everything, then the world,
/// the first-person hand over it, and objects of the interface in front.
/// </summary>
public static class Layers
{
    public const int World = 0;
    public const int Sky = 1;
    public const int Hand = 2;
    public const int Interface = 3;

    /// <summary>The mask of all layers.</summary>
    public const int All = -1;

    public static int FromName(string name) => name switch
    {
        nameof(World) => World,
        nameof(Sky) => Sky,
        nameof(Hand) => Hand,
        nameof(Interface) => Interface,
        _ => throw new ArgumentException($"There is no layer {name}.", nameof(name)),
    };

    /// <summary>The mask of the given layer alone; masks combine with |.</summary>
    public static int Mask(int layer) => 1 << layer;
}
