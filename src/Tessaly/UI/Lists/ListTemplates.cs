/*
 * Builds the object trees of a room row and of a whole room list in code. RoomItem holds a recipe
 * that is run on a row's root, while Build assembles a list at once and wires its parts into the
 * List component.
 */
using Engine.Widgets;

namespace Tessaly.UI;

/// <summary>The recipes of room lists and their rows.</summary>
public static class ListTemplates
{
    private const int RowWidth = 380;
    private const int RowHeight = 64;

    public static readonly Template RoomItem = new("RoomListItem", root =>
    {
        RoomListItem row = root.Add<RoomListItem>();
        row.Background = Look.Sprite(root, "Background", "row", 0f, 0f, RowWidth, RowHeight, -1);
        row.Widget = row.Background;
        // Both texts start at -190 + 16 = -174 and are 290 wide, so they end at 116, short of the
        // icons placed at 135 and 165.
        row.Label = Look.TextIn(root, "Name", "", -RowWidth * 0.5f + 16f, 12f, RowWidth - 90, 28, pivot: Pivot.Left);
        row.Label.HasTags = false;
        row.Label.MaxLines = 1;
        row.BottomLabel = Look.TextIn(root, "Rating", "", -RowWidth * 0.5f + 16f, -14f, RowWidth - 90, 22, 16, Pivot.Left);
        row.LockSprite = Look.Sprite(root, "Lock", "icon-lock", 165f, 0f, 28, 28);
        row.ReadOnlySprite = Look.Sprite(root, "ReadOnly", "icon-eye", 135f, 0f, 28, 28);
        root.Add<TouchBox>().Size = new Vector3(RowWidth, RowHeight, 0f);
        root.Add<DragRelay>();
    });

    /// <summary>Builds a list with its heading, its table and the loading row; the place is its middle.</summary>
    public static List Build(SceneObject parent, string name, float x, float y, int width, int height)
    {
        SceneObject node = Look.Open(Look.Node(parent, name, x, y));
        List list = node.Add<List>();
        list.Label = Look.TextIn(node, "Heading", "", 0f, height * 0.5f - 16f, (int)(width * 1.3f), 42, 26);
        list.Panel = Look.ScrollArea(node, "Rooms", -8f, -18f, width - 20, height - 40);
        SceneObject rows = Look.Node(list.Panel.SceneObject, "Table", (width - 20) * 0.5f);
        list.Table = rows.Add<UITablePositioned>();
        list.Table.Columns = 1;
        list.Table.Sorted = true;
        // Applied above and below each row, so rows 64 high follow each other at 70.
        list.Table.Padding = new Vector2(0f, 3f);

        // "~" sorts behind all numbers, so the loading row stays the last.
        SceneObject loading = Look.Node(rows, "~Loading");
        // Gives the loading row the measured size of a room row, whatever its spinner and text
        // take up.
        loading.Add<Widget>().SetSize(RowWidth, RowHeight);
        Look.Loader(loading, "Loader", -70f, 0f, 40);
        Look.Text(loading, "Label", "", 20f, 0f);
        // Added after the spinner and the label, because it looks for both beneath it when created
        // and fills in the text.
        list.BottomItemLoader = loading.Add<BottomItemLoader>();
        // Comes last, so that the list is fully wired when its node is switched on.
        node.SetActive(true);
        return list;
    }
}
