using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>A creature's model: lit through the colour of its own copy of a skin, red when it is hurt, on its side when it dies.</summary>
public class ImportedModel : ModelBase
{
    private const float MaxBloodTime = 1f;
    private const float DieTime = 0.5f;
    private static readonly Color Blood = new(1f, 0f, 0f);
    private readonly SkinnedMeshRenderer _renderer;
    private readonly Material _modelMaterial;
    private readonly float _flankHeight;
    private Tween? _bloodTweener;

    internal ImportedModel(CreatureRig rig, Material skin, ParticleSystem hearts)
    {
        _renderer = rig.Renderer;
        _renderer.Material = _modelMaterial = skin.Clone();
        _flankHeight = rig.FlankHeight;
        Head = rig.Head;
        Hearts = hearts;
    }

    /// <summary>The node to turn for a look, and to switch off to hide the head. The face points along its -x.</summary>
    public SceneObject Head { get; }

    /// <summary>What rises from a creature that is in love.</summary>
    public ParticleSystem Hearts { get; }

    /// <summary>Setting it changes the look; the creature keeps its own material, and the light that falls on it.</summary>
    public override Material Skin
    {
        get => _modelMaterial;
        set
        {
            Color light = _modelMaterial.Color;
            _modelMaterial.CopyFrom(value);
            _modelMaterial.Color = light;
        }
    }

    /// <summary>One new mesh in the present pose, which belongs to the caller.</summary>
    public override IEnumerable<(SceneObject Node, Mesh Mesh)> Mesh => [(_renderer.SceneObject, _renderer.Bake())];

    private Color Light => LightComputer.LightLevelToColor(LightLevel);

    public override void SetLight(byte level)
    {
        if (level == LightLevel)
            return;
        LightLevel = level;
        if (_bloodTweener is not { IsRunning: true })
            SetColor(Light.WithAlpha(_modelMaterial.Color.A));
    }

    /// <summary>Flashes red, the deeper the nearer the severity is to 1.</summary>
    public void ShowBlood(float severity)
    {
        float depth = Math.Clamp(severity, 0.5f, 1f);
        _bloodTweener?.Stop();
        _bloodTweener = Tween.Run(SceneObject, MaxBloodTime, Fade, Easing.QuadraticOut);
        Fade(0f);

        // Towards the light as it is now: a creature that was hit runs, perhaps into the shade.
        void Fade(float part) => SetColor(Color.Lerp(Light, Blood, depth * (1f - part)));
    }

    /// <summary>Tips over to one side and returns how long that takes.</summary>
    public float PlayDie()
    {
        Vector3 side = Chance.Value < 0.5f ? Vector3.UnitX : -Vector3.UnitX;
        Tween.RotateTo(SceneObject, SceneObject.LocalRotation * Rotations.FromTo(Vector3.UnitY, side), DieTime, Easing.CubicIn);
        // It turns about its feet, and would end half in the ground.
        Tween.MoveTo(SceneObject, SceneObject.LocalPosition + Vector3.UnitY * _flankHeight, DieTime, Easing.CubicIn);
        return DieTime;
    }

    public void SetColor(Color color) => _modelMaterial.Color = color;
}
