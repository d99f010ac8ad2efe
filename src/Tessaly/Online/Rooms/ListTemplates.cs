using Engine.Widgets;
using Tessaly.UI;

namespace Tessaly.Online;

/// <summary>The recipes of room lists and their rows.</summary>
public static class ListTemplates
{
    // A list shows its rows at a 1.3th of their size.
    private const float ListScale = 1.3f;
    private const int RowWidth = 380;
    private const int RowHeight = 78;

    /// <summary>The width of a list that its rows fill.</summary>
    public const int Width = (int)(RowWidth / ListScale) + 24;

    public static readonly Template RoomItem = new("RoomListItem", root =>
    {
        RoomListItem row = root.Add<RoomListItem>();
        row.Background = Look.Sprite(root, "Background", "row", 0f, 0f, RowWidth, RowHeight, -1);
        row.Widget = row.Background;
        row.Label = Look.TextIn(root, "Name", "", -RowWidth * 0.5f + 16f, 14f, RowWidth - 110, 34, 27, Pivot.Left);
        row.Label.HasTags = false;
        row.Label.MaxLines = 1;
        row.BottomLabel = Look.TextIn(root, "Rating", "", -RowWidth * 0.5f + 16f, -18f, RowWidth - 110, 26, 21, Pivot.Left);
        row.LockSprite = Look.Sprite(root, "Lock", "icon-lock", 165f, 0f, 32, 32);
        row.ReadOnlySprite = Look.Sprite(root, "ReadOnly", "icon-eye", 130f, 0f, 32, 32);
        root.Add<TouchBox>().Size = new Vector3(RowWidth, RowHeight, 0f);
        root.Add<DragRelay>();
    });

    /// <summary>Builds a list with its heading, its table and the loading row; the place is its middle.</summary>
    public static List Build(SceneObject parent, string name, float x, float y, int height)
    {
        SceneObject node = Look.Open(Look.Node(parent, name, x, y));
        List list = node.Add<List>();
        list.Label = Look.TextIn(node, "Heading", "", 0f, height * 0.5f - 16f, (int)(Width * ListScale), 42, 26);
        list.Panel = Look.ScrollArea(node, "Rooms", -8f, -18f, Width - 20, height - 40);
        SceneObject rows = Look.Node(list.Panel.SceneObject, "Table", (Width - 20) * 0.5f);
        list.Table = rows.Add<UITablePositioned>();
        list.Table.Columns = 1;
        list.Table.Pivot = UITablePositioned.PivotPosition.Center;
        list.Table.Sorted = true;
        list.Table.Padding = new Vector2(0f, 3f);

        // "~" sorts behind all numbers, so the loading row stays the last.
        SceneObject loading = Look.Node(rows, "~Loading");
        loading.Add<Widget>().SetSize(RowWidth, RowHeight);
        Look.Loader(loading, "Loader", -80f, 0f, 48);
        Look.Text(loading, "Label", "", 30f, 0f, 27);
        list.BottomItemLoader = loading.Add<BottomItemLoader>();
        node.SetActive(true);
        return list;
    }
}
