/*
 * Lays out the rows of one settings group from top to bottom and returns an item for each, which
 * the options window fills and listens to. AddRow makes the back and moves _top down, the public
 * methods add the part that shows the value, and Finish ties icon, name and value together.
 * Texture packs go their own way: they are placed by index in two columns.
 */
using Engine.Widgets;
using Tessaly.Store;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>Builds the rows of one group of settings, each beneath the one before.</summary>
internal sealed class OptionRows(SceneObject group)
{
    private const int Width = 590;
    private const int Height = 48;
    private const int Gap = 5;
    private const float Left = -Width / 2f;
    /// <summary>
    /// The row ends at 295 and 16 of that stay free, so arrows, marks and numbers are placed back
    /// from 279.
    /// </summary>
    private const float Right = Width / 2f - 16f;
    /// <summary>
    /// The upper edge of the next row. It starts at 0 and falls by 48 + 5 = 53 with an ordinary
    /// row, so the second one has its middle at -53 - 24 = -77.
    /// </summary>
    private float _top;

    /// <summary>A row that is on or off.</summary>
    public OptionWndItem AddSwitch(string key, string icon)
    {
        SceneObject row = AddRow(key);
        Sprite mark = Look.Sprite(row, "Mark", "toggle-off", Right - 14f, 0f, 28, 28, depth: 1);
        return Finish(row, icon, nameWidth: 410, AddValue(row, 70), mark);
    }

    /// <summary>A row that leads to another window, and shows a text.</summary>
    public OptionWndItem AddLink(string key, string icon)
    {
        SceneObject row = AddRow(key);
        AddArrow(row);
        return Finish(row, icon, nameWidth: 260, AddValue(row, 220));
    }

    /// <summary>A row that leads to another window, and shows the player's figure.</summary>
    public OptionWndItem AddFigure(string key, string icon)
    {
        SceneObject row = AddRow(key, height: 200);
        AddArrow(row);
        SceneObject preview = Look.Node(row, "Preview");
        PlayerIcon.Build(preview, 150f, 0f, 150, 186);
        return Finish(row, icon, nameWidth: 260, preview);
    }

    public OptionWndItem AddSlider(string key, string icon)
    {
        SceneObject row = AddRow(key);
        SceneObject slider = Look.Slider(row, "Slider", Right - 138f, 0f, 176).SceneObject;
        foreach (Sprite part in slider.GetAllInChildren<Sprite>(includeInactive: true))
            part.Depth++;
        // OptionWndItem finds this label by its name, so the two must agree.
        FrontLook.AddLine(row, "ValueLabel", "", Right - 14f, 0f, 36, 19).Color = FrontLook.Accent;
        // With a slider as its value, the item leaves the clicks to the slider.
        return Finish(row, icon, nameWidth: 270, slider);
    }

    /// <summary>The packs stand two by two.</summary>
    public TextureOptionWndItem AddPack(string key, string picture, int index)
    {
        const int width = (Width - Gap) / 2;
        const int height = 150;
        // Index 0 and 1 share the first line, 2 and 3 the next, as index / 2 drops the remainder:
        // in an empty group index 3 lands at x 148.5 and y -75 - 155 = -230. _top stays where it
        // is, so the index alone keeps packs apart.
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

    private static void AddArrow(SceneObject row) => Look.Sprite(row, "Arrow", "icon-arrow-right", Right - 12f, 0f, 22, 22, depth: 1);

    private static SceneObject AddValue(SceneObject row, int width)
    {
        Label value = FrontLook.AddLine(row, "Value", "", Right - 38f, 0f, width, 17, Pivot.Right);
        // The accent goes into Tint because OptionWndItem overwrites Color when it greys out or
        // highlights a row.
        value.Tint = FrontLook.Accent;
        value.HasTags = false;
        return value.SceneObject;
    }

    /// <summary>A row's object is named after the key of its text.</summary>
    private static OptionWndItem Finish(SceneObject row, string icon, int nameWidth, SceneObject value, Sprite? mark = null) =>
        row.Add(new OptionWndItem
        {
            Icon = Look.Sprite(row, "Icon", icon, Left + 27f, 0f, 28, 28, depth: 1),
            Label = FrontLook.AddLine(row, "Name", row.Name, Left + 52f, 0f, nameWidth, 19, Pivot.Left),
            Value = value,
            Mark = mark,
        });

    private SceneObject AddRow(string key, int height = Height)
    {
        SceneObject row = Look.Sprite(group, key, "row", 0f, _top - height * 0.5f, Width, height).SceneObject;
        _top -= height + Gap;
        return row;
    }
}
