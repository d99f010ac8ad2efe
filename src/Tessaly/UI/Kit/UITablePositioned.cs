/*
 * Lays out child objects in rows and columns whose sizes come from the measured bounds of their
 * content. Reposition drives it: it collects the children, measures every cell, places them,
 * shifts the whole grid to its pivot, corrects it against the surrounding view and then raises
 * OnReposition. Measuring fills the cell, column and row lists that placing reads by the same
 * indices, so the two must stay in step. Calls before the first frame are only noted, and
 * RepositionNow defers a layout to the late frame.
 */
using System.Runtime.InteropServices;
using Engine.Widgets;

namespace Tessaly.UI;

/// <summary>Places the children of its object in a grid of cells sized by their content.</summary>
public sealed class UITablePositioned : Component
{
    private readonly List<SceneObject> _children = [];
    private readonly List<Bounds> _cells = [];
    private readonly List<Bounds> _columnBoxes = [];
    private readonly List<Bounds> _rowBoxes = [];
    private Panel? _panel;
    private ScrollView? _drag;
    private bool _started;

    public enum Direction
    {
        Down,
        Up,
    }

    public enum PivotPosition
    {
        Left,
        Center,
        Right,
    }

    public enum VerticalPivotPosition
    {
        Top,
        Center,
        Bottom,
    }

    /// <summary>Cells in a row; 0 puts all children into one row.</summary>
    public int Columns { get; set; }

    public Direction RowDirection { get; set; }

    public PivotPosition Pivot { get; set; }

    public VerticalPivotPosition VectivalPivotPosition { get; set; }

    /// <summary>Goes by the children's names instead of their order.</summary>
    public bool Sorted { get; set; }

    /// <summary>Leaves inactive children out.</summary>
    public bool HideInactive { get; set; } = true;

    /// <summary>Keeps the content inside the scroll view or panel around it.</summary>
    public bool KeepWithinPanel { get; set; }

    /// <summary>Asks for a layout at the end of this frame.</summary>
    public bool RepositionNow { get; set; }

    /// <summary>Space around each cell, on both sides.</summary>
    public Vector2 Padding { get; set; }

    public event Action? OnReposition;

    /// <summary>The objects that take part, in order.</summary>
    public IReadOnlyList<SceneObject> Children
    {
        get
        {
            // The list is kept until the next Reposition, so children added since then are missing
            // from it; only an empty list is searched again.
            if (_children.Count == 0)
                FindChildren();
            return _children;
        }
    }

    /// <summary>
    /// Compares character codes, so "10" comes before "9"; numbers in names need equal length to
    /// sort by value.
    /// </summary>
    public static int SortByName(SceneObject a, SceneObject b) => string.CompareOrdinal(a.Name, b.Name);

    /// <summary>Places the children now, or on the first frame when that is still to come.</summary>
    public void Reposition()
    {
        if (!_started)
        {
            RepositionNow = true;
            return;
        }
        _children.Clear();
        FindChildren();
        if (_children.Count > 0)
            RepositionVariableSize();
        // Runs for an empty table too, so that the scroll view drops the bounds of children that
        // are gone.
        KeepInside();
        OnReposition?.Invoke();
    }

    protected override void OnFirstFrame()
    {
        _started = true;
        // Read only here: changing KeepWithinPanel after the first frame has no effect on which
        // view is used.
        if (KeepWithinPanel)
        {
            _panel = SceneObject.GetInParents<Panel>();
            _drag = SceneObject.GetInParents<ScrollView>();
        }
        // The layout that follows serves any earlier request; left set, the flag would cause a
        // second one in the late frame.
        RepositionNow = false;
        Reposition();
    }

    protected override void OnLateFrame()
    {
        if (!RepositionNow)
            return;
        // Cleared before the layout, so that a listener of OnReposition can ask for another one.
        RepositionNow = false;
        Reposition();
    }

    /// <summary>
    /// Appends to the list, so callers must make sure that it is empty.
    /// </summary>
    private void FindChildren()
    {
        foreach (SceneObject child in SceneObject.Children)
            if (!child.IsDestroyed && (child.IsActiveSelf || !HideInactive))
                _children.Add(child);
        // The sort is not stable: children with equal names may end up in any order among
        // themselves.
        if (Sorted)
            CollectionsMarshal.AsSpan(_children).Sort(SortByName);
    }

    /// <summary>
    /// A scroll view takes precedence over a bare panel. Its cached bounds are invalidated even
    /// when the table need not stay inside, since the content has changed size.
    /// </summary>
    private void KeepInside()
    {
        (_drag ?? SceneObject.GetInParents<ScrollView>())?.InvalidateBounds();
        if (_drag != null)
        {
            _drag.UpdateScrollbars();
            _drag.RestrictWithinBounds(instant: true);
        }
        else if (_panel != null)
        {
            Bounds content = WidgetBounds.Measure(SceneObject, _panel.SceneObject);
            Vector2 offset = _panel.GetConstrainOffset(
                new Vector2(content.Min.X, content.Min.Y), new Vector2(content.Max.X, content.Max.Y));
            SceneObject.LocalPosition += new Vector3(offset, 0f);
        }
    }

    private void RepositionVariableSize()
    {
        MeasureCells();
        float xOffset = 0f;
        float yOffset = 0f;
        for (int i = 0, column = 0, row = 0; i < _children.Count; i++, column++)
        {
            if (Columns > 0 && column >= Columns)
            {
                xOffset = 0f;
                // Uses the height of the row just finished, so it must come before the row index
                // moves on.
                yOffset += _rowBoxes[row].Size.Y + 2f * Padding.Y;
                column = 0;
                row++;
            }
            Bounds cell = _cells[i];
            Bounds columnBox = _columnBoxes[column];
            // Subtracting the column's minimum puts its left edge at the offset plus padding: a
            // box from -20 to 80 with padding 3 places the origin 23 to the right, and the next
            // column starts 106 further on.
            float x = xOffset - columnBox.Min.X + Padding.X;
            // Going down, this centers a cell in its row: a cell 20 high around its origin, in a
            // first row 40 high with padding 3, gets a shift of -13 and a y of -23, the middle of
            // the 46 that the row takes up.
            float shift = (cell.Size.Y - _rowBoxes[row].Size.Y) * 0.5f - Padding.Y;
            float y = RowDirection == Direction.Down
                ? -yOffset - cell.Extents.Y - cell.Center.Y + shift
                : yOffset + cell.Extents.Y - cell.Center.Y + shift;
            _children[i].LocalPosition = new Vector3(x, y, _children[i].LocalPosition.Z);
            xOffset += columnBox.Size.X + 2f * Padding.X;
        }
        RepositionPivot();
    }

    /// <summary>Each column and row also encloses the origin of its cells, so that content keeps its distance from it.</summary>
    private void MeasureCells()
    {
        _cells.Clear();
        _columnBoxes.Clear();
        _rowBoxes.Clear();
        for (int i = 0; i < _children.Count; i++)
        {
            int column = Columns > 0 ? i % Columns : i;
            int row = Columns > 0 ? i / Columns : 0;
            Bounds bounds = WidgetBounds.Measure(_children[i]);
            Vector3 scale = _children[i].LocalScale;
            // Scaled by the child's own scale, so that cells are in the table's units: -50 to 50
            // at half scale becomes -25 to 25.
            Bounds cell = Bounds.FromCorners(bounds.Min * scale, bounds.Max * scale);
            _cells.Add(cell);
            // Cells come in reading order, so a new index is at most one past the end. The zero
            // box added here is what brings in the origin: a cell from 10 to 50 makes a column 50
            // wide, not 40.
            if (column == _columnBoxes.Count)
                _columnBoxes.Add(default);
            if (row == _rowBoxes.Count)
                _rowBoxes.Add(default);
            _columnBoxes[column] = Enclose(_columnBoxes[column], cell);
            _rowBoxes[row] = Enclose(_rowBoxes[row], cell);
        }
    }

    private static Bounds Enclose(Bounds a, Bounds b) =>
        Bounds.FromCorners(Vector3.Min(a.Min, b.Min), Vector3.Max(a.Max, b.Max));

    private void RepositionPivot()
    {
        // Measured after the children were placed, as the shift depends on the finished grid; left
        // and top need no size, which saves the measuring.
        Vector3 size = Pivot != PivotPosition.Left || VectivalPivotPosition != VerticalPivotPosition.Top
            ? WidgetBounds.Measure(SceneObject).Size
            : default;
        // With padding 3 and content from 3 to 103, left moves it by -3 to start at 0, center by
        // -53 to span -50 to 50, and right by -103 to end at 0.
        float x = Pivot switch
        {
            PivotPosition.Left => -Padding.X,
            PivotPosition.Center => -(size.X * 0.5f + Padding.X),
            PivotPosition.Right => -(size.X + Padding.X),
            _ => 0f,
        };
        float y = VectivalPivotPosition switch
        {
            VerticalPivotPosition.Top => -Padding.Y,
            VerticalPivotPosition.Center => size.Y * 0.5f + Padding.Y,
            VerticalPivotPosition.Bottom => size.Y + Padding.Y,
            _ => throw new ArgumentOutOfRangeException(nameof(VectivalPivotPosition), VectivalPivotPosition, null),
        };
        foreach (SceneObject child in _children)
            child.LocalPosition += new Vector3(x, y, 0f);
    }
}
