namespace Tessaly.Hud;

/// <summary>The frame around the aimed block. While the block is dug it cracks.</summary>
public sealed class CubeCursor : Component
{
    public const int SpriteCount = 10;
    public const float SpriteStep = 0.0625f;
    private int _x;

    public required MeshRenderer Renderer { get; init; }

    public required Material CubeCursorMaterial { get; init; }

    public required Material BreakCursorMaterial { get; init; }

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
            Renderer.Material = CubeCursorMaterial;
            return;
        }
        StopAllRoutines();
        _x = 0;
        Renderer.Material = BreakCursorMaterial;
        StartRoutine(Animate(breakTime / SpriteCount));
    }

    /// <summary>Dims frame and cracks like the block under them, or they would glow in a cave.</summary>
    public void SetLight(float brightness) =>
        CubeCursorMaterial.Color = BreakCursorMaterial.Color = new Color(brightness, brightness, brightness);

    public void Hide()
    {
        Enabled = false;
        _x = 0;
    }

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
