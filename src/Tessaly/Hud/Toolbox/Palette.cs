using Engine.Widgets;
using Tessaly.UI;

namespace Tessaly.Hud;

/// <summary>A field of slots in a window. It scrolls when it has more lines than it shows.</summary>
public sealed class Palette : Component
{
    private const float Gap = 4f;
    private readonly List<ToolBtn> _toolButtons = [];

    public required Grid Items { get; init; }

    public required UIScrollViewAdv ScrollView { get; init; }

    public IReadOnlyList<ToolBtn> ToolButtons => _toolButtons;

    public ScrollBar? ScrollBar => ScrollView.VerticalBar;

    public float CellSize
    {
        get => Items.CellHeight;
        set
        {
            Items.CellWidth = Items.CellHeight = value;
            foreach (ToolBtn button in _toolButtons)
                button.Scale = new Vector2(value - Gap);
        }
    }

    /// <summary>Takes a slot into the field. Dragging it scrolls the others along.</summary>
    public void AddButton(ToolBtn button)
    {
        _toolButtons.Add(button);
        button.Scale = new Vector2(CellSize - Gap);
        button.SceneObject.Add<DragRelay>().ScrollView = ScrollView;
    }

    public void Clear() => _toolButtons.ForEach(static button => button.Clear());

    /// <summary>Puts the slots into their places, and takes the scroll bar away where all of them show.</summary>
    public void InitLayout()
    {
        int lines = (_toolButtons.Count + Items.MaxPerLine - 1) / Items.MaxPerLine;
        if (lines * CellSize <= ScrollView.Panel.ClipSize.Y)
            ScrollBar?.SceneObject.Destroy();
        Items.Reposition();
        Reset();
    }

    public void Reset() => ScrollView.ResetPosition();
}
