using Engine.Widgets;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Online;

/// <summary>
/// What is seen of an <see cref="Enemy"/>: the figure, which trails its object a little and so rounds off the stops and turns
/// between two reports, and the name above it.
/// </summary>
public sealed class EnemyBody : Component
{
    /// <summary>How far above its feet a player is reported.</summary>
    public const float ReportedHeight = 1.6f;

    private const float Height = 1.85f;
    private const float TrailSeconds = 0.08f;

    /// <summary>Players start in one and the same spot, and nobody wants to see a head from within.</summary>
    private const float TooClose = 0.55f;

    private Vector3 _eyes;
    private Quaternion _turn = Quaternion.Identity;

    public required PlayerFigure Figure { get; init; }

    public required Label NickName { get; init; }

    public bool IsInView { get; set; }

    // After the player's camera has found its place.
    protected override int Order => 100;

    /// <summary>Takes the object's place at once.</summary>
    public void CatchUp() => (_eyes, _turn) = (SceneObject.Position, SceneObject.Rotation);

    protected override void OnCreated()
    {
        Figure.SceneObject.LocalScale = new Vector3(Height / PlayerFigure.Height);
        Figure.Clips.Shown = Figure.Chest.Get<MeshRenderer>();
    }

    protected override void OnLateFrame()
    {
        float share = 1f - MathF.Exp(-Time.Delta / TrailSeconds);
        _eyes = Vector3.Lerp(_eyes, SceneObject.Position, share);
        _turn = Quaternion.Slerp(_turn, SceneObject.Rotation, share);
        Figure.SceneObject.Position = _eyes - Vector3.UnitY * ReportedHeight;
        Figure.SceneObject.Rotation = _turn;
        if (Camera.Main is not { } camera)
            return;
        bool isHidden = Vector3.Distance(camera.SceneObject.Position, _eyes) < TooClose;
        for (int i = 0; i < Figure.SkinRenderers.Count; i++)
            Figure.SkinRenderers[i].IsHidden = isHidden;
        TakeLight();
        ShowName(camera, IsInView && !isHidden);
    }

    private void TakeLight()
    {
        BlockData cell = Map.Instance?.GetBlockData(Vector3i.Scene2MapPosition(_eyes)) ?? BlockData.Stub;
        if (cell.IsStub || !cell.IsTransparent)
            return;
        float light = LightComputer.IsSunLight(Vector3i.Scene2MapPosition(_eyes)) ? 1f : LightComputer.GetBrightness(cell);
        Figure.Skin?.Color = new Color(light, light, light);
    }

    /// <summary>The name shrinks with the distance only so far as it can still be read.</summary>
    private void ShowName(Camera camera, bool isShown)
    {
        Vector3 point = isShown ? camera.WorldToScreen(Figure.SceneObject.Position + Vector3.UnitY * (Height + 0.2f)) : default;
        SceneObject name = NickName.SceneObject;
        name.SetActive(point.Z > 0f);
        if (point.Z <= 0f)
            return;
        name.Position = Interface.FromScreen(new Vector2(point.X, point.Y));
        name.Rotation = Quaternion.Identity;
        name.LocalScale = new Vector3(Math.Clamp(1.1f - point.Z * 0.02f, 0.75f, 1f));
    }
}
