namespace Engine.Widgets;

/// <summary>Places the children of its object in cells of one size, from the top left, line by line.</summary>
public sealed class Grid : Component
{
    public float CellWidth { get; set; } = 100f;

    public float CellHeight { get; set; } = 100f;

    /// <summary>Cells in a line; 0 puts all into one.</summary>
    public int MaxPerLine { get; set; }

    /// <summary>Goes by the children's names instead of their order.</summary>
    public bool IsSorted { get; set; }

    public bool HidesInactive { get; set; } = true;

    public event Action? Repositioned;

    /// <summary>Places the children now.</summary>
    public void Reposition()
    {
        IEnumerable<SceneObject> children = SceneObject.Children
            .Where(child => !child.IsDestroyed && (child.IsActiveSelf || !HidesInactive));
        if (IsSorted)
            children = children.OrderBy(child => child.Name, StringComparer.Ordinal);
        int index = 0;
        foreach (SceneObject child in children.ToArray())
        {
            int column = MaxPerLine > 0 ? index % MaxPerLine : index;
            int row = MaxPerLine > 0 ? index / MaxPerLine : 0;
            child.LocalPosition = new Vector3(column * CellWidth, -row * CellHeight, child.LocalPosition.Z);
            index++;
        }
        SceneObject.GetInParents<ScrollView>()?.InvalidateBounds();
        Repositioned?.Invoke();
    }

    protected override void OnFirstFrame() => Reposition();
}
