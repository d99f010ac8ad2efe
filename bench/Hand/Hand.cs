using Tessaly.Creatures;
using Tessaly.Gameplay;

namespace Bench;

/// <summary>A player's hand on mouse and keys: it turns the view softly, and trembles a little.</summary>
internal sealed class Hand(Yard yard, Tally tally, Random luck)
{
    public const double FrameSeconds = 1d / 60d;

    /// <summary>What an ordinary mouse turns the view by with each count, and what the window reports for it.</summary>
    private const float CountInDegrees = 0.15f, CountInPoints = 0.45f;

    private readonly InputQueue _queue = new();
    private readonly List<Key> _keys = [];
    private Vector3 _aimed = yard.Point(new Vector3(0f, 1f, 4f));
    private double _releaseAt;
    private bool _isPressed;

    /// <summary>Where the player stands.</summary>
    public Vector3 Place => yard.Find(Player.Instance!.Position);

    private static Vector3 Eye => Player.Instance!.Camera!.SceneObject.Position;

    private bool IsLeft => tally.Gesture.Button == MouseButton.Left;

    public float Between(double least, double most) => (float)(least + (most - least) * luck.NextDouble());

    /// <summary>Turns the view to a point.</summary>
    public void Aim(float x, float y, float z, double seconds = 0.3)
    {
        // The cross may have moved on since, with the player.
        Vector3 from = Eye + Player.Instance!.Camera!.SceneObject.Forward * Vector3.Distance(Eye, _aimed);
        Vector3 to = yard.Point(new Vector3(x, y, z));
        int frames = (int)Math.Ceiling(seconds / FrameSeconds);
        for (int frame = 1; frame <= frames; frame++)
        {
            // A hand is slower at both ends.
            float share = (float)frame / frames;
            _aimed = Vector3.Lerp(from, to, share - 0.1f * MathF.Sin(2f * MathF.PI * share));
            Vector3 angles = Rotations.ToEuler(Rotations.Look(_aimed - Eye));
            Vector2 way = new Vector2(angles.Y, angles.X) - PlayerInput.Instance!.RotationAngle;
            Step(MathF.IEEERemainder(way.X, 360f) + Between(-0.3, 0.3), MathF.IEEERemainder(way.Y, 360f) + Between(-0.3, 0.3));
        }
    }

    /// <summary>Leads the cross to a point at so many blocks a second.</summary>
    public void Sweep(float x, float y, float z, double speed) =>
        Aim(x, y, z, Vector3.Distance(_aimed, yard.Point(new Vector3(x, y, z))) / speed);

    /// <summary>Leads the cross over row after row with the button held, to and fro.</summary>
    public void Zigzag(float halfWidth, double speed, params (float Y, float Z)[] rows)
    {
        float x = Between(-1, 1) < 0f ? -halfWidth : halfWidth;
        Aim(x, rows[0].Y, rows[0].Z);
        Press();
        foreach ((float y, float z) in rows)
        {
            Sweep(x, y, z, speed);
            x = -x;
            Sweep(x, y, z, speed);
        }
    }

    /// <summary>Looks at one block after the other, at each until it is gone, but not for long.</summary>
    public void TakeEach()
    {
        foreach (Vector3 cell in tally.Gesture.Meant)
        {
            if (yard.IsFree(cell))
                continue;
            Aim(cell.X, cell.Y, cell.Z, 0.2);
            Press();
            WaitFor(() => yard.IsFree(cell), 1.2);
        }
    }

    /// <summary>Presses the button, and lets go of it after a while or when the hand rests.</summary>
    public void Press(double seconds = double.PositiveInfinity)
    {
        _releaseAt = Time.Now + seconds;
        if (!_isPressed)
            Send(IsLeft ? InputKind.LeftDown : InputKind.RightDown);
        _isPressed = true;
    }

    /// <summary>Holds a key down until the hand rests. In a mirrored yard right is left.</summary>
    public void Hold(Key key)
    {
        _keys.Add(yard.IsMirrored && key == Key.D ? Key.A : key);
        _queue.Add(new InputEvent(InputKind.KeyDown) { Key = _keys[^1] });
    }

    /// <summary>Lets go of everything, and waits until nothing more comes of it.</summary>
    public void Rest()
    {
        _releaseAt = Time.Now;
        _keys.ForEach(key => _queue.Add(new InputEvent(InputKind.KeyUp) { Key = key }));
        Wait(0.4);
    }

    public void Wait(double seconds) => WaitFor(static () => false, seconds);

    public void WaitFor(Func<bool> isThere, double longest)
    {
        for (double end = Time.Now + longest; Time.Now < end && !isThere();)
            Step(0f, 0f);
    }

    private void Step(float right, float down)
    {
        if (_isPressed && Time.Now >= _releaseAt)
        {
            Send(IsLeft ? InputKind.LeftUp : InputKind.RightUp);
            _isPressed = false;
        }
        Send(InputKind.Move, Vector2.Round(new Vector2(right, -down) / CountInDegrees) * CountInPoints);
        _queue.Deal();
        Application.Step(FrameSeconds);
        tally.Pass(FrameSeconds, _isPressed);
    }

    private void Send(InputKind kind, Vector2 movement = default) =>
        _queue.Add(new InputEvent(kind) { Position = Screen.Size / 2f, Movement = movement, Time = Time.Now });
}
