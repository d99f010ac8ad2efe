/*
 * Throws food crumbs when ItemGO.Eat is raised, and ignores the event while the pause after the
 * last bite lasts. Create puts the particle system on a node under the head before it adds this
 * component, because OnCreated fetches the system from that node. OnEat then starts a routine that
 * gives the material the picture of the held item and lets the crumbs go one by one.
 */
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Meshing;

/// <summary>The crumbs that fall from the player's mouth: squares cut out of the picture of the food.</summary>
public sealed class EatParticles : Component
{
    /// <summary>How much of the atlas a crumb shows.</summary>
    private const float LargeParticle = 0.0225f;

    private const int CrumbsOfABite = 4;
    private const float SecondsBetweenCrumbs = 0.2f;
    private const float SecondsBetweenBites = 1.2f;
    private readonly Material _material = new(Shaders.Cutout) { TextureScale = new Vector2(LargeParticle) };
    private ParticleSystem _crumbs = null!;
    private bool _canBeStartedNewParticle = true;

    public static EatParticles? Instance => One<EatParticles>.Instance;

    /// <summary>Adds the crumbs below the player's eyes, where they are seen as they fall.</summary>
    public static EatParticles Create(SceneObject head)
    {
        var mouth = new SceneObject("Food crumbs", head) { LocalPosition = new Vector3(0f, -0.16f, 0.6f) };
        mouth.Add(new ParticleSystem
        {
            Area = new Vector3(0.3f, 0f, 0f), Lifetime = (0.8f, 1f), Speed = (0.7f, 1f), Size = (0.04f, 0.055f),
            Direction = new Vector3(0f, 1f, 0.2f), Spread = 0.6f, Gravity = 2.6f, EmitsContinuously = false,
        });
        return mouth.Add<EatParticles>();
    }

    protected override void OnCreated()
    {
        One.Claim(this, "Duplicate Eat Particles");
        _crumbs = SceneObject.Get<ParticleSystem>()!;
        _crumbs.Material = _material;
        ItemGO.Eat += OnEat;
        AtEnd(() => ItemGO.Eat -= OnEat);
    }

    private void OnEat()
    {
        if (!_canBeStartedNewParticle || Player.Instance is not { } player)
            return;
        // Light is read once and holds for the whole bite. The cast to float keeps the fraction in
        // the division, so half of MaxLight gives 0.5.
        StartRoutine(ShowEatParticles(player, (float)player.Model.GetLight() / LightComputer.MaxLight));
        _canBeStartedNewParticle = false;
        // Four crumbs at 0.2 seconds each take 0.8 seconds, so one routine has run out before the
        // 1.2 seconds are over and the next may set the material.
        this.DelayedStart(ResetStartParticle, SecondsBetweenBites);
    }

    private void ResetStartParticle() => _canBeStartedNewParticle = true;

    private IEnumerator<Wait?> ShowEatParticles(Player player, float light)
    {
        // With an empty hand no crumbs appear, though the pause between bites runs all the same.
        if (player.Inventory.CurrentItem?.Item is not { } food)
            yield break;
        _material.Texture = food.GetMaterial()[0].Texture;
        _material.TextureOffset = BlockCrushParticles.GetCrashParticleFace(food);
        _crumbs.StartColor = new Color(light, light, light);
        for (int i = 0; i < CrumbsOfABite; i++)
        {
            _crumbs.Emit(1);
            yield return Wait.Seconds(SecondsBetweenCrumbs);
        }
    }
}
