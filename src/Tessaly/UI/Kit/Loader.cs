/*
 * Turns a sprite in fixed steps by a routine that starts whenever the object is enabled. The step
 * counter is kept in a field, so the turn resumes where it stopped.
 */
using Engine.Widgets;
using Tessaly.Foundation;

namespace Tessaly.UI;

/// <summary>The spinner that turns while the player waits.</summary>
public sealed class Loader : Component
{
    private const float StepSeconds = 0.1f;
    private Sprite? _texture;
    private int _x;

    /// <summary>Steps in a full turn.</summary>
    public int SpriteCount { get; set; } = 12;

    public bool Enabled
    {
        get => SceneObject.IsActiveSelf;
        set => SceneObject.SetActive(value);
    }

    protected override void OnCreated() => _texture = SceneObject.GetInChildren<Sprite>(includeInactive: true);

    protected override void OnEnabled() => StartRoutine(Turn());

    protected override void OnFirstFrame() => SceneObject.ChangeLabelFont();

    private IEnumerator<Wait?> Turn()
    {
        // Whole degrees, read once per start: 12 steps give 30 degrees each and a turn in 1.2
        // seconds. SpriteCount must not be 0.
        int step = 360 / SpriteCount;
        while (true)
        {
            if (_texture != null)
                _texture.SceneObject.LocalEulerAngles = new Vector3(0f, 0f, -step * _x);
            _x = _x + 1 > SpriteCount - 1 ? 0 : _x + 1;
            yield return Wait.Seconds(StepSeconds);
        }
    }
}
