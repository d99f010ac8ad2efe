/*
 * Shows motes in rounds for as long as a potion effect lasts. Create sets up the particle system
 * and this component under the head, and OnFirstFrame finds the player above it and subscribes to
 * the player's notices of effects. EnablePotionEffect stores the colour and starts the loop, which
 * reads that colour anew in each round, until DisablePotionEffect stops it.
 */
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.World;

namespace Tessaly.Meshing;

/// <summary>Motes that rise around a player who is hungry or poisoned, in the colour of the newest effect.</summary>
public sealed class PotionEffectParticles : Component
{
    private const int MotesOfARound = 4;
    private const float SecondsBetweenMotes = 0.2f;
    private const float LongestPause = 2f;
    private ParticleSystem _motes = null!;
    private Player _player = null!;
    private Vector4 _currentEffectColor;
    private Routine? _loop;

    public static PotionEffectParticles? Instance => One<PotionEffectParticles>.Instance;

    /// <summary>Adds the motes before the player's eyes: those behind them nobody would see.</summary>
    public static PotionEffectParticles Create(SceneObject head)
    {
        var node = new SceneObject("Potion motes", head) { LocalPosition = new Vector3(0f, -0.5f, 0.9f) };
        node.Add(new ParticleSystem
        {
            Material = new Material(Shaders.Blended), FadesOut = true, Rate = 4f,
            Area = new Vector3(1.4f, 0.2f, 0.3f), Lifetime = (1.4f, 2f), Speed = (0.25f, 0.45f), Size = (0.04f, 0.07f),
            Direction = Vector3.UnitY, Spread = 0.3f,
        });
        return node.Add<PotionEffectParticles>();
    }

    /// <summary>A second effect only changes the colour, from the next round on.</summary>
    public void EnablePotionEffect(Potion potion)
    {
        _currentEffectColor = potion.Color;
        // Starts a loop only where none runs, so a further effect doesn't double the motes. The
        // loop needs _player, which OnFirstFrame sets.
        _loop ??= StartRoutine(ShowPotionParticles());
    }

    public void DisablePotionEffect()
    {
        _loop?.Stop();
        // Without this, the next effect would find the stopped routine here and start no new one.
        _loop = null;
        _motes.Stop();
    }

    protected override void OnCreated()
    {
        One.Claim(this, "Duplicate PotionEffectParticles");
        _motes = SceneObject.Get<ParticleSystem>()!;
    }

    protected override void OnFirstFrame()
    {
        _player = SceneObject.GetInParents<Player>()!;
        _player.NotifyAddPotionEffect += EnablePotionEffect;
        _player.NotifyRemovePotionEffect += DisablePotionEffect;
    }

    private IEnumerator<Wait?> ShowPotionParticles()
    {
        while (true)
        {
            // Light is read again each round, so the motes darken as the player walks into shade.
            // At half of MaxLight each channel is halved.
            Vector4 color = _currentEffectColor * _player.Model.GetLight() / LightComputer.MaxLight;
            _motes.StartColor = new Color(color.X, color.Y, color.Z);
            _motes.Play();
            _motes.Emit(1);
            // Counts from 1 because the first mote is already out: four motes leave within 0.6
            // seconds.
            for (int i = 1; i < MotesOfARound; i++)
            {
                yield return Wait.Seconds(SecondsBetweenMotes);
                _motes.Emit(1);
            }
            // A random share of the longest pause keeps the rounds from coming in an even beat.
            yield return Wait.Seconds(LongestPause * Chance.Value);
        }
    }
}
