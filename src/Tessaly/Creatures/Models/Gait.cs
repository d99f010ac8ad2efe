namespace Tessaly.Creatures;

/// <summary>Keeps the walk, once it was started, in step with the ground that the body covers, and ends it when the body stands.</summary>
/// <param name="stride">How far one round of the clip takes the body.</param>
internal sealed class Gait(ClipPlayer clips, float stride) : Component
{
    private const float StandingSpeed = 0.15f;
    private const float StandingSeconds = 0.2f;
    private const float MostRoundsPerSecond = 5f;

    // The shown position moves in small jerks, tick by tick; the legs follow its average.
    private const float AverageSeconds = 0.1f;

    private readonly float _clipSeconds = clips.GetLength(Mob.WalkAnimation);
    private Vector3 _lastPosition;
    private float _speed;
    private float _stoodFor;

    protected override void OnCreated() => clips.SetLooped(Mob.WalkAnimation, true);

    protected override void OnEnabled() => _lastPosition = SceneObject.Position;

    protected override void OnFrame()
    {
        if (Time.Delta <= 0f)
            return;
        Vector3 position = SceneObject.Position;
        float speed = ((position - _lastPosition) with { Y = 0f }).Length() / Time.Delta;
        _lastPosition = position;
        _speed = float.Lerp(_speed, MathF.Min(speed, stride * MostRoundsPerSecond), MathF.Min(1f, Time.Delta / AverageSeconds));
        if (!clips.IsPlaying(Mob.WalkAnimation))
        {
            _stoodFor = 0f;
            return;
        }
        clips.SetSpeed(Mob.WalkAnimation, MathF.Max(_speed, StandingSpeed) / stride * _clipSeconds);
        _stoodFor = _speed < StandingSpeed ? _stoodFor + Time.Delta : 0f;
        if (_stoodFor > StandingSeconds)
            clips.Stop(Mob.WalkAnimation);
    }
}
