using System.Collections.Concurrent;
using Engine.Models;

namespace Tessaly.Creatures;

/// <summary>The skins of the creatures, each loaded once. A saved creature knows its skin by its place in the list.</summary>
public static class MaterialsLibrary
{
    private static readonly ConcurrentDictionary<string, Material> ByName = new();
    private static readonly ConcurrentDictionary<string, Material[]> ByKind = new();

    public static Material[] Cat => Of(nameof(Cat));

    public static Material[] Horse => Of(nameof(Horse));

    public static Material[] Turkey => Of(nameof(Turkey));

    public static Material[] Chicken => Of(nameof(Chicken));

    public static Material[] Chick => Of(nameof(Chick));

    public static Material[] Pig => Of(nameof(Pig));

    public static Material[] Dog => Of(nameof(Dog));

    public static Material[] Cow => Of(nameof(Cow));

    public static Material[] Sheep => Of(nameof(Sheep));

    public static Material[] Wolf => Of(nameof(Wolf));

    public static Material[] Zombie => Of(nameof(Zombie));

    public static Material[] Spider => Of(nameof(Spider));

    public static Material[] PumpkinHead => Of(nameof(PumpkinHead));

    /// <summary>The skins that the model file of a kind names.</summary>
    public static Material[] Of(string kind) =>
        ByKind.GetOrAdd(kind, static kind => Array.ConvertAll(CreatureModels.GetShape(kind).Skins, Get));

    /// <summary>What a sheep in that skin looks like under its wool.</summary>
    public static Material GetShaved(Material skin) => Get((Sheep.Contains(skin) ? skin : Sheep[0]).Name + "Shaved");

    private static Material Get(string name) => ByName.GetOrAdd(name, static name =>
    {
        Texture picture = Texture.Load($"{CreatureModels.Folder}/{name}.png");
        picture.Mipmaps = SkinLayout.Mipmaps;
        picture.PrepareMipmaps();
        return new Material(Shaders.Figure, picture) { Name = name };
    });
}
