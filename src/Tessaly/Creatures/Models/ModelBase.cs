using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>How an entity shows itself: its clips, its light and its skin.</summary>
public abstract class ModelBase : Component
{
    private const int JumpLayer = 2;
    private ClipPlayer? _animation;

    protected byte LightLevel { get; set; }

    /// <summary>The material that this model alone wears.</summary>
    public abstract Material Skin { get; set; }

    /// <summary>The meshes that make up the model, each with the node that shows it.</summary>
    public abstract IEnumerable<(SceneObject Node, Mesh Mesh)> Mesh { get; }

    /// <summary>Its clips stand still, and go on from there afterwards.</summary>
    public bool IsHeld
    {
        set
        {
            if (_animation != null)
                _animation.IsHeld = value;
        }
    }

    private ClipPlayer Animation =>
        _animation ?? throw new InvalidOperationException($"The model of {OwnerName} has no animation.");

    private string OwnerName => SceneObject.GetInParents<Entity>()?.SceneObject.Name ?? SceneObject.Name;

    /// <summary>Plays a clip and returns how long it takes; 0 for one that is missing.</summary>
    public float Play(string name, float speed = 1f, bool checkExistence = true)
    {
        if (string.IsNullOrEmpty(name))
            throw new ArgumentNullException("animatioName", $"Mob: {SceneObject.Name}");
        if (!Animation.Has(name))
        {
            if (checkExistence)
                EngineLog.Warning($"Animation {name} is missing on the model of {OwnerName}");
            return 0f;
        }
        Animation.SetSpeed(name, speed);
        return Animation.Play(name);
    }

    /// <summary>Plays clips one after the other and returns the sum of their lengths.</summary>
    public float Play(IReadOnlyList<string> names) => Animation.PlayQueued(names);

    public bool IsPlaying(string name) => Animation.IsPlaying(name);

    /// <summary>How long a clip takes; 0 for one that is missing.</summary>
    public float GetLength(string name) => Animation.GetLength(name);

    public void Stop() => Animation.StopAll();

    public void Stop(string name) => Animation.Stop(name);

    public abstract void SetLight(byte level);

    public byte GetLight() => LightLevel;

    protected override void OnCreated()
    {
        _animation = SceneObject.GetInChildren<ClipPlayer>(includeInactive: true);
        if (_animation == null)
            EngineLog.Information($"Model without Animation component! Entity: {OwnerName}");
        else if (_animation.Has("Jump"))
            _animation.SetLayer("Jump", JumpLayer);
    }

    protected override void OnFirstFrame() => SetLight((byte)(SunLightController.CurrentLightLevelOffset + LightComputer.MaxLight));
}
