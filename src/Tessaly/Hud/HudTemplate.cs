/*
 * Builds the node tree of the overlay and wires its parts into one HUD component. The ads service
 * comes first, because the fields it offers for banners are what the controls, rows and messages
 * are anchored to. The helpers each build a small group of nodes and hand back the component that
 * the HUD needs. What touches finished parts, such as key labels and the keyboard component,
 * follows once the HUD exists. Waiting is a separate template, which the HUD clones when its
 * loader is first asked for.
 */
using Engine.Widgets;
using Tessaly.Ads;
using Tessaly.Creatures;
using Tessaly.Gameplay;
using Tessaly.Settings;
using Tessaly.Store;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Hud;

/// <summary>The template of the overlay.</summary>
public static class HudTemplate
{
    /// <summary>
    /// Sets the order of the covers: damage lies at 99, the fade at 100 and the spinner at 101.
    /// Panels that must stay under the fade need a lower depth.
    /// </summary>
    private const int FadeDepth = 100;
    private const int ButtonSize = 80;
    /// <summary>
    /// Static fields get their values in the order they are written, so this stands above the
    /// template whose builder uses it.
    /// </summary>
    private static readonly Color Dusk = new(0.07f, 0.06f, 0.09f);

    public static readonly Template Instance = new("HUD", root =>
    {
        Panel panel = root.Add<Panel>();
        root.Add<GamePlayerPanel>();
        // Must precede each call of Anchor that takes a banner field. Either field can be null,
        // and is then passed on as an empty container.
        AdsService ads = AdsService.Build(root);
        Sprite? top = ads.TopBannerField;
        Sprite? bottom = ads.BottomBannerField;
        AddHand(root);
        Joystick joystick = AddJoystick(root, bottom);
        // The move buttons sit on the upper edge of the bottom field, the menu and room buttons
        // under the lower edge of the top one.
        ScreenAnchor moves = Anchor(Look.Node(root, "BottomRightButtons"), bottom, Side.TopRight);
        SceneObject right = Anchor(Look.Node(root, "TopRightButtons"), top, Side.BottomRight, -8f, -8f).SceneObject;
        SceneObject left = Anchor(Look.Node(root, "TopLeftButtons"), top, Side.BottomLeft, 8f, -8f).SceneObject;
        // Built ahead of the HUD because it is used twice there: as the chat window and as the
        // node that the chat's anchor goes on.
        OnScreenMessagesScrollableWnd chat = MessageTemplates.BuildChat(root);
        HUD hud = root.Add(new HUD
        {
            UiCameraPanel = panel,
            AdsService = ads,
            Joystick = joystick,
            BottomRightButtons = moves,
            JumpButton = AddIconButton(moves.SceneObject, "Jump", "icon-jump", Language.Get("Key_SPACE"), 0f),
            FlyButton = AddStateButton(moves.SceneObject, "Fly", "icon-fly", Input.GetName(Key.F), ButtonSize),
            SneakButton = AddStateButton(moves.SceneObject, "Sneak", "icon-sneak", Language.Get("Key_SHIFT"), 2f * ButtonSize),
            TopRighButtons = right,
            MenuButton = Look.IconButton(right, "Menu", "icon-pause", -28f, -28f),
            TopLeftButtons = left.Add<UITablePositioned>(),
            ChatButton = Look.IconButton(left, "0.Chat", "icon-chat", 28f, -28f),
            ToggleChatButton = Look.IconButton(left, "1.ToggleChat", "icon-eye", 88f, -28f),
            PlayerListButton = Look.IconButton(left, "2.Players", "icon-players", 148f, -28f),
            LivesUI = AddRow<LivesUI>(root, top, 0),
            HungerUI = AddRow<HungerUI>(root, top, 1),
            ArmorUI = AddRow<ArmorUI>(root, top, 2),
            Toolbox = ToolboxTemplate.Build(root),
            ChatWnd = chat,
            // Under the buttons of a room.
            ChatAnchor = Anchor(chat.SceneObject, top, Side.BottomLeft, 0f, -60f),
            SystemMessagesWnd = MessageTemplates.BuildNotices(root),
            PositionInfo = AddPositionInfo(root, top),
            Cross = Look.Sprite(root, "Cross", "cross", 0f, 0f, 26, 26),
            DamageSprite = AddCover(root, "Damage", new Color(1f, 1f, 1f, 0.5f), FadeDepth - 1),
            FadeObject = AddCover(root, "Fade", Dusk, FadeDepth),
        });
        // These nodes come out of their builders without an anchor to the banner fields, so they
        // get it here, through the finished HUD.
        Anchor(hud.Toolbox.SceneObject, bottom, Side.Top, 0f, 16f);
        Anchor(hud.SystemMessagesWnd.SceneObject, top, Side.BottomRight, -10f, -80f);
        AddKey(hud.Toolbox.Hotkeys.ShowPaletteBtn, Input.GetName(Key.E));
        AddKey(hud.MenuButton, "Esc");
        AddKey(hud.ChatButton, Input.GetName(Key.T));
        // This button has no key label; the room beneath its icon is for the arrow.
        RaiseIcon(hud.ToggleChatButton);
        // Turned up, as it is whenever the chat shows.
        Look.Sprite(hud.ToggleChatButton.SceneObject, "ArrowSprite", "icon-arrow-down", 0f, -12f, 18, 18, 2)
            .SceneObject.LocalEulerAngles = new Vector3(180f, 0f, 0f);
        hud.DamageSprite.Duration = 0.12f;
        // Hidden until something switches it on. The fade is left active, and the HUD activates it
        // again when it is created.
        hud.DamageSprite.SceneObject.SetActive(false);
        // Needs the finished HUD, whose buttons it presses.
        root.Add(new HudKeys { Hud = hud });
    });

    /// <summary>The spinner over the faded screen.</summary>
    public static readonly Template Waiting = new("Loader", root =>
    {
        // One above the fade, or the dark cover would hide the spinner.
        root.Add<Panel>().Depth = FadeDepth + 1;
        Look.Sprite(root, "Spinner", "loader", 0f, 0f, 72, 72);
        root.Add<Loader>();
    });

    /// <summary>Parts hang from the fields that banners take, so that a banner pushes them aside.</summary>
    private static ScreenAnchor Anchor(SceneObject node, Sprite? container, Side side, float x = 0f, float y = 0f) =>
        node.Add(new ScreenAnchor { Side = side, Container = container, PixelOffset = new Vector2(x, y) });

    private static void AddHand(SceneObject root)
    {
        SceneObject view = Look.Node(root, "Hand");
        // A camera of its own draws the hand after the world. It sees just the hand layer and
        // clears only depth, so blocks close to the player don't cut into the hand.
        view.Add(new Camera { FieldOfView = 40f, Mask = Layers.Mask(Layers.Hand), Clear = CameraClear.Depth, Depth = 2 });
        SceneObject arm = Look.Node(view, "Arm");
        arm.Add<HandCorner>();
        SceneObject model = Look.Node(arm, "Model");
        SceneObject mesh = Look.Node(model, "Mesh");
        // Both nodes with a renderer must be on this layer, or the hand's camera leaves them out.
        mesh.Layer = Layers.Hand;
        mesh.Add<MeshRenderer>();
        SceneObject holder = Look.Node(model, "Holding arm");
        holder.Layer = Layers.Hand;
        holder.Add<MeshRenderer>();
        arm.Add(new ClipPlayer { ChangeSeconds = 0.12f });
        // The skin is passed as a function, so the option is read whenever the material is asked
        // for and not fixed while the template is built.
        arm.Add(new ItemGO { Model = model, Arm = holder.Add<HoldingArm>(), SkinSheet = static () => SkinHelper.GetSkinPack(OptionsStorage.Skin).Material });
    }

    private static Joystick AddJoystick(SceneObject root, Sprite? bottom)
    {
        const int size = 170;
        SceneObject node = Anchor(Look.Node(root, "Joystick"), bottom, Side.TopLeft).SceneObject;
        // Centred at 85, 85 with a size of 170, so the pad's lower left corner meets the anchored
        // node.
        Sprite pad = Look.Sprite(node, "Background", "joystick", size * 0.5f, size * 0.5f, size, size);
        Anchor(Look.Sprite(node, "CrossBackground", "joystick-cross", 0f, 0f, size - 20, size - 20, 1).SceneObject, pad, Side.Center);
        // Anchored to the middle of the pad, so that the buttons can count their places from
        // there. AddButton uses this node, so it has to exist before the first call.
        SceneObject buttons = Anchor(Look.Node(node, "Buttons", size * 0.5f, size * 0.5f), pad, Side.Center).SceneObject;
        return node.Add(new Joystick
        {
            Background = pad,
            CenterButton = AddButton("centre", 0, 0),
            ForwardButton = AddButton("forward", 0, 1),
            BackwardButton = AddButton("backward", 0, -1),
            LeftButton = AddButton("left", -1, 0),
            RightButton = AddButton("right", 1, 0),
        });

        // Takes x and y as steps from the centre, from -1 to 1: forward is 0, 1 and lands at 0,
        // 48. Faces are 44 wide, which leaves a gap of 4. The name also picks the sprite, so a new
        // name needs a picture to match.
        UIButtonAdv AddButton(string name, int x, int y)
        {
            const int step = 48;
            Sprite face = Look.Sprite(buttons, name, "joystick-" + name, x * step, y * step, step - 4, step - 4, 2);
            UIButtonAdv button = face.SceneObject.Add<UIButtonAdv>();
            button.Face = button.Background = face;
            return button;
        }
    }

    private static UIIconButton AddIconButton(SceneObject group, string name, string icon, string key, float y) =>
        AddMoveButton(group, name, key, y, node => new UIIconButton { Icon = AddIcon(node, "Icon", icon) });

    /// <summary>
    /// Both icons show the same picture in the same place and differ only in colour, yellow for the
    /// active one.
    /// </summary>
    private static UIStateButton AddStateButton(SceneObject group, string name, string icon, string key, float y)
    {
        UIStateButton button = AddMoveButton(group, name, key, y,
            node => new UIStateButton { Icon = AddIcon(node, "Icon", icon), IconActive = AddIcon(node, "IconActive", icon) });
        button.IconActive.Color = new Color(1f, 0.82f, 0.3f);
        return button;
    }

    /// <summary>The buttons hang from their bottom right corner, which lies in the corner of the screen.</summary>
    private static T AddMoveButton<T>(SceneObject group, string name, string key, float y, Func<SceneObject, T> make) where T : UIIconButton
    {
        // With the pivot in the bottom right corner, y is the lower edge of the button: 0, 80 and
        // 160 stack three without a gap. Positions inside count from that corner too, which is why
        // the key label needs x = -40 to be in the middle.
        Sprite face = Look.Sprite(group, name, "round-button", 0f, y, ButtonSize, ButtonSize);
        face.Pivot = Pivot.BottomRight;
        // Makes the icons as children of the face, but the button itself joins the node last, when
        // its sprites are set.
        T button = make(face.SceneObject);
        button.Face = button.Background = face;
        button.PressedSprite = "round-button-down";
        // The lower part of the round face is this wide.
        AddKey(face.SceneObject, key, -ButtonSize * 0.5f, 24f, 58, 16);
        return face.SceneObject.Add(button);
    }

    private static Sprite AddIcon(SceneObject button, string name, string icon)
    {
        const int reach = 17;
        const int rise = 10;
        // The edges set below place the icon by the middle of the button, whatever corner its
        // pivot is in. Sideways it reaches from -17 to 17, upwards from -7 to 27, so it stays 34
        // square and leaves the lower part to the key label.
        Sprite sprite = Look.Sprite(button, name, icon, 0f, 0f, 2 * reach, 2 * reach, 1);
        sprite.LeftAnchor = new EdgeAnchor(button, 0.5f, -reach);
        sprite.RightAnchor = new EdgeAnchor(button, 0.5f, reach);
        sprite.BottomAnchor = new EdgeAnchor(button, 0.5f, rise - reach);
        sprite.TopAnchor = new EdgeAnchor(button, 0.5f, rise + reach);
        return sprite;
    }

    /// <summary>Names the key that presses the button. The icon makes room for it.</summary>
    private static void AddKey(UIButtonAdv button, string key)
    {
        RaiseIcon(button);
        AddKey(button.SceneObject, key, 0f, -12f, 48, 18);
    }

    /// <summary>Makes room beneath the icon.</summary>
    private static void RaiseIcon(UIButtonAdv button)
    {
        const int size = 26;
        // The cast throws for a button that isn't a UIIconButton, so only those can get a key
        // label or a raised icon.
        Sprite icon = ((UIIconButton)button).Icon;
        icon.SetSize(size, size);
        icon.SceneObject.LocalPosition = new Vector3(0f, 10f, 0f);
    }

    /// <summary>
    /// The depth of 20 keeps the text above the face and the icon, which has 1.
    /// </summary>
    private static void AddKey(SceneObject button, string key, float x, float y, int width, int size) =>
        Look.Line(button, "Key", key, x, y, width, 24, size).Depth = 20;

    private static T AddRow<T>(SceneObject root, Sprite? top, int place) where T : StatsUIBase, new()
    {
        const int size = 32;
        // Rows are 32 high and start 10 below the top field, so places 0, 1 and 2 lie at -10, -42
        // and -74.
        SceneObject row = Anchor(Look.Node(root, typeof(T).Name), top, Side.BottomLeft, 10f, -10f - place * size).SceneObject;
        // Ten sprites without a picture yet, named 0 to 9, with centres from 16 to 304. They exist
        // before the row component is added.
        for (int i = 0; i < 10; i++)
            Look.Sprite(row, i.ToString(), "", (i + 0.5f) * size, -0.5f * size, size, size);
        return row.Add<T>();
    }

    private static PositionInfo AddPositionInfo(SceneObject root, Sprite? top)
    {
        SceneObject info = Anchor(Look.Node(root, "PositionInfo"), top, Side.Bottom).SceneObject;
        // Starts hidden. HUD.SetEnabled turns the component on only once the account has the
        // compass.
        info.SetActive(false);
        return info.Add(new PositionInfo
        {
            Background = Look.Sprite(info, "Background", "backing", 0f, 0f, 220, 36, -1),
            Compas = Look.Sprite(info, "Compass", "icon-flag", -86f, 0f, 26, 26).SceneObject,
            DirectionLabel = Look.Text(info, "Direction", "", -50f, 0f),
            ChunkLabelX = Look.Text(info, "ChunkX", "", 10f, 0f),
            ChunkLabelZ = Look.Text(info, "ChunkZ", "", 70f, 0f),
            PositionLabel = Look.Text(info, "Position", "", 0f, -34f, Look.SmallTextSize),
        });
    }

    private static TweenColor AddCover(SceneObject root, string name, Color tint, int depth)
    {
        SceneObject node = Look.Node(root, name);
        // A panel of its own lets the cover be ordered against the whole overlay by its depth.
        node.Add<Panel>().Depth = depth;
        Sprite sprite = node.Add<Sprite>();
        sprite.SpriteName = "white";
        // The picture is plain white, so the tint alone gives the colour: half transparent white
        // for damage, opaque dusk for the fade.
        sprite.Tint = tint;
        node.Add<ScreenCover>();
        return node.Add<TweenColor>();
    }
}
