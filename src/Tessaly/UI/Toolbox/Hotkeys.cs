using Engine.Widgets;

namespace Tessaly.UI;

/// <summary>The strip of slots at the bottom of the screen.</summary>
public sealed class Hotkeys : Component
{
    /// <summary>Slots in the strip, from 2 to 8.</summary>
    public static int Count { get; set; } = 8;

    public UITablePositioned Items { get; set; } = null!;

    public Sprite BackOuter { get; set; } = null!;

    /// <summary>Shows the name of the stack that was chosen.</summary>
    public BlockNameLabel BlockNameLabel { get; set; } = null!;

    public UIButtonAdv ShowPaletteBtn { get; set; } = null!;

    public Vector3 Position
    {
        get => SceneObject.LocalPosition;
        set => SceneObject.LocalPosition = value;
    }

    public event Action? ShowPaletteBtnClicked;

    protected override void OnCreated() => ShowPaletteBtn.Clicked += () => ShowPaletteBtnClicked?.Invoke();
}
