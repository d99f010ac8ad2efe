using Engine.Widgets;
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.Meshing;

namespace Tessaly.Hud;

/// <summary>
/// The icons of all items, cut from the atlases of the texture pack. A block has three: its front bears its name alone.
/// </summary>
public sealed class IconAtlases
{
    public const string Top = "Top";
    public const string Left = "Left";
    private readonly SpriteAtlas _blocks;
    private readonly SpriteAtlas _items;

    public IconAtlases(AtlasResources resources, IEnumerable<Item> items)
    {
        _blocks = new SpriteAtlas(resources.OpaqueAtlas.Material.Texture!);
        _items = new SpriteAtlas(resources.ItemAtlas.Material.Texture!);
        foreach (Item item in items)
        {
            if (item.IsBlock)
            {
                Add(_blocks, item.Name, item.GetPreviewFace(CubeFace.Front));
                Add(_blocks, item.Name + Top, item.GetPreviewFace(CubeFace.Top));
                Add(_blocks, item.Name + Left, item.GetPreviewFace(CubeFace.Left));
            }
            else
            {
                Add(_items, item.Name, item.GetPreviewFace(CubeFace.Front));
            }
        }
    }

    public SpriteAtlas this[ItemStack stack] => stack.Item is { IsBlock: true } ? _blocks : _items;

    /// <summary>The pixels of a rectangle in texture coordinates.</summary>
    public static SpriteFrame GetFrame(Rect face, int width, int height) => new(
        (int)(face.X * width), (int)((1f - face.YMax) * height), (int)(face.Width * width), (int)(face.Height * height));

    /// <summary>Another texture pack: the same places in other pictures.</summary>
    public void ChangePack(AtlasResources resources)
    {
        _blocks.Texture = resources.OpaqueAtlas.Material.Texture!;
        _items.Texture = resources.ItemAtlas.Material.Texture!;
    }

    private static void Add(SpriteAtlas atlas, string name, Rect face) =>
        atlas.Set(name, GetFrame(face, atlas.Texture.Width, atlas.Texture.Height));
}
