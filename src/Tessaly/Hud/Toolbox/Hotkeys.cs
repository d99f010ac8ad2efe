using Engine.Widgets;
using Tessaly.Sounds;
using Tessaly.UI;

namespace Tessaly.Hud;

/// <summary>The strip of slots at the bottom of the screen, with the button that opens the inventory.</summary>
public sealed class Hotkeys : Component
{
    private const float NameDistance = 10f;

    public required UITablePositioned Items { get; init; }

    public required Sprite BackOuter { get; init; }

    /// <summary>Shows the name of the stack that was chosen.</summary>
    public required BlockNameLabel BlockNameLabel { get; init; }

    public required UIButtonAdv ShowPaletteBtn { get; init; }

    /// <summary>How far the strip and its button reach from the strip's middle, in its own units.</summary>
    public float Reach => ShowPaletteBtn.SceneObject.LocalPosition.X + ShowPaletteBtn.Background.Width * 0.5f;

    public bool Enabled
    {
        get => SceneObject.IsActiveSelf;
        set => SceneObject.SetActive(value);
    }

    public Vector3 Position
    {
        get => SceneObject.LocalPosition;
        set
        {
            SceneObject.LocalPosition = value;
            Vector3 back = BackOuter.SceneObject.LocalPosition;
            BlockNameLabel.SceneObject.LocalPosition = new Vector3(back.X, back.Y + BackOuter.Height * 0.5f + NameDistance, 0f);
        }
    }

    public event Action? ShowPaletteBtnClicked;

    public event Action<bool>? ShowPaletteBtnPressed;

    protected override void OnCreated()
    {
        ShowPaletteBtn.Collider.IsClickedOnce = true;
        ShowPaletteBtn.Clicked += () =>
        {
            Audio.PlayButtonClick();
            ShowPaletteBtnClicked?.Invoke();
        };
        ShowPaletteBtn.Pressed += state => ShowPaletteBtnPressed?.Invoke(state);
    }
}
