/*
 * Lays out three panels, for buttons and pictures, for input fields and for a long list, which all
 * report to one label at the bottom. Build creates that label first and passes it to the panel
 * builders, whose handlers overwrite its text. The builders don't depend on each other, and
 * positions inside a panel count from the panel's centre. Nothing is stored in fields: the
 * handlers keep what they need in captured variables.
 */
using Engine.Widgets;
using Tessaly.UI;

namespace Gallery;

/// <summary>Every widget of the interface on one screen, to be used with mouse and keys.</summary>
public sealed class Widgets : ScreenCommand
{
    public override string Description => "every widget of the interface, to try out";

    protected override void Build(IReadOnlyList<string> arguments)
    {
        SceneObject ui = AddInterface();

        Label result = Look.Text(ui, "Result", "Press something", 0f, -292f, 20);
        BuildButtons(ui, result);
        BuildFields(ui, result);
        BuildList(ui, result);
    }

    /// <summary>
    /// Returns the window's own object, so what is added to it moves along with it. The title sits
    /// 22 below the top edge: a height of 560 puts it at 258.
    /// </summary>
    private static SceneObject Panel(SceneObject ui, string title, float x, float y, int width, int height)
    {
        Sprite window = Look.Sprite(ui, title, "window", x, y, width, height, -10);
        Look.Text(window.SceneObject, "Title", title, 0f, height * 0.5f - 22f, 24);
        return window.SceneObject;
    }

    private static void BuildButtons(SceneObject ui, Label result)
    {
        SceneObject panel = Panel(ui, "Buttons", -372f, 20f, 330, 560);
        string[] faces = ["button", "button-blue", "button-red", "button-quiet"];
        string[] captions = ["Play", "Options", "Delete", "Back"];
        for (int i = 0; i < faces.Length; i++)
        {
            // A copy for each turn of the loop. The handler would otherwise share i, which has
            // already passed the end of the array when a click comes.
            string caption = captions[i];
            UIButtonAdv button = Look.Button(panel, caption, caption, 0f, 196f - i * 62f, 260, face: faces[i]);
            button.Clicked += () => result.Text = $"Clicked: {caption}";
        }
        UIButtonAdv off = Look.Button(panel, "Off", "Not now", 0f, -52f, 260);
        // Has no Clicked handler, as it is there to show the look of a button that can't be
        // pressed.
        off.IsPressable = false;
        string[] icons = ["icon-menu", "icon-bag", "icon-chat", "icon-options"];
        for (int i = 0; i < icons.Length; i++)
        {
            string icon = icons[i];
            Look.IconButton(panel, icon, icon, -102f + i * 68f, -122f).Clicked += () => result.Text = $"Clicked: {icon}";
        }
        AddPictures(panel, -190f);
        Look.Loader(panel, "Loader", 0f, -248f, 40);
    }

    /// <summary>In slots: a picture from a file, what a camera sees, a colour that fades and a sprite that turns.</summary>
    private static void AddPictures(SceneObject panel, float y)
    {
        // The slots stand at x -102, -34, 34 and 102, and the four pictures below use the same
        // numbers to land in them.
        for (int i = 0; i < 4; i++)
            Look.Sprite(panel, "Slot", i == 1 ? "slot-selected" : "slot", -102f + i * 68f, y, 60, 60);
        Picture file = Look.Node(panel, "File", -102f, y).Add<Picture>();
        file.SetSize(44, 44);
        // Lifts the picture above its slot, which keeps the default depth.
        file.Depth = 1;
        file.Texture = Texture.Load("atlases/classic/blocks.png");
        // Cuts out a quarter of the image's width and height, starting at the left edge and three
        // quarters along the other axis.
        file.UV = new Rect(0f, 0.75f, 0.25f, 0.25f);

        Picture seen = Look.Node(panel, "Seen", -34f, y).Add<Picture>();
        seen.SetSize(44, 44);
        seen.Depth = 1;
        seen.Texture = FilmCube();

        Sprite fading = Look.Sprite(panel, "Fading", "icon-heart", 34f, y, 44, 44, 1);
        TweenColor color = fading.SceneObject.Add<TweenColor>();
        color.From = new Color(1f, 0.3f, 0.3f);
        color.To = new Color(1f, 0.9f, 0.4f);
        SwingBetweenEnds(color);
        TweenRotation turn = Look.Sprite(panel, "Turning", "icon-options", 102f, y, 44, 44, 1).SceneObject.Add<TweenRotation>();
        turn.To = new Vector3(0f, 0f, 180f);
        SwingBetweenEnds(turn);
    }

    /// <summary>
    /// Keeps a tween going back and forth for ever. At the far end the factor is above one half, so
    /// it turns back; at the start it is below, so it plays forward again. The handler is attached
    /// before the first play so that no ending is missed.
    /// </summary>
    private static void SwingBetweenEnds(WidgetTween tween)
    {
        tween.Finished += () =>
        {
            if (tween.Factor > 0.5f)
                tween.PlayReverse();
            else
                tween.PlayForward();
        };
        tween.PlayForward();
    }

    private static Texture FilmCube()
    {
        Mesh cube = Shapes.Cube();
        // Four vertices in a row share one grey, and each group is 22 darker than the last: 255,
        // 233, 211 and so on. This tells the faces apart without any light.
        cube.SetColors(Enumerable.Range(0, cube.VertexCount).Select(i => Color32.Grey((byte)(255 - i / 4 * 22))).ToArray());
        new SceneObject("Cube") { LocalEulerAngles = new Vector3(0f, 35f, 0f) }
            .Add(new MeshRenderer(cube, new Material(Shaders.Opaque) { Color = new Color(0.5f, 0.8f, 1f) }));
        // The direction is the position with its signs reversed, so the camera looks straight at
        // the cube in the origin.
        Camera camera = new SceneObject("Camera")
        {
            LocalPosition = new Vector3(0f, 1.1f, -1.9f),
            LocalRotation = Rotations.Look(new Vector3(0f, -1.1f, 1.9f)),
        }.Add<Camera>();
        camera.ClearColor = new Color(0.2f, 0.2f, 0.25f);
        // The same texture is the camera's target and the picture's source, so the picture shows
        // what the camera draws. Its 88 pixels are twice the picture's side of 44.
        return camera.Target = Texture.ForCamera(88, 88);
    }

    private static void BuildFields(SceneObject ui, Label result)
    {
        SceneObject panel = Panel(ui, "Fields", 0f, 20f, 380, 560);
        Look.Toggle(panel, "Clouds", "Clouds", -75f, 200f, 190).Changed += value => result.Text = $"Clouds: {value}";
        Toggle sound = Look.Toggle(panel, "Sound", "Sound", 100f, 200f, 150);
        // No handler is attached, so this toggle changes without a report.
        sound.Value = true;
        for (int i = 0; i < 3; i++)
        {
            string name = new[] { "Easy", "Normal", "Hard" }[i];
            Toggle radio = Look.Toggle(panel, name, name, -112f + i * 122f, 156f, 116, isRadio: true);
            // The shared number makes the three exclude one another.
            radio.Group = 1;
            // Only "Normal" starts switched on. The value is set before the handler is attached,
            // so the opening text stays as it is.
            radio.Value = i == 1;
            // A choice also switches the previous radio off. That report has the value false and
            // leaves the text alone, so it can't wipe out the new level.
            radio.Changed += value => result.Text = value ? $"Level: {name}" : result.Text;
        }
        Slider slider = Look.Slider(panel, "Volume", 0f, 108f, 300);
        slider.Value = 0.6f;
        slider.Changed += value => result.Text = $"Volume: {value:0.00}";
        Slider steps = Look.Slider(panel, "View", 0f, 66f, 300);
        steps.Steps = 5;
        steps.Value = 0.5f;
        // Turns the slider's share into a distance from 2 to 6: the starting 0.5 reads as 4.
        steps.Changed += value => result.Text = $"View distance: {2 + value * 4:0}";
        PopupList popup = Look.Popup(panel, "Language", 0f, 18f, 320);
        popup.Items.AddRange(
            ["English", "Deutsch", "Français", "Español", "Polski", "Čeština", "Русский", "Українська", "Português", "Svenska"]);
        popup.Value = "English";
        popup.Changed += value => result.Text = $"Language: {value}";
        TextField name1 = Look.Field(panel, "Name", "Your name", 0f, -38f, 320);
        // The field is read when the text is submitted, not when the handler is made.
        name1.AddSubmit(() => result.Text = $"Name: {name1.Value}");
        TextField password = Look.Field(panel, "Password", "Password", 0f, -92f, 320);
        password.IsPassword = true;
        TextField note = Look.Field(panel, "Note", "A longer note", 0f, -166f, 320, 90);
        note.IsMultiLine = true;
        note.Label.Pivot = Pivot.TopLeft;
        // The text now hangs from its top left corner, so the label moves from the middle towards
        // that corner of the field.
        note.Label.SceneObject.LocalPosition = new Vector3(-146f, 36f, 0f);
        // A slider that takes no input serves as a progress bar.
        Slider bar = Look.Slider(panel, "Bar", 0f, -238f, 320, isInteractive: false);
        bar.Value = 0.7f;
    }

    private static void BuildList(SceneObject ui, Label result)
    {
        SceneObject panel = Panel(ui, "5,000 rows", 372f, 20f, 330, 560);
        Label tags = Look.Paragraph(panel, "Tags",
            "[FFD060]Ada[FFFFFF]: text can be [80E080]coloured[FFFFFF], [s]struck[/s] through, and it breaks its lines by itself.",
            0f, 190f, 290, 18);
        tags.Alignment = TextAlignment.Left;
        UIScrollViewAdv view = Look.ScrollArea(panel, "Rows", -8f, -60f, 280, 400);
        // All 5,000 rows are created at once, which puts the scroll area under a real load. Rows
        // are 44 apart and 40 high, leaving a gap of 4: the first is at -22, the second at -66.
        for (int i = 0; i < 5000; i++)
        {
            string name = $"Row {i + 1}";
            SceneObject row = Look.Node(view.SceneObject, name, 140f, -22f - i * 44f);
            Look.Sprite(row, "Back", "row", 0f, 0f, 280, 40);
            Look.Text(row, "Label", name, -126f, 0f, 20, Pivot.Left, 1);
            TouchBox box = row.Add<TouchBox>();
            // As large as the row's background, so a click anywhere on the row counts.
            box.Size = new Vector3(280f, 40f, 0f);
            box.Clicked += () => result.Text = $"Clicked: {name}";
            // The touch box covers the view, so drags that begin on a row have to be passed on for
            // the list to scroll.
            row.Add<DragRelay>().ScrollView = view;
        }
        view.BottomReached += () => result.Text = "The end of the list";
        // Comes after the loop, so the view starts from a position that takes all the rows into
        // account.
        view.ResetPosition();
    }
}
