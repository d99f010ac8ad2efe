using Engine.Widgets;
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Online;
using Tessaly.UI;

namespace Tessaly.Store;

/// <summary>The player's figure inside a window: it walks on the spot in a skin, with armour and the held item.</summary>
public sealed class PlayerIcon : Component
{
    private const float WalkSpeed = 0.35f;
    private const float SwingSeconds = 3f;

    /// <summary>Degrees for each unit that the pointer is dragged to the right.</summary>
    private const float RotationSpeed = -0.8f;

    // From the right shoulder, for a figure that looks along -z.
    private static readonly Vector3 BlockItemGOPos = new(-0.12f, -0.6f, -0.28f);
    private static readonly Vector3 DefaultItemGOPos = new(0f, -0.62f, -0.3f);

    private readonly Dictionary<ArmorType, ArmorModel[]> _armorModels = [];
    private readonly PreviewStage _stage;
    private ItemGO? _itemGO;
    private ItemGO? _blockHelmet;
    private bool _animRotation = true;
    private bool _enableRotationByMouse;
    private int _angle = -20;

    private PlayerIcon(Sprite frame, Picture picture)
    {
        BackgroundOuter = frame;
        _stage = new PreviewStage(picture);
        Figure = PlayerFigure.Build(_stage.Floor);
        _stage.Floor.ChangeLayersRecursively(Layers.Interface);
    }

    public Sprite BackgroundOuter { get; }

    public PlayerFigure Figure { get; }

    public Vector2 Position
    {
        get => new(SceneObject.LocalPosition.X, SceneObject.LocalPosition.Y);
        set => SceneObject.LocalPosition = new Vector3(value, 0f);
    }

    public Vector2 Scale
    {
        get => new(SceneObject.LocalScale.X, SceneObject.LocalScale.Y);
        set => SceneObject.LocalScale = new Vector3(value, 1f);
    }

    public Vector2 Size => new Vector2(BackgroundOuter.Width, BackgroundOuter.Height) * Scale;

    private SceneObject Model => Figure.SceneObject;

    /// <summary>Adds a framed preview, best about two thirds as wide as high. It is empty until <see cref="Init(bool)"/>.</summary>
    public static PlayerIcon Build(SceneObject parent, float x, float y, int width, int height)
    {
        Sprite frame = Look.Sprite(parent, "PlayerIcon", "slot", x, y, width, height);
        Picture picture = Look.Node(frame.SceneObject, "Picture").Add<Picture>();
        picture.SetSize(width - 8, height - 8);
        picture.Depth = 2;
        return frame.SceneObject.Add(new PlayerIcon(frame, picture));
    }

    /// <summary>Dresses the figure in the chosen skin.</summary>
    public void Init(bool playAnimation) => Init(SkinHelper.GetCurrentSkinIndx(), SkinHelper.GetCurrentSkinPackIndx(), playAnimation);

    /// <summary>Dresses the figure. Whether it swings from side to side counts from the next time it is shown.</summary>
    public void Init(int skinIndx, int skinPackIndx, bool playAnimation)
    {
        Figure.Skin = SkinHelper.GetMaterial(SkinHelper.Pack(skinPackIndx, skinIndx));
        _animRotation = playAnimation;
    }

    /// <summary>Lets the player turn the figure by dragging it.</summary>
    public void RotationByMouse(bool isOn)
    {
        if (isOn && SceneObject.Get<TouchBox>() == null)
            SceneObject.Add<TouchBox>().Dragged += Turn;
        _enableRotationByMouse = isOn;
    }

    public void WearArmor(ArmorType type, ArmorMaterialType material)
    {
        RemoveArmor(type);
        if (!_armorModels.TryGetValue(type, out ArmorModel[]? models))
            _armorModels[type] = models = ArmorModel.Build(Figure, type);
        foreach (ArmorModel model in models)
        {
            model.SceneObject.SetActive(true);
            model.SetMaterial(material);
        }
    }

    /// <summary>Puts a block on the head.</summary>
    public void WearArmor(ItemStack stack)
    {
        RemoveArmor(ArmorType.Helmet);
        _blockHelmet ??= AddItem(Figure.Head, "BlockHelmet");
        Show(_blockHelmet, stack, new Vector3(0f, 0.26f, 0f), 0.62f);
    }

    public void RemoveArmor(ArmorType type)
    {
        foreach (ArmorModel model in _armorModels.GetValueOrDefault(type, []))
            model.SceneObject.SetActive(false);
        if (type == ArmorType.Helmet)
            _blockHelmet?.SceneObject.SetActive(false);
    }

    /// <summary>Puts a stack into the right hand, or empties it.</summary>
    public void SetItemGO(ItemStack? stack)
    {
        if (stack?.Item is not { } item)
        {
            _itemGO?.SceneObject.SetActive(false);
            return;
        }
        _itemGO ??= AddItem(new SceneObject("Grip", Figure.RightArm) { LocalEulerAngles = new Vector3(0f, 180f, 0f) }, "ItemGO");
        if (item is ItemBlock)
            Show(_itemGO, stack, BlockItemGOPos, 0.5f);
        else
            Show(_itemGO, stack, DefaultItemGOPos, 1f);
    }

    /// <summary>Walks at one pace, however fast the game runs; a paused game holds the figure still.</summary>
    public void WalkAnimation()
    {
        Figure.Clips.SetSpeed(PlayerFigure.Walk, Time.Scale > 0f ? WalkSpeed / Time.Scale : WalkSpeed);
        if (!Figure.Clips.IsPlaying(PlayerFigure.Walk))
            Figure.Clips.Play(PlayerFigure.Walk);
    }

    /// <summary>Swings to the other side, and from there back again.</summary>
    public void Rotate()
    {
        _angle = -_angle;
        Quaternion from = Model.LocalRotation, to = Rotations.FromEuler(0f, _angle, 0f);
        Tween swing = Tween.Run(Model, SwingSeconds, share => Model.LocalRotation = Quaternion.Slerp(from, to, share), realTime: true);
        swing.Completed += Rotate;
    }

    protected override void OnEnabled()
    {
        _stage.Open();
        WalkAnimation();
        if (_animRotation)
            Rotate();
    }

    protected override void OnLateFrame() => _stage.FitPicture();

    protected override void OnDisabled()
    {
        Tween.StopAll(Model);
        Figure.Clips.StopAll();
        Model.LocalRotation = Quaternion.Identity;
        _stage.Close();
    }

    protected override void OnDestroyed() => _stage.Destroy();

    private void Turn(Vector2 drag)
    {
        if (!_enableRotationByMouse)
            return;
        Model.LocalRotation *= Rotations.FromEuler(0f, drag.X * RotationSpeed, 0f);
        Multiplayer.Instance.IsUserActive = true;
    }

    private static ItemGO AddItem(SceneObject parent, string name)
    {
        var node = new SceneObject(name, parent, isActive: false);
        var model = new SceneObject("Model", node) { Layer = Layers.Interface };
        model.Add<MeshRenderer>();
        return node.Add(new ItemGO { Model = model });
    }

    private static void Show(ItemGO item, ItemStack stack, Vector3 position, float scale)
    {
        item.SceneObject.LocalPosition = position;
        item.SceneObject.LocalScale = new Vector3(scale);
        item.SceneObject.SetActive(true);
        item.ItemStack = stack;
    }
}
