using Tessaly.Blocks;
using Tessaly.Meshing;

namespace Tessaly.Creatures;

/// <summary>The hand before the camera, with the stack that it holds or bare, and its swings, bites and steps.</summary>
public sealed class ItemGO : Component
{
    public const string BuildAnimationStr = "BuildTool";
    public const string DigAnimationStr = "DigTool";
    public const string EatAnimationStr = "EatAnimation";
    public const string WalkAnimationStr = "WalkTool";
    private readonly Mesh _emptyHandMesh = new();
    private readonly Mesh _itemMesh = new();
    private ClipPlayer? _clips;
    private ItemStack? _itemStack;

    /// <summary>The hand bites off a piece of food.</summary>
    public static event Action? Eat;

    /// <summary>A swing hits the block.</summary>
    public static event Action? HitTargetBlock;

    /// <summary>Another mesh is shown, as bright as by day.</summary>
    public event Action? Shown;

    /// <summary>The node under which the hand's mesh is shown.</summary>
    public required SceneObject Model { get; init; }

    /// <summary>Returns the sheet that holds the chosen skin. Without it the bare arm is invisible.</summary>
    public Func<Material>? SkinSheet { get; init; }

    /// <summary>The arm that holds what is shown. A figure that has arms of its own needs none.</summary>
    public HoldingArm? Arm { get; init; }

    public MeshRenderer Renderer { get; private set; } = null!;

    public Material[] CurrentMaterials { get; private set; } = [];

    public bool IsWalk { get; private set; }

    /// <summary>What the hand shows; null for the bare arm.</summary>
    public ItemStack? ItemStack
    {
        get => _itemStack;
        set
        {
            _itemStack = value;
            if (value?.Item is { } item)
                ShowItem(item, (byte)value.ItemDurability);
            else
                ShowArm();
        }
    }

    /// <summary>The hand stays on the right, whichever side the controls are on.</summary>
    public bool IsLeftHanded { get; set; }

    public static void OnEat() => Eat?.Invoke();

    public static void OnHitTargetBlock() => HitTargetBlock?.Invoke();

    public void BuildAnimation(bool once) => Play(BuildAnimationStr, once);

    public void DigAnimation(bool once) => Play(DigAnimationStr, once);

    public void EatAnimation(bool once) => Play(EatAnimationStr, once);

    public void StopBuildAnimation() => EndLoop(BuildAnimationStr);

    public void StopDigAnimation() => EndLoop(DigAnimationStr);

    public void StopEatAnimation() => EndLoop(EatAnimationStr);

    public void WalkAnimation(bool isWalking)
    {
        if (isWalking)
            _clips?.CrossFade(WalkAnimationStr);
        else
            _clips?.Stop(WalkAnimationStr);
        IsWalk = isWalking;
    }

    public void StopAllAnimations()
    {
        StopBuildAnimation();
        StopEatAnimation();
        WalkAnimation(false);
    }

    /// <summary>Shows the arm anew, in case the skin was changed.</summary>
    public void ReInit() => ItemStack = _itemStack;

    protected override void OnCreated()
    {
        Renderer = Model.GetInChildren<MeshRenderer>(includeInactive: true)!;
        _clips = SceneObject.GetInChildren<ClipPlayer>(includeInactive: true);
        if (_clips != null)
            HandClips.AddTo(_clips);
        ShowArm();
        AtlasResources atlases = AtlasResources.Instance!;
        atlases.UpdateAtlas += ReInit;
        AtEnd(() => atlases.UpdateAtlas -= ReInit);
    }

    protected override void OnDestroyed()
    {
        _emptyHandMesh.Destroy();
        _itemMesh.Destroy();
    }

    private void ShowItem(Item item, byte data)
    {
        CurrentMaterials = item.GetMaterial();
        Show(item.BuildTool(data), _itemMesh);
        Arm?.Hold(item, Renderer, SkinSheet!());
    }

    private void ShowArm()
    {
        CurrentMaterials = SkinSheet == null ? [] : [SkinSheet()];
        Show(HandBuilder.BuildHand(), _emptyHandMesh);
        Arm?.LetGo(Renderer);
    }

    private void Show(MeshData data, Mesh mesh)
    {
        Renderer.Mesh = data.ToMesh(mesh);
        Renderer.Materials = CurrentMaterials;
        MeshData.Dispose(data);
        Shown?.Invoke();
    }

    private void Play(string clip, bool once)
    {
        if (_clips == null)
            return;
        _clips.SetLooped(clip, !once);
        // A dig that moves on to the next block keeps its swing.
        if (once || !_clips.IsPlaying(clip))
            _clips.Play(clip);
    }

    private void EndLoop(string clip) => _clips?.SetLooped(clip, false);
}
