/*
 * Builds the two places where the cross-promotion appears: a holder that shows one small tile at a
 * time, and a window that shows both tiles enlarged. Both get their tiles from AddDuel and
 * AddQuarry, which lay out a tile and its swinging actors and then add the CrossAd component that
 * moves them. The components find the actors by object name, so the names given here must match
 * those that CrossAd and PVPCrossAd look for.
 */
using Engine.Widgets;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Ads;

/// <summary>The templates of the cross-promotion.</summary>
public static class CrossAdTemplates
{
    /// <summary>The side of a tile.</summary>
    public const int Size = 128;

    /// <summary>The holder with its tiles. It shows none until it is told to.</summary>
    public static readonly Template Container = new(nameof(CrossAdContainer), root =>
        root.Add(new CrossAdContainer { Ads = [AddDuel(root), AddQuarry(root)] }));

    public static readonly Template Window = new(nameof(CrossAdsWnd), root =>
    {
        const int width = 560;
        root.Add<Panel>().Depth = WindowTemplates.PanelDepth;
        Look.DialogShade(root);
        Sprite background = Look.Window(root, width, 560);
        SceneObject title = Look.Node(root, "Title");
        title.Add(new ScreenAnchor { Side = Side.Top, Container = background, PixelOffset = new Vector2(0f, -24f) });
        SceneObject middle = Look.Node(root, "Middle");
        middle.Add(new ScreenAnchor { Side = Side.Center, Container = background });
        // At 1.7 times 128 a tile is about 218 wide. Centres 244 apart leave a gap of about 26,
        // and the outer edges, near 231, stay inside the window's half width of 280.
        ShowLarge(AddDuel(middle), -122f);
        ShowLarge(AddQuarry(middle), 122f);
        Look.Paragraph(middle, "Message", Language.Get("Ads_CROSS_MESSAGE"), 0f, -98f, width - 90);
        CrossAdsWnd window = root.Add(new CrossAdsWnd
        {
            ChangeSize = false,
            Background = background,
            Label = Look.TextIn(title, "Label", Language.Get("Ads_CROSS_TITLE"), 0f, 0f, width - 100, 32, 24),
            OkButton = Look.Button(middle, "Ok", Language.Get("Ads_CROSS_GET"), -116f, -204f, 216),
            CancelButton = Look.Button(middle, "Cancel", Language.Get("Ads_RATE_LATER"), 116f, -204f, 216, face: "button-quiet"),
            Cross = Look.Sprite(root, "Cross", "icon-close", 0f, 0f, 12, 12, 5),
        });
        // The touch box is far larger than the icon, to make it easy to hit. The cross takes the
        // same path as the cancel button.
        window.Cross.SceneObject.Add(new TouchBox { Size = new Vector3(44f, 44f, 0f) }).Clicked += window.CancelButtonOnClick;
    });

    private static CrossAd AddDuel(SceneObject parent)
    {
        // The tile's name is more than a label: CrossAd passes it to Clicked, and CrossAdContainer
        // keeps it as ClickedCrossAdName.
        SceneObject tile = AddTile(parent, "Duel");
        AddActor(tile, "LeftActor", "avatar-2", -27f, 6f, -16f);
        AddActor(tile, "RightActor", "avatar-11", 27f, -6f, 16f);
        return tile.Add<PVPCrossAd>();
    }

    private static CrossAd AddQuarry(SceneObject parent)
    {
        Color[] colours = [new(0.98f, 0.76f, 0.26f), new(0.86f, 0.36f, 0.3f), new(0.42f, 0.74f, 0.36f), new(0.36f, 0.64f, 0.86f)];
        SceneObject tile = AddTile(parent, "Quarry");
        var blocks = new Sprite[colours.Length];
        for (int i = 0; i < blocks.Length; i++)
        {
            // Two columns and two rows, filled from the right: blocks 0 to 3 stand at (-10, 26),
            // (-36, 26), (-10, -2) and (-36, -2). BuildCrossAd takes them away in this order, so
            // those nearest the actor go first in each row.
            blocks[i] = Look.Sprite(tile, $"Block {i}", "icon-block", -10f - 26f * (i % 2), 26f - 28f * (i / 2), 32, 32, 1);
            blocks[i].Color = colours[i];
        }
        // A block goes at the end of each forward swing, at 35 degrees. Four swings clear the tile
        // and the fifth brings all the blocks back.
        AddActor(tile, "RightActor", "icon-craft", 30f, -10f, 35f);
        return tile.Add(new BuildCrossAd { Blocks = blocks });
    }

    private static SceneObject AddTile(SceneObject parent, string name)
    {
        SceneObject tile = Look.Open(Look.Sprite(parent, name, "slot-selected", 0f, 0f, Size, Size).SceneObject);
        Caption.Bind(Look.TextIn(tile, "Name", "", 0f, -38f, Size - 24, 26, 20), "Ads_CROSS_GAME");
        return tile;
    }

    /// <summary>An actor swings about the middle of its lower edge.</summary>
    private static void AddActor(SceneObject tile, string name, string sprite, float x, float from, float to)
    {
        Sprite actor = Look.Sprite(tile, name, sprite, x, -14f, 46, 46, 2);
        actor.Pivot = Pivot.Bottom;
        // One duration serves all actors. PVPCrossAd turns its left actor when the right one
        // finishes, so unequal durations would put the pair out of step.
        actor.SceneObject.Add(new TweenRotation { From = new Vector3(0f, 0f, from), To = new Vector3(0f, 0f, to), Duration = 0.4f });
    }

    private static void ShowLarge(CrossAd tile, float x)
    {
        tile.SceneObject.LocalPosition = new Vector3(x, 84f, 0f);
        tile.SceneObject.LocalScale = new Vector3(1.7f);
        // For the quarry tile this also brings back all its blocks.
        tile.Enabled = true;
    }
}
