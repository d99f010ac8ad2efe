/*
 * Works out a widget's local position along one axis from the sizes, pivots and chosen sides of
 * itself and its parent object. The first frame calls Locate, which starts Place as a routine.
 * Place waits for the end of the frame, lets an unplaced parent dock go first and then stores what
 * FindPosition returns. Located records that this happened, and both later calls and dependent
 * docks go by it.
 */
using Engine.Widgets;

namespace Tessaly.UI;

/// <summary>Places its widget once beside another one, at a distance.</summary>
public sealed class DockUI : Component
{
    private static readonly int[] SideSigns = [-1, -1, -1, 1, 1, 1, 1, -1];
    private static readonly int[] PivotSigns = [-1, 0, 1, -1, 0, 1, -1, 0, 1];

    public enum Dock
    {
        Horizontal,
        Vertical,
    }

    public enum Pivot
    {
        NotForced = -2,
        Left = -1,
        Center = 0,
        Right = 1,
    }

    public enum OffsetType
    {
        ParentSizeX,
        ScreenWidth,
        ScreenHeight,
        Pixels,
    }

    public Dock Docking { get; set; }

    public required SceneObject ParentSpriteUI { get; init; }

    public Side ParentSide { get; set; }

    public Side Side { get; set; }

    /// <summary>The pivot that counts for an object without a widget of its own.</summary>
    public Pivot ForcePivot { get; set; } = Pivot.NotForced;

    public float OffsetFromParent { get; set; }

    public OffsetType OffsetTypeIs { get; set; } = OffsetType.ScreenWidth;

    public bool Located { get; set; }

    /// <summary>
    /// A side past the end of the table counts as 0, so neither edge is chosen.
    /// </summary>
    public static int GetSideSign(Side side) => (int)side < SideSigns.Length ? SideSigns[(int)side] : 0;

    /// <summary>
    /// The engine's type needs its full name because the nested Pivot hides it here.
    /// </summary>
    public static int GetPivotSign(Engine.Widgets.Pivot pivot) => PivotSigns[(int)pivot];

    /// <summary>Places the widget at the end of this frame; one that was placed moves only by force.</summary>
    public void Locate(bool forceLocate) => StartRoutine(Place(forceLocate));

    protected override void OnFirstFrame() => Locate(forceLocate: false);

    private IEnumerator<Wait?> Place(bool forceLocate)
    {
        yield return Wait.EndOfFrame;
        // Checked after the wait, so a dock that a dependent placed in the meantime stays put
        // unless forced.
        if (Located && !forceLocate)
            yield break;
        // FindPosition reads the parent's position, so an unplaced parent has to finish first, and
        // its own parent before it. A parent that is already placed is not moved, even when this
        // call is forced.
        if (ParentSpriteUI.Get<DockUI>() is { Located: false } parentDock)
            yield return parentDock.StartRoutine(parentDock.Place(forceLocate: true));
        SceneObject.LocalPosition = FindPosition();
        Located = true;
    }

    private Vector3 FindPosition()
    {
        (Vector2 parentSize, int parentPivot) = MeasureParent();
        (Vector2 size, int pivot) = MeasureOwn();
        Vector2 distance = GetDistance(parentSize.X);
        // Side minus pivot tells how far the edge lies from the pivot: from a left pivot (-1) to a
        // side of 1 it is 2, from a centered one 1, and to the pivot's own edge 0.
        int parentSide = GetSideSign(ParentSide);
        int side = GetSideSign(Side);
        Vector3 parent = ParentSpriteUI.LocalPosition;
        Vector3 own = SceneObject.LocalPosition;
        return Docking switch
        {
            Dock.Horizontal => own with
            {
                X = 0.5f * (parent.X + 0.5f * parentSize.X * (parentSide - parentPivot)
                    + 0.5f * size.X * (pivot - side) + distance.X + side),
            },
            Dock.Vertical => own with
            {
                Y = parent.Y + parentSize.Y * (parentSide - parentPivot)
                    + 0.5f * size.Y * (pivot - side) + distance.Y + side,
            },
            _ => throw new ArgumentOutOfRangeException(nameof(Docking), Docking, null),
        };
    }

    private (Vector2 Size, int Pivot) MeasureParent()
    {
        if (ParentSpriteUI.GetInChildren<Widget>() is { } widget)
            return (widget.GetVector2Scale(), GetPivotSign(widget.Pivot));
        Vector3 scale = ParentSpriteUI.LocalScale;
        return (new Vector2(scale.X, scale.Y), 0);
    }

    private (Vector2 Size, int Pivot) MeasureOwn()
    {
        if (SceneObject.Get<Widget>() is { } widget)
            return (widget.GetVector2Scale(), GetPivotSign(widget.Pivot));
        // Without a widget of its own the object is as large as the widgets it holds, and
        // NotForced (-2) must become 0 before it enters the formula.
        Vector3 size = WidgetBounds.Measure(SceneObject).Size;
        return (new Vector2(size.X, size.Y), ForcePivot is Pivot.Left or Pivot.Right ? (int)ForcePivot : 0);
    }

    /// <summary>
    /// Only the axis named by the type is scaled, the other keeps the raw number: 0.02 of a screen
    /// 1000 wide gives (20, 0.02).
    /// </summary>
    private Vector2 GetDistance(float parentWidth) => OffsetTypeIs switch
    {
        OffsetType.ParentSizeX => new Vector2(parentWidth * OffsetFromParent, OffsetFromParent),
        OffsetType.ScreenWidth => new Vector2(OffsetFromParent * Screen.Width, OffsetFromParent),
        OffsetType.ScreenHeight => new Vector2(OffsetFromParent, OffsetFromParent * Screen.Height),
        _ => new Vector2(OffsetFromParent),
    };
}
