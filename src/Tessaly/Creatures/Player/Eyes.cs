namespace Tessaly.Creatures;

/// <summary>
/// Moves the player's view evenly from one tick's place to the next. The body closes a share of its gap in each frame,
/// which looks like a tremble through its own eyes.
/// </summary>
internal sealed class Eyes(float height)
{
    private const float SneakDepth = 0.15f;

    // Jumps rise less in a tick, so whatever rises more has climbed a block.
    private const float StepHeight = 0.45f;
    private const float EasePerSecond = 14f;
    private Vector3 _from;
    private Vector3 _to;
    private float _lag;

    /// <summary>Looks out from a new place at once.</summary>
    public void Place(Vector3 feet)
    {
        _from = _to = feet;
        _lag = 0f;
    }

    /// <summary>A tick has moved the body. One that met no block above or below has flown up, and climbed nothing.</summary>
    public void MoveOn(Vector3 feet, bool hasMetBlock = true)
    {
        _from = _to;
        _to = feet;
        float rise = _to.Y - _from.Y;
        if (!hasMetBlock || rise is < StepHeight or > 1.1f)
            return;
        _from.Y += rise;
        _lag -= rise;
    }

    /// <summary>Where the eyes are after a share of the present tick. Steps and crouching take a moment.</summary>
    public Vector3 Follow(float tickShare, float seconds, bool isSneaking)
    {
        float goal = isSneaking ? -SneakDepth : 0f;
        _lag = goal + (_lag - goal) * MathF.Exp(-EasePerSecond * seconds);
        return Vector3.Lerp(_from, _to, tickShare) + new Vector3(0f, height + _lag, 0f);
    }
}
