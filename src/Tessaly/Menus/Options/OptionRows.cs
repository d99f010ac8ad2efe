using Engine.Widgets;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>Builds the rows of one group of settings, each beneath the one before.</summary>
internal sealed class OptionRows(SceneObject group, float top)
{
    private const int Width = 590;
    private const int Height = 48;
    private const int Gap = 5;
    private const float Left = -Width / 2f;
    private const float Right = Width / 2f - 16f;
    private float _top = top;

    /// <summary>A row that is on or off.</summary>
    public OptionWndItem AddSwitch(string key, string icon)
    {
        OptionWndItem row = Add(key, icon, nameWidth: 410);
        row.Mark = Look.Sprite(row.SceneObject, "Mark", "toggle-off", Right - 14f, 0f, 28, 28, depth: 1);
        row.Value = AddValue(row, Right - 38f, 70);
        return row;
    }

    /// <summary>A row that leads to another window, and shows a text.</summary>
    public OptionWndItem AddLink(string key, string icon, int height = Height)
    {
        OptionWndItem row = Add(key, icon, nameWidth: 260, height);
        Look.Sprite(row.SceneObject, "Arrow", "icon-arrow-right", Right - 12f, 0f, 22, 22, depth: 1);
        row.Value = AddValue(row, Right - 38f, 220);
        return row;
    }

    public OptionWndItem AddSlider(string key, string icon)
    {
        OptionWndItem row = Add(key, icon, nameWidth: 270);
        row.Value = Look.Slider(row.SceneObject, "Slider", Right - 138f, 0f, 176).SceneObject;
        foreach (Sprite part in row.Value.GetAllInChildren<Sprite>(includeInactive: true))
            part.Depth++;
        FrontLook.AddLine(row.SceneObject, "ValueLabel", "", Right - 14f, 0f, 36, 19).Color = FrontLook.Accent;
        return row;
    }

    /// <summary>The packs stand two by two.</summary>
    public TextureOptionWndItem AddPack(string key, string picture, int index)
    {
        const int width = (Width - Gap) / 2;
        const int height = 150;
        Sprite back = Look.Sprite(
            group, key, "row", (index % 2 - 0.5f) * (width + Gap), _top - height * 0.5f - index / 2 * (height + Gap), width, height);
        Look.Sprite(back.SceneObject, "Frame", "frame", 0f, 15f, 174, 112, depth: 2);
        return back.SceneObject.Add(new TextureOptionWndItem
        {
            Icon = Look.Sprite(back.SceneObject, "Picture", picture, 0f, 15f, 170, 108, depth: 1),
            Label = FrontLook.AddLine(back.SceneObject, "Name", key, 0f, -57f, 150, 19),
            Value = FrontLook.AddLine(back.SceneObject, "Value", "", width / 2 - 10f, -57f, 62, 14, Pivot.Right).SceneObject,
        });
    }

    private static SceneObject AddValue(OptionWndItem row, float x, int width)
    {
        Label value = FrontLook.AddLine(row.SceneObject, "Value", "", x, 0f, width, 17, Pivot.Right);
        value.Tint = FrontLook.Accent;
        value.HasTags = false;
        return value.SceneObject;
    }

    private OptionWndItem Add(string key, string icon, int nameWidth, int height = Height)
    {
        SceneObject node = Look.Sprite(group, key, "row", 0f, _top - height * 0.5f, Width, height).SceneObject;
        _top -= height + Gap;
        return node.Add(new OptionWndItem
        {
            Icon = Look.Sprite(node, "Icon", icon, Left + 27f, 0f, 28, 28, depth: 1),
            Label = FrontLook.AddLine(node, "Name", key, Left + 52f, 0f, nameWidth, 19, Pivot.Left),
        });
    }
}
