using Tessaly.Settings;

namespace Tessaly.Store;

/// <summary>
/// Reads skin values, which hold the pack's place in the high byte and the skin in the low one, and finds a skin on its sheet.
/// </summary>
public static class SkinHelper
{
    private const float CellWidth = 0.25f;
    private const float CellHeight = 0.125f;

    public static int GetSkinIndx(int packedSkin) => packedSkin & 0xFF;

    public static int GetSkinPackIndx(int packedSkin) => packedSkin >> 8 & 0xFF;

    public static int GetCurrentSkinIndx() => GetSkinIndx(OptionsStorage.Skin);

    public static int GetCurrentSkinPackIndx() => GetSkinPackIndx(OptionsStorage.Skin);

    public static short Pack(int skinPackId, int skinId) => (short)(skinId & 0xFF | skinPackId << 8);

    /// <summary>The default pack stands in for one that isn't listed.</summary>
    public static SkinPack GetSkinPack(int packedSkin) =>
        SkinPackSet.SkinPacks.ElementAtOrDefault(GetSkinPackIndx(packedSkin)) ?? SkinPackSet.DefaulSkinPack;

    /// <summary>Every value gives a skin: numbers beyond the pack start over.</summary>
    public static Skin GetSkin(int packedSkin)
    {
        List<Skin> skins = GetSkinPack(packedSkin).Skins;
        return skins[GetSkinIndx(packedSkin) % skins.Count];
    }

    /// <summary>A new material that dresses a <see cref="Creatures.PlayerFigure"/> in the skin of any value.</summary>
    public static Material GetMaterial(int packedSkin)
    {
        Material material = GetSkinPack(packedSkin).Material.Clone();
        material.TextureOffset = GetSkinOffset(GetSkin(packedSkin).Index);
        return material;
    }

    public static void SaveSkin(int skinPackId, int skinId) => OptionsStorage.Skin = Pack(skinPackId, skinId);

    /// <summary>The texture offset that moves a model from the first cell of a sheet to the skin's.</summary>
    public static Vector2 GetSkinOffset(int skinId)
    {
        float row = MathF.Floor(skinId * CellWidth);
        return new Vector2(skinId * CellWidth - row, 1f - row * CellHeight);
    }

    /// <summary>The lower left pixel of the skin's cell, from the lower left of a sheet.</summary>
    public static Vector2 GetSkinVector(int skinId, int width, int height, int skinHeight) =>
        GetSkinOffset(skinId) * new Vector2(width, height) - new Vector2(0f, skinHeight);
}
