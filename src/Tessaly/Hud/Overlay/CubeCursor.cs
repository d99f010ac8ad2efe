namespace Tessaly.Hud;

/// <summary>The frame around the aimed block. While the block is dug it cracks.</summary>
public sealed class CubeCursor : Component
{
    public const int SpriteCount = 10;
    public const float SpriteStep = 0.0625f;
    private MeshRenderer _meshRenderer = null!;
    private int _x;

    public Material CubeCursorMaterial { get; set; } = null!;

    public Material BreakCursorMaterial { get; set; } = null!;

    public bool Enabled
    {
        get => SceneObject.IsActiveSelf;
        set => SceneObject.SetActive(value);
    }

    /// <summary>Shows the frame, or the cracks, which take the given seconds from the first to the last.</summary>
    public void Show(bool isBreaking, float breakTime)
    {
        Enabled = true;
        if (!isBreaking)
        {
            _meshRenderer.Material = CubeCursorMaterial;
            return;
        }
        StopAllRoutines();
        _x = 0;
        _meshRenderer.Material = BreakCursorMaterial;
        StartRoutine(Animate(breakTime / SpriteCount));
    }

    public void Hide()
    {
        Enabled = false;
        _x = 0;
    }

    protected override void OnCreated() => _meshRenderer = SceneObject.GetInChildren<MeshRenderer>(includeInactive: true)!;

    private IEnumerator<Wait?> Animate(float frameTime)
    {
        while (true)
        {
            BreakCursorMaterial.TextureOffset = new Vector2(_x * SpriteStep, 0f);
            _x = (_x + 1) % SpriteCount;
            yield return Wait.Seconds(frameTime);
        }
    }
}
