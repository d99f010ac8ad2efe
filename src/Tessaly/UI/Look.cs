using Engine.Widgets;

namespace Tessaly.UI;

/// <summary>
/// The one look of panels, buttons, fields and texts. Screens build their parts here; places are the middles of the parts,
/// from the middle of their parent.
/// </summary>
public static class Look
{
    public const int ButtonHeight = 52;
    public const int TextSize = 22;
    public const int SmallTextSize = 18;

    /// <summary>The colour of explanations and other quiet texts.</summary>
    public static readonly Color Quiet = new(0.86f, 0.80f, 0.72f);

    /// <summary>Darkens what lies behind a window.</summary>
    public static readonly Color Shade = new(0.05f, 0.04f, 0.07f, 0.6f);

    /// <summary>Darkens a window that another one lies over.</summary>
    public static readonly Color LightShade = Shade with { A = 0.4f };

    public static SceneObject Node(SceneObject parent, string name, float x = 0f, float y = 0f, float z = 0f) =>
        new(name, parent) { LocalPosition = new Vector3(x, y, z) };

    /// <summary>
    /// Switches an object off while its parts are put together, so that they find each other when they are created.
    /// Switch it on again at the end.
    /// </summary>
    public static SceneObject Open(SceneObject node)
    {
        node.SetActive(false);
        return node;
    }

    public static Sprite Sprite(SceneObject parent, string name, string sprite, float x, float y, int width, int height, int depth = 0)
    {
        Sprite made = Node(parent, name, x, y).Add<Sprite>();
        made.SpriteName = sprite;
        made.SetSize(width, height);
        made.Depth = depth;
        return made;
    }

    /// <summary>The ground of a window, with the band for its title at the top.</summary>
    public static Sprite Window(SceneObject parent, int width, int height, float y = 0f)
    {
        const int blur = 36;
        Sprite ground = Sprite(parent, "Background", "window", 0f, y, width, height, -10);
        Sprite shadow = Sprite(parent, "Shadow", "shadow", 0f, y - 6f, width + blur, height + blur, -11);
        ground.SizeChanged += () => shadow.SetSize(ground.Width + blur, ground.Height + blur);
        return ground;
    }

    /// <summary>The line in the band of a <see cref="Window"/> of this size.</summary>
    public static Label Title(SceneObject parent, string text, int width, int height) =>
        Line(parent, "Title", text, 0f, height * 0.5f - 24f, width - 60, 36, 24);

    /// <summary>A text that takes the space it needs around its pivot.</summary>
    public static Label Text(SceneObject parent, string name, string text, float x, float y, int size = TextSize,
        Pivot pivot = Pivot.Center, int depth = 10)
    {
        Label label = Node(parent, name, x, y).Add<Label>();
        label.Pivot = pivot;
        label.FontSize = size;
        label.HasOutline = true;
        label.Depth = depth;
        label.Text = text;
        return label;
    }

    /// <summary>A text in a fixed space: its letters shrink until it fits.</summary>
    public static Label TextIn(SceneObject parent, string name, string text, float x, float y, int width, int height,
        int size = TextSize, Pivot pivot = Pivot.Center, int depth = 10)
    {
        Label label = Text(parent, name, text, x, y, size, pivot, depth);
        label.SetSize(width, height);
        label.Fit = TextFit.Shrink;
        return label;
    }

    /// <summary>The same on one line.</summary>
    public static Label Line(SceneObject parent, string name, string text, float x, float y, int width, int height,
        int size = TextSize, Pivot pivot = Pivot.Center)
    {
        Label label = TextIn(parent, name, text, x, y, width, height, size, pivot);
        label.MaxLines = 1;
        return label;
    }

    /// <summary>A text that breaks its lines at a width; its height follows.</summary>
    public static Label Paragraph(SceneObject parent, string name, string text, float x, float y, int width,
        int size = TextSize, Pivot pivot = Pivot.Center, int depth = 10)
    {
        Label label = Text(parent, name, text, x, y, size, pivot, depth);
        label.Width = width;
        label.Fit = TextFit.Height;
        return label;
    }

    /// <summary>A button with a caption. The face is "button", "button-blue", "button-red" or "button-quiet".</summary>
    public static UIButtonAdv Button(SceneObject parent, string name, string caption, float x, float y,
        int width = 200, int height = ButtonHeight, string face = "button")
    {
        Sprite background = Sprite(parent, name, face, x, y, width, height);
        SceneObject node = Open(background.SceneObject);
        Label label = Line(node, "Label", caption, 0f, 2f, width - 24, height - 12, Math.Min(24, height * 9 / 20));
        UIButtonAdv button = node.Add<UIButtonAdv>();
        button.Face = button.Background = background;
        button.PressedSprite = face + "-down";
        button.Label = label;
        node.SetActive(true);
        return button;
    }

    /// <summary>A square button with a picture.</summary>
    public static UIIconButton IconButton(SceneObject parent, string name, string icon, float x, float y,
        int size = 56, string face = "button-quiet")
    {
        Sprite background = Sprite(parent, name, face, x, y, size, size);
        SceneObject node = Open(background.SceneObject);
        UIIconButton button = node.Add(new UIIconButton { Icon = Sprite(node, "Icon", icon, 0f, 2f, size * 5 / 9, size * 5 / 9, depth: 1) });
        button.Face = button.Background = background;
        button.PressedSprite = face + "-down";
        node.SetActive(true);
        return button;
    }

    /// <summary>A switch with its caption to the right.</summary>
    public static Toggle Toggle(SceneObject parent, string name, string caption, float x, float y, int width = 240, bool isRadio = false)
    {
        const int size = 32;
        SceneObject node = Open(Node(parent, name, x, y));
        node.Add<Widget>().SetSize(width, size + 8);
        Toggle toggle = node.Add<Toggle>();
        if (isRadio)
        {
            toggle.OnSprite = "radio-on";
            toggle.OffSprite = "radio-off";
        }
        toggle.Mark = Sprite(node, "Mark", toggle.OffSprite, (size - width) * 0.5f, 0f, size, size);
        toggle.Caption = Line(node, "Caption", caption, -width * 0.5f + size + 10f, 0f, width - size - 10, size, pivot: Pivot.Left);
        node.SetActive(true);
        return toggle;
    }

    public static Slider Slider(SceneObject parent, string name, float x, float y, int width = 240, bool isInteractive = true)
    {
        SceneObject node = Open(Node(parent, name, x, y));
        Sprite track = Sprite(node, "Track", "slider-track", 0f, 0f, width, isInteractive ? 14 : 20);
        Sprite fill = Sprite(node, "Fill", "slider-fill", 0f, 0f, width, isInteractive ? 14 : 20, depth: 1);
        Slider slider = node.Add(new Slider { Background = track, Foreground = fill, IsInteractive = isInteractive });
        if (isInteractive)
        {
            slider.Thumb = Sprite(node, "Knob", "slider-knob", 0f, 0f, 30, 30, depth: 2).SceneObject;
            track.SceneObject.Add<TouchBox>().Size = new Vector3(width + 30f, 40f, 0f);
        }
        node.SetActive(true);
        return slider;
    }

    public static PopupList Popup(SceneObject parent, string name, float x, float y, int width = 240, int height = 44)
    {
        Sprite field = Sprite(parent, name, "field", x, y, width, height);
        SceneObject node = Open(field.SceneObject);
        Label label = Line(node, "Label", "", -width * 0.5f + 14f, 0f, width - 50, height - 8, 20, Pivot.Left);
        PopupList list = node.Add(new PopupList { Background = field, Label = label });
        list.Opened += isOpen => WindowStack.Set(list, isOpen, list.Close);
        Sprite(node, "Arrow", "dropbox_arrow_down", width * 0.5f - 24f, 0f, 20, 20, depth: 1);
        node.SetActive(true);
        return list;
    }

    public static TextField Field(SceneObject parent, string name, string placeholder, float x, float y,
        int width = 300, int height = 48)
    {
        Sprite back = Sprite(parent, name, "field", x, y, width, height);
        SceneObject node = Open(back.SceneObject);
        Label label = Text(node, "Label", "", -width * 0.5f + 14f, 0f, pivot: Pivot.Left);
        label.Fit = TextFit.Clamp;
        label.SetSize(width - 28, height - 12);
        TextField field = node.Add(new TextField { Label = label, Placeholder = placeholder });
        node.SetActive(true);
        return field;
    }

    /// <summary>
    /// An area that scrolls up and down, with its bar at the right. The place is its middle; content goes under the view's
    /// object, whose origin is the area's top left corner.
    /// </summary>
    public static UIScrollViewAdv ScrollArea(SceneObject parent, string name, float x, float y, int width, int height, int depth = 1)
    {
        SceneObject frame = Open(Node(parent, name, x, y));
        // Between the rows and on the bar the view follows drags and the wheel, too.
        frame.Add<Widget>().SetSize(width, height);
        DragRelay drags = frame.Add<DragRelay>();
        SceneObject content = Node(frame, "Content", -width * 0.5f, height * 0.5f);
        Panel panel = content.Add<Panel>();
        panel.Depth = depth;
        panel.Clips = true;
        panel.ClipSize = new Vector2(width, height);
        panel.ClipCenter = new Vector2(width * 0.5f, -height * 0.5f);
        UIScrollViewAdv view = content.Add<UIScrollViewAdv>();
        drags.ScrollView = view;

        SceneObject barNode = Node(frame, "Bar", width * 0.5f + 10f);
        view.VerticalBar = barNode.Add(new ScrollBar
        {
            Background = Sprite(barNode, "Track", "scroll-track", 0f, 0f, 12, height),
            Foreground = Sprite(barNode, "Thumb", "scroll-thumb", 0f, 0f, 12, height, depth: 1),
        });
        frame.SetActive(true);
        return view;
    }

    public static Loader Loader(SceneObject parent, string name, float x, float y, int size = 64)
    {
        SceneObject node = Node(parent, name, x, y);
        Sprite(node, "Spinner", "loader", 0f, 0f, size, size, depth: 5);
        return node.Add<Loader>();
    }

    /// <summary>Darkens the whole screen behind a window and takes all clicks.</summary>
    public static Sprite ScreenShade(SceneObject parent, int depth = -100)
    {
        Sprite shade = Sprite(parent, "Shade", "white", 0f, 0f, 10, 10, depth);
        shade.Color = Shade;
        shade.SceneObject.Add<ScreenCover>();
        shade.SceneObject.Add<TouchBox>();
        return shade;
    }

    /// <summary>The same for a small window, which may lie over a game, over the land of the menus or over another window.</summary>
    public static void DialogShade(SceneObject window)
    {
        Sprite shade = ScreenShade(window);
        shade.SceneObject.Add(new DialogShade(shade, window));
    }
}
