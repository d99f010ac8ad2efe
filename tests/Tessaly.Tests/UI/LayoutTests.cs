/*
 * Checks how tables place their cells and how docked widgets follow the one they hang from, by
 * comparing local positions with sums worked out from the sizes. Y grows upwards, so rows further
 * down have smaller values. Each test sets up the table or the docks and steps the application,
 * since the layout is done in a step. xUnit makes a new instance for each test, so every one has
 * its own application and an empty table.
 */
using Engine.Widgets;
using Tessaly.UI;

namespace Tessaly.Tests.UI;

[Collection(ApplicationCollection.Name)]
public sealed class LayoutTests : IDisposable
{
    /// <summary>
    /// Must stay above the table: field initializers run in order, and the application has to be
    /// started before objects are added to its scene.
    /// </summary>
    private readonly TestApplication _application = new();
    private readonly UITablePositioned _table = new SceneObject("Table").Add<UITablePositioned>();

    public void Dispose() => _application.Dispose();

    [Fact]
    public void Padding_stands_above_the_first_row_but_not_left_of_it()
    {
        SceneObject cell = AddCell("a", 40, 20);
        _table.Columns = 1;
        _table.Padding = new Vector2(5f, 3f);
        _table.Reposition();
        // Reposition has moved nothing yet; the new place comes with the next step.
        Assert.Equal(Vector3.Zero, cell.LocalPosition);
        _application.Step();
        // Twice the vertical padding of 3 goes above the row, while the horizontal 5 leaves X at
        // 0.
        Assert.Equal(new Vector3(0f, -6f, 0f), cell.LocalPosition);
    }

    [Fact]
    public void Rows_stack_without_gaps_and_leave_out_what_is_hidden()
    {
        _table.Columns = 1;
        SceneObject[] rows = [AddCell("a", 50, 20), AddCell("b", 30, 40), AddCell("hidden", 9, 99), AddCell("c", 10, 20)];
        rows[2].SetActive(false);
        _application.Step();
        // The heights 20 and 40 put the rows at 0, -20 and -60. The hidden one adds nothing of its
        // 99 and keeps its own position of 0.
        Assert.Equal([0f, -20f, 0f, -60f], rows.Select(row => row.LocalPosition.Y));

        _table.Pivot = UITablePositioned.PivotPosition.Center;
        _table.VectivalPivotPosition = UITablePositioned.VerticalPivotPosition.Bottom;
        _table.Reposition();
        // The widest cell is 50, so centring shifts by -25; the visible heights 20 + 40 + 20 lift
        // the first row to 80 above the bottom.
        Assert.Equal(new Vector3(-25f, 80f, 0f), rows[0].LocalPosition);
    }

    [Fact]
    public void A_sorted_table_goes_by_names()
    {
        _table.Sorted = true;
        foreach (string name in new[] { "00002", "00000", "00001" })
            AddCell(name, 10, 10);
        _application.Step();
        Assert.Equal(["00000", "00001", "00002"], _table.Children.Select(child => child.Name));
        Assert.Equal([0f, 10f, 20f], _table.Children.Select(child => child.LocalPosition.X));
    }

    [Fact]
    public void A_docked_widget_waits_for_the_one_that_it_hangs_from()
    {
        Widget anchor = new SceneObject("anchor").Add<Widget>();
        anchor.SetSize(100, 40);
        DockUI Dock(SceneObject parent)
        {
            // The node is no child of its anchor; only ParentSpriteUI ties them. So the second
            // one's position contains the first one's -44 and comes to -58.
            var node = new SceneObject("docked");
            node.Add<Widget>().SetSize(20, 10);
            DockUI dock = node.Add(new DockUI { ParentSpriteUI = parent });
            dock.Docking = DockUI.Dock.Vertical;
            dock.ParentSide = Side.Bottom;
            dock.Side = Side.Top;
            dock.OffsetTypeIs = DockUI.OffsetType.Pixels;
            return dock;
        }
        DockUI first = Dock(anchor.SceneObject);
        DockUI second = Dock(first.SceneObject);
        _application.Step(2);
        // Down by the parent's height and half the own, and a unit back.
        Assert.Equal(-40f - 5f + 1f, first.SceneObject.LocalPosition.Y);
        Assert.Equal(-44f - 10f - 5f + 1f, second.SceneObject.LocalPosition.Y);
    }

    /// <summary>
    /// With the default top left pivot, a cell's position is its upper left corner, which the
    /// expected values count on.
    /// </summary>
    private SceneObject AddCell(string name, int width, int height, Pivot pivot = Pivot.TopLeft)
    {
        var cell = new SceneObject(name, _table.SceneObject);
        Widget widget = cell.Add<Widget>();
        widget.Pivot = pivot;
        widget.SetSize(width, height);
        return cell;
    }
}
