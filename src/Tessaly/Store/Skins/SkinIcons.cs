using Engine.Widgets;

namespace Tessaly.Store;

/// <summary>The icons of the skins. Each pack has an atlas, which is read when one of its icons is first shown.</summary>
public static class SkinIcons
{
    private static readonly Dictionary<string, SpriteAtlas> Atlases = [];

    /// <summary>Shows the whole figure in a sprite three quarters as wide as high.</summary>
    public static void ShowFigure(Sprite sprite, SkinPack pack, Skin skin) => Show(sprite, pack, skin.Id);

    /// <summary>Shows the head of a skin value in a square sprite, as lists of players do.</summary>
    public static void ShowFace(Sprite sprite, int packedSkin) =>
        Show(sprite, SkinHelper.GetSkinPack(packedSkin), SkinHelper.GetSkin(packedSkin).Id + "/face");

    private static void Show(Sprite sprite, SkinPack pack, string name)
    {
        if (!Atlases.TryGetValue(pack.Id, out SpriteAtlas? atlas))
            Atlases[pack.Id] = atlas = SpriteAtlas.Load($"skins/{pack.Id}-icons");
        sprite.Atlas = atlas;
        sprite.SpriteName = name;
    }
}
