/*
 * Checks how the stored skin number leads to a pack, a skin, a place in the pack's texture and an
 * icon, and how the price list limits the choice. The number holds the pack in its high byte and
 * the skin in its low byte. A texture of 512 x 512 holds cells of 128 x 64, four to a row, counted
 * from the top left. SkinHelper turns the number into a material for the figure, while HandBuilder
 * takes the arm from the stored option, so the two are compared with each other.
 */
using Engine.Widgets;
using Tessaly.Foundation;
using Tessaly.Meshing;
using Tessaly.Settings;
using Tessaly.Store;

namespace Tessaly.Tests.Store;

/// <summary>
/// The tests change the stored skin, the wallet and the static list of packs, so they must not run
/// beside other tests of the application.
/// </summary>
[Collection(ApplicationCollection.Name)]
public sealed class SkinTests : IDisposable
{
    private readonly TestApplication _app = new();

    public void Dispose() => _app.Dispose();

    /// <summary>
    /// Skin 23 (0x17) is in column 3 of row 5, so x is 3 / 4 and y is 1 - 5 / 8 = 0.375. Numbers
    /// out of range still give a skin: pack 9 falls back to the default pack, and skins count on
    /// from 0 after 23, so 24 gives 0 and 255 gives 15. As a short, -1 has both bytes at 255.
    /// </summary>
    [Theory]
    [InlineData(0x0000, "default", "red", 0f, 1f)]
    [InlineData(0x0203, "marvel", "Villainess", 0.75f, 1f)]
    [InlineData(0x0817, "sport", "Volleyball Player", 0.75f, 0.375f)]
    [InlineData(0x0018, "default", "red", 0f, 1f)]
    [InlineData(0x0905, "default", "eagleeye", 0.25f, 0.875f)]
    [InlineData(-1, "default", "jennifer", 0.75f, 0.625f)]
    public void Every_value_dresses_figure_and_arm_in_a_skin(short value, string pack, string skin, float x, float y)
    {
        OptionsStorage.Skin = value;
        Material material = SkinHelper.GetMaterial(value);

        Assert.Equal(skin, SkinHelper.GetSkin(value).Id);
        Assert.Equal(($"skins/{pack}.png", new Vector2(x, y)), (material.Texture!.Name, material.TextureOffset));
        // The arm's face lies 104 pixels to the right of the cell's left edge and 64 below its
        // top, in a texture of 512.
        Rect arm = HandBuilder.GetFace(CubeFace.Front);
        Assert.Equal(new Vector2(x + 13f / 64f, y - 8f / 64f), new Vector2(arm.X, arm.Y));
    }

    [Fact]
    public void A_choice_is_stored_as_pack_and_skin()
    {
        SkinHelper.SaveSkin(2, 3);
        // 2 * 256 + 3 = 515.
        Assert.Equal(515, OptionsStorage.Skin);
        // Skin 5 is in column 1 of row 1. Measured from the bottom, its cell begins at 512 - 2 *
        // 64 = 384.
        Assert.Equal(new Vector2(128f, 384f), SkinHelper.GetSkinVector(5, 512, 512, 64));
    }

    [Fact]
    public void Every_skin_has_a_name_a_price_icons_and_a_picture_of_its_own()
    {
        StoreManager.Instance.LoadBuiltInItems();
        Sprite sprite = new SceneObject("Icon").Add<Sprite>();
        var pictures = new HashSet<string>();
        foreach (SkinPack pack in SkinPackSet.SkinPacks)
        {
            Assert.True(SpriteAtlas.Default.TryGet(pack.Id, out _), pack.Id);
            Assert.DoesNotContain("#!#", pack.Name);
            foreach (Skin skin in pack.Skins)
            {
                Assert.DoesNotContain("#!#", skin.Name);
                // A skin that is not free must have an entry in the price list, or nobody could
                // buy it.
                Assert.True(skin.IsUnlocked || StoreManager.Instance.GetItem(skin.Id) != null, skin.Id);
                // Showing a face may also change the sprite's atlas, so the names are looked up in
                // the atlas that the sprite has afterwards.
                SkinIcons.ShowFace(sprite, SkinHelper.Pack(SkinPackSet.GetSkinPackIndex(pack), skin.Index));
                Assert.True(sprite.Atlas.TryGet(sprite.SpriteName, out _) && sprite.Atlas.TryGet(skin.Id, out _), skin.Id);

                Vector2 corner = SkinHelper.GetSkinVector(skin.Index, 512, 512, 64);
                Color32[] sides = pack.Material.Texture!.GetPixels((int)corner.X, (int)corner.Y, 112, 24);
                Assert.True(sides.All(pixel => pixel.A == 255), $"{skin.Id} has a hole");
                // Each pixel becomes one character, and equal pictures give equal strings. The set
                // therefore reaches 216, for 9 packs of 24 skins, only if no two pictures are the
                // same.
                pictures.Add(string.Concat(sides.Select(pixel => (char)(pixel.R ^ pixel.G << 4 ^ pixel.B << 7))));
            }
        }
        Assert.Equal(216, pictures.Count);
    }

    [Fact]
    public void The_catalogue_decides_which_packs_and_skins_there_are()
    {
        // Only one pack and two of its skins are on sale here, so whatever else is offered must be
        // free.
        StoreManager.Instance.LoadItems(SkinWindowTests.PriceList(900, ("Cat", 149.9f), ("Rock", 100f)));
        SkinPack heroes = SkinPackSet.MarvelSkinPack;
        SkinPackSet.UpdateSkins();
        SkinPackSet.UpdateAvailableSkinPacks();

        Assert.Equal([SkinPackSet.DefaulSkinPack, heroes], SkinPackSet.SkinPacks);
        // The heroes now stand at place 1 in a list of two, so the pack number 2 leads nowhere and
        // gives the default pack.
        Assert.Same(SkinPackSet.DefaulSkinPack, SkinHelper.GetSkinPack(0x0203));
        // Prices lose their fraction: 149.9 becomes 149.
        Assert.Equal([149, 100], heroes.Skins.Where(skin => skin.IsAvailable).Select(skin => skin.Price));
        Assert.All(SkinPackSet.DefaulSkinPack.Skins, skin => Assert.True(skin.IsAvailable && skin.IsUnlocked));

        Account.Instance.AddPurchase("Cat");
        Assert.False(heroes.IsUnlocked);
        Account.Instance.UnlockSkinPack(heroes.Id);
        Assert.True(heroes.IsUnlocked);
        // Unlocking the pack adds only the skins that are on sale, and Cat, which was already
        // bought, is not recorded twice.
        Assert.Equal(["Cat", "Rock"], Account.Instance.GetPurchases());
    }
}
