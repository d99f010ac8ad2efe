/*
 * Plays a five-second death scene over a creature's model. ShowSoul clones the template at the
 * model's position, starts the SetModel routine and schedules its own removal. The routine takes
 * the model's meshes once into _parts, which the sparks, the rising copy and the final clean-up
 * share. It then runs on timed waits: sparks at 0 s, the soul and more sparks at 1 s, the fading
 * of the body from 3 s to 5 s.
 */
using Tessaly.Foundation;

namespace Tessaly.Creatures;

/// <summary>What is seen of a death close by: sparks stream from the body, a pale copy rises from it, and the body crumbles away.</summary>
public sealed class SoulFx : Component
{
    /// <summary>
    /// The whole length, which the waits in SetModel are reckoned back from: 5 - 2 - 2 leaves 1 s
    /// before the soul rises, so the crumbling ends just as the effect is destroyed.
    /// </summary>
    private const float Seconds = 5f;
    private const float SparkSeconds = 2f;
    private const float RiseSeconds = 3f;
    private const float CrumbleSeconds = 2f;
    private static readonly Vector3 Rise = new(0f, 2f, 0f);
    private static readonly Color Veil = new(0.85f, 0.96f, 1f, 0.6f);
    private static readonly Color Likeness = new(0.8f, 0.95f, 1f, 0.3f);
    internal static readonly Lazy<Material> Spark = new(static () => CreatureModels.LoadParticle("Spark"));

    public static readonly Template Template = new(nameof(SoulFx), static root => root.Add(new SoulFx(root)));

    private readonly SceneObject _soul;
    private readonly ParticleSystem _soulParticles;
    private readonly ParticleSystem _soulParticleSystem;
    private (SceneObject Node, Mesh Mesh)[] _parts = [];

    private SoulFx(SceneObject root)
    {
        _soul = new SceneObject("Soul", root);
        _soulParticles = AddSparks(new SceneObject("SoulParticles", root), rate: 14f, speed: 0.9f, size: 0.22f);
        _soulParticles.Area = Vector3.One;
        _soulParticleSystem = AddSparks(new SceneObject("SoulParticleSystem", root), rate: 24f, speed: 0.25f, size: 0.13f);
    }

    /// <summary>Starts the effect on a dead creature and returns how long its body has to stay.</summary>
    public static float ShowSoul(LivingEntity entity) => ShowSoul(entity.Model);

    public static float ShowSoul(ModelBase model)
    {
        SoulFx effect = Template.Clone<SoulFx>(localPosition: model.SceneObject.Position);
        effect.StartRoutine(effect.SetModel(model));
        effect.DelayedStart(effect.SceneObject.Destroy, Wait.Seconds(Seconds));
        // The caller has to keep the body this long, since the last tween still writes to its skin
        // until then.
        return Seconds;
    }

    protected override void OnDestroyed()
    {
        foreach ((_, Mesh mesh) in _parts)
            mesh.Destroy();
    }

    private IEnumerator<Wait?> SetModel(ModelBase model)
    {
        // Read only once, because an ImportedModel bakes a new mesh at each reading and leaves it
        // to the caller; OnDestroyed frees them. At least one part is needed, as the first is used
        // below.
        _parts = [.. model.Mesh];
        _soulParticleSystem.SceneObject.Rotation = _parts[0].Node.Rotation;
        _soulParticleSystem.Surface = _parts[0].Mesh;
        Play(_soulParticleSystem);
        yield return Wait.Seconds(Seconds - CrumbleSeconds - SparkSeconds);

        // The body goes when its chunk does.
        if (model.IsDestroyed)
            yield break;
        RaiseSoul(model.Skin);
        Bounds body = _parts[0].Mesh.Bounds;
        // The emitter's area is a unit cube, so scaling it by the bounds makes it as large as the
        // body.
        _soulParticles.SceneObject.LocalScale = body.Size;
        _soulParticles.SceneObject.Rotation = model.SceneObject.Rotation;
        _soulParticles.SceneObject.Position = _parts[0].Node.ToWorld(body.Center);
        Play(_soulParticles);
        yield return Wait.Seconds(SparkSeconds);

        Material skin = model.Skin;
        // The colour is read anew at each step, so a change of light during the fade is kept and
        // only alpha falls from 1 to 0.
        Tween.Run(SceneObject, CrumbleSeconds, part => skin.Color = skin.Color.WithAlpha(1f - part), Easing.QuadraticOut);
    }

    /// <summary>A veil makes even a black spider pale, and the skin over it keeps the face.</summary>
    private void RaiseSoul(Material skin)
    {
        AddLayer(new Material(Shaders.Blended) { Color = Veil });
        // A material of its own, so that fading the soul leaves the body's skin as it is.
        AddLayer(new Material(Shaders.Blended, skin.Texture) { Color = Likeness });
        Tween.MoveTo(_soul, _soul.LocalPosition + Rise, RiseSeconds);
    }

    private void AddLayer(Material material)
    {
        foreach ((SceneObject node, Mesh mesh) in _parts)
            new SceneObject(node.Name, _soul) { Position = node.Position, Rotation = node.Rotation }.Add(new MeshRenderer(mesh, material));
        // The parts of a layer share one material, so a single tween fades them together.
        Tween.ColorTo(SceneObject, material, material.Color.WithAlpha(0f), RiseSeconds, Easing.QuadraticIn);
    }

    private void Play(ParticleSystem sparks)
    {
        sparks.Play();
        this.DelayedStart(sparks.Stop, Wait.Seconds(SparkSeconds));
    }

    private static ParticleSystem AddSparks(SceneObject node, float rate, float speed, float size) => node.Add(new ParticleSystem
    {
        Material = Spark.Value, Rate = rate, Speed = (speed / 3f, speed), Size = (size / 2f, size), Lifetime = (0.8f, 1.6f),
        Gravity = -0.9f, FadesOut = true,
    });
}
