namespace Tessaly.Gameplay;

/// <summary>How the cross moves over the world while a button of the mouse is held.</summary>
internal sealed class HeldCross
{
    /// <summary>So far ahead the hand trembles by less than <see cref="Tremble"/>.</summary>
    private const float Ahead = 4f;

    private const float Tremble = 0.05f;

    private const float ShortestRest = 0.25f;

    /// <summary>A hand that slips by less hasn't left its place.</summary>
    private const float Slip = 0.3f;

    private Vector3? _start;
    private Vector3 _place;
    private Vector3 _point;
    private Vector3 _usedAt;
    private Vector3 _restsAt;
    private double _restsSince;

    /// <summary>A cross that rests means what it points at. A jump doesn't disturb it.</summary>
    public bool IsResting => Time.Now >= _restsSince + ShortestRest;

    /// <summary>Whoever works on leads the cross away from where the press began, or walks.</summary>
    public bool IsAtStart => Vector3.Distance(_place, _start ?? _place) <= Slip;

    /// <summary>How far the cross is from where the last block was dug or laid.</summary>
    public float Way => Vector3.Distance(_point, _usedAt);

    /// <summary>Takes what the cross is on in this frame.</summary>
    public void Follow(Ray cross, Vector3 point = default)
    {
        _point = point;
        _place = cross.GetPoint(Ahead) - Vector3.UnitY * cross.Origin.Y;
        _start ??= _place;
        if (Vector3.Distance(_place, _restsAt) > Tremble)
            (_restsAt, _restsSince) = (_place, Time.Now);
    }

    public void Use() => _usedAt = _point;
}
