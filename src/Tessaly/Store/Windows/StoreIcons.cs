using Engine.Widgets;

namespace Tessaly.Store;

/// <summary>The pictures of the goods. Most have an atlas of their own, which is read when a store first opens.</summary>
internal static class StoreIcons
{
    private const string Unknown = "free_coins";

    private static SpriteAtlas? _goods;

    /// <summary>A price list may name goods that this build has no picture of: they show as a parcel.</summary>
    public static void Show(Sprite sprite, string name)
    {
        _goods ??= SpriteAtlas.Load("interface/goods");
        (sprite.Atlas, sprite.SpriteName) =
            _goods.TryGet(name, out _) ? (_goods, name)
            : SpriteAtlas.Default.TryGet(name, out _) ? (SpriteAtlas.Default, name)
            : (_goods, Unknown);
    }
}
