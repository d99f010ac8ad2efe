using Tessaly.Settings;

namespace Tessaly.Store;

/// <summary>Takes a skin value apart: the pack's place in the high byte, the skin in the low one.</summary>
public static class SkinHelper
{
    public static int GetSkinIndx(int packedSkin) => packedSkin & 0xFF;

    public static int GetSkinPackIndx(int packedSkin) => packedSkin >> 8 & 0xFF;

    public static int GetCurrentSkinIndx() => GetSkinIndx(OptionsStorage.Skin);

    public static int GetCurrentSkinPackIndx() => GetSkinPackIndx(OptionsStorage.Skin);
}
