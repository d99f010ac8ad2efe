using Engine.Widgets;
using Protocol;
using Tessaly.Foundation;
using Tessaly.UI;

namespace Tessaly.Online;

/// <summary>
/// A list of rooms that comes in pages. When a page was full, the next one is asked for as the player pulls past the end.
/// </summary>
public sealed class List : Component
{
    private const int PageSize = 50;
    private const float HeadingScale = 1.3f;

    public BottomItemLoader BottomItemLoader { get; set; } = null!;

    public UIScrollViewAdv Panel { get; set; } = null!;

    public RoomType RoomType { get; set; }

    public UITablePositioned Table { get; set; } = null!;

    /// <summary>The heading.</summary>
    public Label Label { get; set; } = null!;

    /// <summary>Asks for more rooms of a kind, from this index on.</summary>
    public event Action<RoomType, int>? EndReached;

    /// <summary>Adds a page of rooms. Rooms that are listed already are taken out of it.</summary>
    public void AddItems(List<RoomPack> roomPack, Template itemTemplate, Action<ListItem> onClickReciever)
    {
        BottomItemLoader.Enabled = false;
        HashSet<int> known = [.. Rows().Select(row => row.GetValue<RoomPack>()).OfType<RoomPack>().Select(room => room.Id)];
        roomPack.RemoveAll(room => known.Contains(room.Id));
        int index = known.Count;
        foreach (RoomPack room in roomPack)
            AddItem(room, index++, itemTemplate, onClickReciever);
        Table.Reposition();
        if (roomPack.Count == PageSize)
        {
            Panel.BottomReached -= PanelOnBottomReached;
            Panel.BottomReached += PanelOnBottomReached;
        }
    }

    public void Clear()
    {
        foreach (RoomListItem row in Rows())
            row.SceneObject.Destroy();
        if (SceneObject.IsActive)
            this.DelayedStart(ClearDelayed, 0.1f);
    }

    public void ClearDelayed()
    {
        BottomItemLoader.Enabled = true;
        Table.Reposition();
        Panel.ResetPosition();
    }

    public void PanelOnBottomReached()
    {
        Panel.BottomReached -= PanelOnBottomReached;
        BottomItemLoader.Enabled = true;
        Table.Reposition();
        OnListEndReached();
    }

    public void OnListEndReached() => EndReached?.Invoke(RoomType, Table.SceneObject.Children.Count);

    protected override void OnFirstFrame()
    {
        Table.SceneObject.LocalScale /= HeadingScale;
        Label.SetVector2Scale(1f / HeadingScale);
    }

    protected override void OnEnabled()
    {
        if (BottomItemLoader.SceneObject.IsActive)
            BottomItemLoader.Enabled = true;
    }

    private List<RoomListItem> Rows() => Table.SceneObject.GetAllInChildren<RoomListItem>();

    private void AddItem(RoomPack room, int index, Template itemTemplate, Action<ListItem> onClickReciever)
    {
        RoomListItem row = itemTemplate.Clone<RoomListItem>(Table.SceneObject);
        row.SceneObject.Name = index.ToString("00000");
        row.Text = room.Name ?? "";
        row.HasPassword = room.HasPassword;
        row.IsReadOnly = RoomType != RoomType.RoomsReadOnly && room.IsReadOnly;
        row.SetBottomText(room);
        row.SetValue(room);
        row.OnClick += onClickReciever;
    }
}
