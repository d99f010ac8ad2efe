using Tessaly.Blocks;
using Tessaly.Meshing;

namespace Tessaly.Creatures;

/// <summary>The hand before the camera, with the stack that it holds or bare, and its swings, bites and steps.</summary>
public sealed class ItemGO : Component
{
    private const string BuildAnimationStr = "BuildTool";
    private const string DigAnimationStr = "DigTool";
    private const string EatAnimationStr = "EatAnimation";
    private const string WalkAnimationStr = "WalkTool";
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
    public SceneObject Model { get; set; } = null!;

    /// <summary>Returns the sheet that holds the chosen skin. Without it the bare arm is invisible.</summary>
    public Func<Material>? SkinSheet { get; init; }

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

    /// <summary>Shows the bare arm anew, in case the skin was changed.</summary>
    public void ReInit()
    {
        if (_itemStack == null)
            ShowArm();
    }

    protected override void OnCreated()
    {
        Renderer = Model.GetInChildren<MeshRenderer>(includeInactive: true)!;
        _clips = SceneObject.GetInChildren<ClipPlayer>(includeInactive: true);
        if (_clips != null)
            AddClips(_clips);
        ShowArm();
        AtlasResources.Instance!.UpdateAtlas += ShowAgain;
    }

    protected override void OnDestroyed()
    {
        if (AtlasResources.Instance is { } atlases)
            atlases.UpdateAtlas -= ShowAgain;
        _emptyHandMesh.Destroy();
        _itemMesh.Destroy();
    }

    private void ShowAgain() => ItemStack = _itemStack;

    private void ShowItem(Item item, byte data)
    {
        CurrentMaterials = item.GetMaterial();
        Show(item.BuildTool(data), _itemMesh);
    }

    private void ShowArm()
    {
        CurrentMaterials = SkinSheet == null ? [] : [SkinSheet()];
        Show(HandBuilder.BuildHand(), _emptyHandMesh);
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

    /// <summary>Swings go over the steps: they lie on a layer of their own.</summary>
    private static void AddClips(ClipPlayer clips)
    {
        clips.Add(new Clip(WalkAnimationStr, 0.7f,
        [
            new ClipTrack("Model",
            [
                new ClipKey(0f, new Vector3(0f, 0f, 0f), Vector3.Zero),
                new ClipKey(0.175f, new Vector3(0.02f, -0.02f, 0f), Vector3.Zero),
                new ClipKey(0.35f, new Vector3(0f, 0f, 0f), Vector3.Zero),
                new ClipKey(0.525f, new Vector3(-0.02f, -0.02f, 0f), Vector3.Zero),
                new ClipKey(0.7f, new Vector3(0f, 0f, 0f), Vector3.Zero),
            ]),
        ]), layer: 0, isLooped: true);
        clips.Add(new Clip(BuildAnimationStr, 0.25f,
        [
            new ClipTrack("Model",
            [
                new ClipKey(0f, Vector3.Zero, Vector3.Zero),
                new ClipKey(0.1f, new Vector3(-0.1f, -0.05f, 0.2f), new Vector3(30f, -10f, 0f)),
                new ClipKey(0.25f, Vector3.Zero, Vector3.Zero),
            ]),
        ]), layer: 1);
        clips.Add(new Clip(DigAnimationStr, 0.35f,
        [
            new ClipTrack("Model",
            [
                new ClipKey(0f, Vector3.Zero, Vector3.Zero),
                new ClipKey(0.08f, new Vector3(0f, 0.08f, -0.05f), new Vector3(-15f, 0f, 0f)),
                new ClipKey(0.2f, new Vector3(-0.12f, -0.1f, 0.2f), new Vector3(45f, -15f, 0f)),
                new ClipKey(0.35f, Vector3.Zero, Vector3.Zero),
            ]),
        ],
        [new ClipEvent(0.2f, static () => HitTargetBlock?.Invoke())]), layer: 1);
        clips.Add(new Clip(EatAnimationStr, 0.4f,
        [
            new ClipTrack("Model",
            [
                new ClipKey(0f, new Vector3(-0.3f, 0.1f, -0.1f), new Vector3(0f, -20f, 10f)),
                new ClipKey(0.2f, new Vector3(-0.3f, 0.16f, -0.14f), new Vector3(-10f, -20f, 10f)),
                new ClipKey(0.4f, new Vector3(-0.3f, 0.1f, -0.1f), new Vector3(0f, -20f, 10f)),
            ]),
        ],
        [new ClipEvent(0.2f, static () => Eat?.Invoke())]), layer: 1);
    }
}
