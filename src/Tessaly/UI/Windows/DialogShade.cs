using Engine.Widgets;
using Tessaly.Foundation;

namespace Tessaly.UI;

/// <summary>
/// Darkens what lies behind a small window only as far as nobody else has: the menus darken their land themselves, and so does
/// a window that this one lies over.
/// </summary>
internal sealed class DialogShade(Sprite shade, SceneObject window) : Component
{
    protected override void OnLateFrame() => shade.Color =
        WindowStack.HasBeneath(window) ? Look.LightShade : Globals.IsGameMode ? Look.Shade : default;
}
