/*
 * Checks the list of rooms: its scroll bar, its requests for further pages, its rows, and the cost
 * of scrolling a very long view. The constructor builds one list and notes each EndReached event
 * in a log, which the paging test reads after filling the list and scrolling to its end. Rooms
 * makes predictable data from ids, and Rows looks the row objects up afresh, so results hold after
 * rows are added or cleared.
 */
using Engine.Widgets;
using Protocol;
using Tessaly.Menus;
using Tessaly.Online;
using Tessaly.UI;

namespace Tessaly.Tests.UI;

[Collection(ApplicationCollection.Name)]
public sealed class ListTests : IDisposable
{
    private readonly TestApplication _application = new();
    private readonly List _list;
    /// <summary>
    /// Each request for more, with the room type and the index from which the next page is wanted.
    /// </summary>
    private readonly List<(RoomType, int)> _asked = [];

    public ListTests()
    {
        _list = ListTemplates.Build(new SceneObject("UI"), "Rooms", 0f, 0f, 500);
        _list.RoomType = RoomType.RoomsByRating;
        _list.EndReached += (type, index) => _asked.Add((type, index));
        _application.Step(2);
    }

    public void Dispose() => _application.Dispose();

    [Theory]
    [InlineData(3, false)]
    [InlineData(12, true)]
    public void The_bar_shows_from_the_start_that_there_is_more(int count, bool isShown)
    {
        _list.AddItems(Rooms(0, count), ListTemplates.RoomItem, _ => { });
        _application.Step();
        Assert.Equal(isShown, _list.Panel.VerticalBar!.Foreground.IsLive);
    }

    [Theory]
    [InlineData("pull")]
    [InlineData("bar")]
    [InlineData("keys")]
    public void A_full_page_asks_once_for_the_next_one(string way)
    {
        _list.AddItems(Rooms(0, 50), ListTemplates.RoomItem, _ => { });
        // Row objects are named by five digits, counted from zero.
        Assert.Equal(["00000", "00049"], [Rows()[0].SceneObject.Name, Rows()[^1].SceneObject.Name]);
        _application.Step(10);
        Assert.False(_list.BottomItemLoader.Enabled);
        Assert.Empty(_asked);

        if (way == "bar")
            _list.Panel.VerticalBar!.Value = 1f;
        else if (way == "keys")
            Controls.Reveal(Rows()[^1].SceneObject.Get<TouchBox>()!);
        else
            PullPastTheEnd();
        _application.Step(10);
        Assert.Single(_asked);
        // The list is still waiting for its answer, so a second pull must not ask again. The index
        // asked for is 50, the number of rows so far.
        PullPastTheEnd();
        Assert.Equal([(RoomType.RoomsByRating, 50)], _asked);
        Assert.True(_list.BottomItemLoader.Enabled);

        // Ids 47 to 96 overlap the first page by three, so only 47 rows are new and 97 are left.
        // The page still counts as full, because the list goes on to ask for more from 97.
        _list.AddItems(Rooms(47, 50), ListTemplates.RoomItem, _ => { });
        Assert.Equal(97, Rows().Count);
        Assert.Equal("00050", Rows()[50].SceneObject.Name);
        PullPastTheEnd();
        Assert.Equal((RoomType.RoomsByRating, 97), _asked[^1]);

        // One room short of 50 tells the list that there are no more, so the last pull adds no
        // request.
        _list.AddItems(Rooms(97, 49), ListTemplates.RoomItem, _ => { });
        PullPastTheEnd();
        Assert.Equal(2, _asked.Count);
    }

    [Fact]
    public void Rows_show_their_marks_and_answer_clicks()
    {
        var clicked = new List<string?>();
        _list.AddItems(Rooms(1, 3), ListTemplates.RoomItem, row => clicked.Add(row.GetValue<RoomPack>()?.Name));
        // Ids 1 to 3 give one read-only room, the even 2, and one with a password, the 3.
        Assert.Equal([false, true, false], Rows().Select(row => row.IsReadOnly));
        Assert.Equal([false, false, true], Rows().Select(row => row.HasPassword));
        Assert.Equal(165f, Rows()[1].ReadOnlySprite.SceneObject.LocalPosition.X);
        Rows()[1].ButtonOnClick();
        Assert.Equal(["Room 2"], clicked);
        // Asking for a type that the row does not hold gives null and does not throw.
        Assert.Null(Rows()[0].GetValue<string>());

        _list.Clear();
        Assert.Empty(Rows());
        _application.Step(10);
        Assert.True(_list.BottomItemLoader.Enabled);
    }

    [Fact]
    public void Five_thousand_rows_scroll_without_garbage()
    {
        var rows = new SceneObject("Long");
        UIScrollViewAdv view = Look.ScrollArea(rows, "Rows", 0f, 0f, 300, 400);
        for (int i = 0; i < 5000; i++)
        {
            SceneObject row = Look.Node(view.SceneObject, "Row", 150f, -20f - i * 40f);
            Look.Sprite(row, "Back", "row", 0f, 0f, 300, 38);
            Look.Text(row, "Label", "A row of the list", 0f, 0f);
            row.Add<TouchBox>().Size = new Vector3(300f, 38f, 0f);
        }
        view.ResetPosition();
        var canvas = new CountingCanvas();
        Application.Draw = () => Interface.Draw(canvas);
        view.Press(true);
        void Scroll()
        {
            for (int i = 0; i < 60; i++)
            {
                view.MoveRelative(new Vector2(0f, 37f));
                view.UpdateScrollbars();
                _application.Step();
            }
        }
        // The first run lets buffers grow and code warm up, so that the measured one counts only
        // what scrolling itself leaves behind.
        Scroll();
        Assert.InRange(Garbage.Measure(Scroll), 0, 1000);
        // With 5000 rows, their backgrounds alone would go past the upper bound, so rows out of
        // view must be left out. The lower bound makes sure that something was drawn.
        Assert.InRange(canvas.Quads, 100, 1500);
    }

    private static List<RoomPack> Rooms(int first, int count) => Enumerable.Range(first, count)
        .Select(id => new RoomPack { Id = id, Name = $"Room {id}", IsReadOnly = id % 2 == 0, HasPassword = id % 3 == 0 }).ToList();

    private List<RoomListItem> Rows() => _list.Table.SceneObject.GetAllInChildren<RoomListItem>();

    /// <summary>
    /// Goes to the bottom, drags 60 units further and holds for a few steps, then lets go and
    /// leaves the view a second to settle.
    /// </summary>
    private void PullPastTheEnd()
    {
        _list.Panel.SetAmount(0f, 1f);
        _list.Panel.Press(true);
        _list.Panel.Drag(new Vector2(0f, 60f));
        _application.Step(4);
        _list.Panel.Press(false);
        _application.Step(60);
    }

    private sealed class CountingCanvas : ICanvas
    {
        public int Quads { get; private set; }

        /// <summary>
        /// Four vertices make a quad. The count is replaced on each call, so it tells about the
        /// last one and not a sum.
        /// </summary>
        public void Draw(ReadOnlySpan<CanvasVertex> vertices, ReadOnlySpan<CanvasBatch> batches) => Quads = vertices.Length / 4;
    }
}
