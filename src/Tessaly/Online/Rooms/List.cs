using Engine.Widgets;
using Protocol;
using Tessaly.Foundation;
using Tessaly.UI;

namespace Tessaly.Online;

/// <summary>
/// A list of rooms that comes in pages. When a page was full, the next one is asked for as the player reaches the end.
/// </summary>
public sealed class List : Component
{
    public const int PageSize = 50;

    private const float HeadingScale = 1.3f;

    public required BottomItemLoader BottomItemLoader { get; init; }

    public required UIScrollViewAdv Panel { get; init; }

    public RoomType RoomType { get; set; }

    public required UITablePositioned Table { get; init; }

    /// <summary>The heading.</summary>
    public required Label Label { get; init; }

    /// <summary>The rooms that are listed.</summary>
    public int Count => ListTemplates.Rows(Table).Count;

    /// <summary>Asks for more rooms of a kind, from this index on.</summary>
    public event Action<RoomType, int>? EndReached;

    /// <summary>Adds a page of rooms. Rooms that are listed already are taken out of it.</summary>
    public void AddItems(List<RoomPack> roomPack, Template itemTemplate, Action<ListItem> onClickReciever)
    {
        // On a fast line the page is there before the loading row is.
        StopAllRoutines();
        BottomItemLoader.Enabled = false;
        bool isFull = ListTemplates.AddPage(roomPack, itemTemplate, Table, RoomType != RoomType.RoomsReadOnly, onClickReciever);
        Table.Reposition();
        if (isFull)
        {
            Panel.BottomReached -= PanelOnBottomReached;
            Panel.BottomReached += PanelOnBottomReached;
        }
    }

    public void Clear()
    {
        foreach (RoomListItem row in ListTemplates.Rows(Table))
            row.SceneObject.Destroy();
        Panel.BottomReached -= PanelOnBottomReached;
        Panel.ResetPosition();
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

    public void OnListEndReached() => EndReached?.Invoke(RoomType, Count);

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
}
