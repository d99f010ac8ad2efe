using Engine.Widgets;
using Protocol;
using Tessaly.UI;

namespace Tessaly.Online;

/// <summary>The templates of room lists and their rows.</summary>
public static class ListTemplates
{
    // A list shows its rows at a 1.3th of their size.
    private const float ListScale = 1.3f;
    private const int RowHeight = 88;

    public const int RowWidth = 380;

    /// <summary>The width of a list that its rows fill.</summary>
    public const int Width = (int)(RowWidth / ListScale) + 24;

    public static readonly Template RoomItem = new("RoomListItem", root =>
    {
        RoomListItem row = root.Add(new RoomListItem
        {
            Background = Look.Sprite(root, "Background", "row", 0f, 0f, RowWidth, RowHeight, -1),
            Label = Look.Line(root, "Name", "", -RowWidth * 0.5f + 16f, 17f, RowWidth - 110, 42, 32, Pivot.Left),
            BottomLabel = Look.TextIn(root, "Rating", "", -RowWidth * 0.5f + 16f, -21f, RowWidth - 110, 32, 24, Pivot.Left),
            LockSprite = Look.Sprite(root, "Lock", "icon-lock", 165f, 0f, 32, 32),
            ReadOnlySprite = Look.Sprite(root, "ReadOnly", "icon-eye", 130f, 0f, 32, 32),
        });
        row.Widget = row.Background;
        row.Label.HasTags = false;
        row.BottomLabel.Color = Look.Quiet;
        root.Add<TouchBox>().Size = new Vector3(RowWidth, RowHeight, 0f);
        root.Add<DragRelay>();
    });

    /// <summary>Builds a list with its heading, its table and the loading row; the place is its middle.</summary>
    public static List Build(SceneObject parent, string name, float x, float y, int height)
    {
        SceneObject node = Look.Open(Look.Node(parent, name, x, y));
        Label heading = Look.TextIn(node, "Heading", "", 0f, height * 0.5f - 16f, (int)(Width * ListScale), 42, 26);
        (UIScrollViewAdv view, UITablePositioned table) = AddScrolledTable(node, -4f, -19f, Width - 22, height - 42);
        List list = node.Add(new List { Label = heading, Panel = view, Table = table, BottomItemLoader = AddLoadingRow(table) });
        node.SetActive(true);
        return list;
    }

    /// <summary>A column of rows that scrolls, just over the panel that it lies in. The place is its middle.</summary>
    public static (UIScrollViewAdv View, UITablePositioned Table) AddScrolledTable(SceneObject parent, float x, float y, int width, int height)
    {
        UIScrollViewAdv view = Look.ScrollArea(parent, "Rows", x, y, width, height, (parent.GetInParents<Panel>()?.Depth ?? 0) + 1);
        UITablePositioned table = Look.Node(view.SceneObject, "Table", width * 0.5f).Add<UITablePositioned>();
        table.Columns = 1;
        table.Pivot = UITablePositioned.PivotPosition.Center;
        table.Padding = new Vector2(0f, 3f);
        bool isFirstLayout = true;
        table.OnReposition += () =>
        {
            bool fits = view.ContentBounds.Size.Y <= height;
            view.VerticalBar!.SceneObject.SetActive(!fits);
            if (fits || isFirstLayout)
                view.ResetPosition();
            isFirstLayout = false;
        };
        return (view, table);
    }

    public static BottomItemLoader AddLoadingRow(UITablePositioned table)
    {
        // "~" sorts behind all numbers, so the loading row stays the last.
        table.Sorted = true;
        SceneObject loading = Look.Node(table.SceneObject, "~Loading");
        loading.Add<Widget>().SetSize(RowWidth, RowHeight);
        Look.Loader(loading, "Loader", -80f, 0f, 48);
        Look.Text(loading, "Label", "", 30f, 0f, 27);
        return loading.Add<BottomItemLoader>();
    }

    /// <summary>Adds an empty row, named so that it sorts into its place.</summary>
    public static RoomListItem AddRow(Template template, UITablePositioned table, int index)
    {
        RoomListItem row = template.Clone<RoomListItem>(table.SceneObject);
        row.SceneObject.Name = index.ToString("00000");
        return row;
    }

    /// <summary>Adds a page of rooms. Rooms that are listed already are taken out of it. Returns whether there may be more.</summary>
    public static bool AddPage(List<RoomPack> page, Template template, UITablePositioned table, bool marksReadOnly, Action<ListItem> onClick)
    {
        // Counted first: while the player read, a room has moved from one page to the next, and the list goes on all the same.
        bool isFull = page.Count == List.PageSize;
        HashSet<int> known = [.. Rows(table).Select(static row => row.GetValue<RoomPack>()).OfType<RoomPack>().Select(static room => room.Id)];
        page.RemoveAll(room => known.Contains(room.Id));
        int index = known.Count;
        foreach (RoomPack room in page)
        {
            RoomListItem row = AddRow(template, table, index++);
            row.Show(room, marksReadOnly && room.IsReadOnly);
            row.OnClick += onClick;
        }
        return isFull;
    }

    /// <summary>Also those that another window covers: a page may come meanwhile.</summary>
    public static List<RoomListItem> Rows(UITablePositioned table) => table.SceneObject.GetAllInChildren<RoomListItem>(includeInactive: true);
}
