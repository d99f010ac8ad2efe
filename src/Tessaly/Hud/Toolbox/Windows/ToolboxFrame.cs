using Engine.Widgets;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Hud;

/// <summary>What all windows above the hotbar have around their content.</summary>
public sealed class ToolboxFrame
{
    public const int PanelDepth = 10;
    private const int Band = 48;
    private const int Margin = 20;

    /// <summary>Builds the frame around content of a size.</summary>
    public ToolboxFrame(SceneObject root, string titleKey, float width, float height)
    {
        int fullWidth = (int)width + 2 * Margin;
        int fullHeight = (int)height + Band + 2 * Margin - 4;
        float edge = fullHeight * 0.5f;
        root.Add<Panel>().Depth = PanelDepth;
        Background = Look.Window(root, fullWidth, fullHeight);
        Title = Look.Title(root, Language.Get(titleKey), fullWidth, fullHeight);
        CloseButton = Look.IconButton(root, "Close", "icon-close", fullWidth * 0.5f - 27f, edge - 24f, 38, "button-red");
        Top = edge - Band - Margin + 4f;
    }

    public Sprite Background { get; }

    public Label Title { get; }

    public UIButtonAdv CloseButton { get; }

    /// <summary>Where the content begins.</summary>
    public float Top { get; }
}
