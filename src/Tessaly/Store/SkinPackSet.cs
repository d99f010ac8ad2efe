namespace Tessaly.Store;

/// <summary>The packs of skins that there are; a pack's place is part of a skin's value.</summary>
public static class SkinPackSet
{
    public const string DefaultSkinPackId = "default";

    public static readonly SkinPack DefaulSkinPack = new(DefaultSkinPackId, "skins/default.png");

    public static SkinPack[] SkinPacks { get; private set; } = [DefaulSkinPack];
}
