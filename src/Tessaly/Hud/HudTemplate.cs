using Engine.Widgets;
using Tessaly.Ads;
using Tessaly.Creatures;
using Tessaly.Gameplay;
using Tessaly.Settings;
using Tessaly.Store;
using Tessaly.UI;

namespace Tessaly.Hud;

/// <summary>The recipe of the overlay.</summary>
public static class HudTemplate
{
    private const int FadeDepth = 100;
    private const int ButtonSize = 80;
    private static readonly Color Dusk = new(0.07f, 0.06f, 0.09f);

    public static readonly Template Instance = new("HUD", root =>
    {
        HUD hud = root.Add<HUD>();
        hud.UiCameraPanel = root.Add<Panel>();
        hud.AdsService = AdsService.Build(root);
        AddHand(root);
        AddJoystick(hud, root);
        AddMoveButtons(hud, root);
        AddTopButtons(hud, root);
        AddRows(hud, root);
        hud.Toolbox = ToolboxTemplate.Build(root);
        hud.Toolbox.SceneObject.Add(new ScreenAnchor { Side = Side.Top, Container = hud.AdsService.BottomBannerField, PixelOffset = new Vector2(0f, 16f) });
        AddKey(hud.Toolbox.Hotkeys.ShowPaletteBtn, "E");
        AddMessages(hud, root);
        hud.Cross = Look.Sprite(root, "Cross", "cross", 0f, 0f, 26, 26);
        hud.DamageSprite = AddCover(root, "Damage", new Color(1f, 1f, 1f, 0.5f), FadeDepth - 1);
        hud.DamageSprite.Duration = 0.12f;
        hud.DamageSprite.SceneObject.SetActive(false);
        hud.FadeObject = AddCover(root, "Fade", Dusk, FadeDepth);
        root.Add(new HudKeys { Hud = hud });
    });

    /// <summary>The spinner over the faded screen.</summary>
    public static readonly Template Waiting = new("Loader", root =>
    {
        root.Add<Panel>().Depth = FadeDepth + 1;
        Look.Sprite(root, "Spinner", "loader", 0f, 0f, 72, 72);
        root.Add<Loader>();
    });

    private static void AddHand(SceneObject root)
    {
        SceneObject view = Look.Node(root, "Hand");
        view.Add(new Camera { FieldOfView = 40f, Mask = Layers.Mask(Layers.Hand), Clear = CameraClear.Depth, Depth = 2 });
        SceneObject arm = Look.Node(view, "Arm");
        arm.Add<HandCorner>();
        SceneObject model = Look.Node(arm, "Model");
        SceneObject mesh = Look.Node(model, "Mesh");
        mesh.Layer = Layers.Hand;
        mesh.Add<MeshRenderer>();
        SceneObject holder = Look.Node(model, "Holding arm");
        holder.Layer = Layers.Hand;
        holder.Add<MeshRenderer>();
        arm.Add(new ClipPlayer { ChangeSeconds = 0.12f });
        arm.Add(new ItemGO { Model = model, Arm = holder.Add<HoldingArm>(), SkinSheet = static () => SkinHelper.GetSkinPack(OptionsStorage.Skin).Material });
    }

    private static void AddJoystick(HUD hud, SceneObject root)
    {
        const int size = 170;
        SceneObject node = Look.Node(root, "Joystick");
        node.Add(new ScreenAnchor { Side = Side.TopLeft, Container = hud.AdsService.BottomBannerField });
        Joystick pad = hud.Joystick = node.Add<Joystick>();
        pad.Background = Look.Sprite(node, "Background", "joystick", size * 0.5f, size * 0.5f, size, size);
        Look.Sprite(node, "CrossBackground", "joystick-cross", 0f, 0f, size - 20, size - 20, 1).SceneObject.Add(OnPad());
        SceneObject buttons = Look.Node(node, "Buttons", size * 0.5f, size * 0.5f);
        buttons.Add(OnPad());
        pad.CenterButton = AddButton("centre", 0, 0);
        pad.ForwardButton = AddButton("forward", 0, 1);
        pad.BackwardButton = AddButton("backward", 0, -1);
        pad.LeftButton = AddButton("left", -1, 0);
        pad.RightButton = AddButton("right", 1, 0);

        ScreenAnchor OnPad() => new() { Side = Side.Center, Container = pad.Background };

        UIButtonAdv AddButton(string name, int x, int y)
        {
            const int step = 48;
            Sprite face = Look.Sprite(buttons, name, "joystick-" + name, x * step, y * step, step - 4, step - 4, 2);
            UIButtonAdv button = face.SceneObject.Add<UIButtonAdv>();
            button.Face = button.Background = face;
            return button;
        }
    }

    private static void AddMoveButtons(HUD hud, SceneObject root)
    {
        SceneObject group = Look.Node(root, "BottomRightButtons");
        hud.BottomRightButtons = group.Add(new ScreenAnchor { Side = Side.TopRight, Container = hud.AdsService.BottomBannerField });
        hud.JumpButton = AddIconButton(group, "Jump", "icon-jump", "Space", 0f);
        hud.FlyButton = AddStateButton(group, "Fly", "icon-fly", "F", ButtonSize);
        hud.SneakButton = AddStateButton(group, "Sneak", "icon-sneak", "Shift", 2f * ButtonSize);
    }

    private static UIIconButton AddIconButton(SceneObject group, string name, string icon, string key, float y) =>
        Fill(new UIIconButton(), group, name, icon, key, y);

    private static UIStateButton AddStateButton(SceneObject group, string name, string icon, string key, float y)
    {
        var button = new UIStateButton();
        Fill(button, group, name, icon, key, y);
        button.IconActive = AddIcon(button.SceneObject, "IconActive", icon);
        button.IconActive.Color = new Color(1f, 0.82f, 0.3f);
        return button;
    }

    /// <summary>The buttons hang from their bottom right corner, which lies in the corner of the screen.</summary>
    private static T Fill<T>(T button, SceneObject group, string name, string icon, string key, float y) where T : UIIconButton
    {
        Sprite face = Look.Sprite(group, name, "round-button", 0f, y, ButtonSize, ButtonSize);
        face.Pivot = Pivot.BottomRight;
        button.Face = button.Background = face;
        button.PressedSprite = "round-button-down";
        button.Icon = AddIcon(face.SceneObject, "Icon", icon);
        AddKey(face.SceneObject, key, -ButtonSize * 0.5f, 21f);
        return face.SceneObject.Add(button);
    }

    private static Sprite AddIcon(SceneObject button, string name, string icon)
    {
        const int reach = 17;
        const int rise = 10;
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
        const int size = 26;
        Sprite icon = ((UIIconButton)button).Icon;
        icon.SetSize(size, size);
        icon.SceneObject.LocalPosition = new Vector3(0f, 10f, 0f);
        AddKey(button.SceneObject, key, 0f, -12f, 18);
    }

    private static void AddKey(SceneObject button, string key, float x, float y, int size = 16) =>
        Look.Text(button, "Key", key, x, y, size, depth: 20);

    private static void AddTopButtons(HUD hud, SceneObject root)
    {
        SceneObject right = hud.TopRighButtons = Look.Node(root, "TopRightButtons");
        right.Add(new ScreenAnchor { Side = Side.BottomRight, Container = hud.AdsService.TopBannerField, PixelOffset = new Vector2(-8f, -8f) });
        hud.MenuButton = Look.IconButton(right, "Menu", "icon-pause", -28f, -28f);
        AddKey(hud.MenuButton, "Esc");

        SceneObject left = Look.Node(root, "TopLeftButtons");
        left.Add(new ScreenAnchor { Side = Side.BottomLeft, Container = hud.AdsService.TopBannerField, PixelOffset = new Vector2(8f, -8f) });
        hud.TopLeftButtons = left.Add<UITablePositioned>();
        hud.ChatButton = Look.IconButton(left, "0.Chat", "icon-chat", 28f, -28f);
        AddKey(hud.ChatButton, "T");
        hud.ToggleChatButton = Look.IconButton(left, "1.ToggleChat", "icon-eye", 88f, -28f);
        Look.Sprite(hud.ToggleChatButton.SceneObject, "ArrowSprite", "icon-arrow-down", 0f, 0f, 20, 20, 2);
        hud.PlayerListButton = Look.IconButton(left, "2.Players", "icon-players", 148f, -28f);
    }

    private static void AddRows(HUD hud, SceneObject root)
    {
        hud.LivesUI = AddRow<LivesUI>(0);
        hud.HungerUI = AddRow<HungerUI>(1);
        hud.ArmorUI = AddRow<ArmorUI>(2);

        T AddRow<T>(int place) where T : StatsUIBase, new()
        {
            const int size = 32;
            SceneObject row = Look.Node(root, typeof(T).Name);
            row.Add(new ScreenAnchor { Side = Side.BottomLeft, Container = hud.AdsService.TopBannerField, PixelOffset = new Vector2(10f, -10f - place * size) });
            for (int i = 0; i < 10; i++)
                Look.Sprite(row, i.ToString(), "", (i + 0.5f) * size, -0.5f * size, size, size);
            return row.Add<T>();
        }
    }

    private static void AddMessages(HUD hud, SceneObject root)
    {
        hud.ChatWnd = MessageTemplates.BuildChat(root);
        // Under the buttons of a room.
        hud.ChatWnd.SceneObject.Add(new ScreenAnchor { Side = Side.BottomLeft, Container = hud.AdsService.TopBannerField, PixelOffset = new Vector2(0f, -60f) });
        hud.SystemMessagesWnd = MessageTemplates.BuildNotices(root);
        hud.SystemMessagesWnd.SceneObject.Add(new ScreenAnchor { Side = Side.BottomRight, Container = hud.AdsService.TopBannerField, PixelOffset = new Vector2(-10f, -80f) });

        SceneObject info = Look.Node(root, "PositionInfo");
        info.Add(new ScreenAnchor { Side = Side.Bottom, Container = hud.AdsService.TopBannerField, PixelOffset = new Vector2(0f, -30f) });
        PositionInfo position = hud.PositionInfo = info.Add<PositionInfo>();
        position.Background = Look.Sprite(info, "Background", "backing", 0f, 0f, 220, 36, -1);
        position.Compas = Look.Sprite(info, "Compass", "icon-flag", -86f, 0f, 26, 26).SceneObject;
        position.DirectionLabel = Look.Text(info, "Direction", "", -50f, 0f);
        position.ChunkLabelX = Look.Text(info, "ChunkX", "", 10f, 0f);
        position.ChunkLabelZ = Look.Text(info, "ChunkZ", "", 70f, 0f);
        position.PositionLabel = Look.Text(info, "Position", "", 0f, -34f, Look.SmallTextSize);
        info.SetActive(false);
    }

    private static TweenColor AddCover(SceneObject root, string name, Color tint, int depth)
    {
        SceneObject node = Look.Node(root, name);
        node.Add<Panel>().Depth = depth;
        Sprite sprite = node.Add<Sprite>();
        sprite.SpriteName = "white";
        sprite.Tint = tint;
        node.Add<ScreenCover>();
        return node.Add<TweenColor>();
    }
}
