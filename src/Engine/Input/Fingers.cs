namespace Engine;

/// <summary>
/// What fingers do on the screen, reported by finger index; positions are pixels from the bottom left. The mouse plays the
/// fingers, or a test does through <see cref="Press"/>, <see cref="Move"/> and <see cref="Lift"/>; reports come in the next frame.
/// </summary>
public static class Fingers
{
    /// <summary>The finger of the left mouse button.</summary>
    public const int Main = 0;

    /// <summary>The finger that turns the view while the pointer is captured.</summary>
    public const int Look = 2;

    private const int Count = 10;

    /// <summary>How far a resting finger may slip, as a part of the screen's height.</summary>
    private const float Slip = 0.01f;

    private static readonly Finger[] All = Enumerable.Range(0, Count).Select(static index => new Finger(index)).ToArray();
    private static readonly Queue<Deed> Fed = new();

    private enum Act
    {
        Press,
        Move,
        Turn,
        Lift,
    }

    /// <summary>The seconds that a tap may take. What a longer touch means is up to whoever hears of it.</summary>
    public static float LongestTap { get; set; } = Clicks.Longest;

    /// <summary>Finger, position.</summary>
    public static event Action<int, Vector2>? Down;

    /// <summary>Finger, position: every movement, however small.</summary>
    public static event Action<int, Vector2>? Moved;

    /// <summary>Finger, position, seconds since it went down. The last report of every touch.</summary>
    public static event Action<int, Vector2, float>? Up;

    /// <summary>Finger, position: a short touch that didn't move.</summary>
    public static event Action<int, Vector2>? Tap;

    /// <summary>Finger, position, where it went down.</summary>
    public static event Action<int, Vector2, Vector2>? DragBegin;

    /// <summary>Finger, position, movement since the last report.</summary>
    public static event Action<int, Vector2, Vector2>? DragMove;

    /// <summary>Finger, position.</summary>
    public static event Action<int, Vector2>? DragEnd;

    /// <summary>Finger, position.</summary>
    public static event Action<int, Vector2>? StationaryBegin;

    /// <summary>Finger, position, game seconds since it rests: in every frame in which it does.</summary>
    public static event Action<int, Vector2, float>? Stationary;

    /// <summary>Finger, position, game seconds that it rested.</summary>
    public static event Action<int, Vector2, float>? StationaryEnd;

    public static bool IsDown(int finger) => All[finger].IsDown;

    public static void Press(int finger, Vector2 position) => Fed.Enqueue(new Deed(finger, Act.Press, position));

    public static void Move(int finger, Vector2 position) => Fed.Enqueue(new Deed(finger, Act.Move, position));

    /// <summary>Ends a touch that lasted so many seconds; without them, as long as its frames took.</summary>
    public static void Lift(int finger, float? seconds = null) => Fed.Enqueue(new Deed(finger, Act.Lift, default, seconds));

    /// <summary>Drags without leaving the place: the position of a finger that is captured stays at the centre.</summary>
    internal static void Turn(int finger, Vector2 movement) => Fed.Enqueue(new Deed(finger, Act.Turn, movement));

    internal static void Reset()
    {
        Fed.Clear();
        LongestTap = Clicks.Longest;
        foreach (Finger finger in All)
            finger.Forget();
    }

    /// <summary>Makes the reports of this frame.</summary>
    internal static void Step()
    {
        while (Fed.TryDequeue(out Deed fed))
        {
            Finger finger = All[fed.Finger];
            switch (fed.Act)
            {
                case Act.Press:
                    finger.Press(fed.Value);
                    break;
                case Act.Move:
                    finger.Move(fed.Value);
                    break;
                case Act.Turn:
                    finger.Turn(fed.Value);
                    break;
                case Act.Lift:
                    finger.Lift(fed.Seconds);
                    break;
            }
        }
        foreach (Finger finger in All)
            finger.Rest();
    }

    private readonly record struct Deed(int Finger, Act Act, Vector2 Value, float? Seconds = null);

    private sealed class Finger(int index)
    {
        private Vector2 _start;
        private double _pressedAt;
        private double _restsSince;
        private bool _isDragged;
        private bool _isResting;

        public bool IsDown { get; private set; }

        public Vector2 Position { get; private set; }

        public void Press(Vector2 position)
        {
            if (IsDown)
                Lift();
            IsDown = true;
            Position = _start = position;
            _pressedAt = Time.RealNow;
            _isDragged = _isResting = false;
            Raise(Fingers.Down);
        }

        public void Move(Vector2 position)
        {
            if (!IsDown || position == Position)
                return;
            Vector2 movement = position - Position;
            Position = position;
            Raise(Moved);
            if (_isDragged || Vector2.Distance(position, _start) > Slip * Screen.Height)
                Drag(movement);
        }

        public void Turn(Vector2 movement)
        {
            if (IsDown)
                Drag(movement);
        }

        public void Lift(float? seconds = null)
        {
            if (!IsDown)
                return;
            IsDown = false;
            float held = seconds ?? (float)(Time.RealNow - _pressedAt);
            EndRest();
            if (_isDragged)
                Raise(DragEnd);
            else if (held <= LongestTap)
                Raise(Fingers.Tap);
            Raise(Up, held);
        }

        /// <summary>A finger that went down and doesn't drag reports that it rests.</summary>
        public void Rest()
        {
            if (!IsDown || _isDragged)
                return;
            if (_isResting)
            {
                Raise(Stationary, (float)(Time.Now - _restsSince));
                return;
            }
            _isResting = true;
            _restsSince = Time.Now;
            Raise(StationaryBegin);
        }

        public void Forget()
        {
            IsDown = _isDragged = _isResting = false;
            Position = Vector2.Zero;
        }

        private void Drag(Vector2 movement)
        {
            if (!_isDragged)
            {
                EndRest();
                _isDragged = true;
                Raise(DragBegin, _start);
            }
            Raise(DragMove, movement);
        }

        private void EndRest()
        {
            if (!_isResting)
                return;
            _isResting = false;
            Raise(StationaryEnd, (float)(Time.Now - _restsSince));
        }

        // A click that loads a scene destroys those who were next in line to hear of it.
        private static bool IsThere(Delegate listener) => listener.Target is not Component { IsDestroyed: true };

        private void Raise(Action<int, Vector2>? report)
        {
            try
            {
                foreach (Action<int, Vector2> listener in Delegate.EnumerateInvocationList(report))
                    if (IsThere(listener))
                        listener(index, Position);
            }
            catch (Exception error)
            {
                EngineLog.Exception(error);
            }
        }

        private void Raise<T>(Action<int, Vector2, T>? report, T detail)
        {
            try
            {
                foreach (Action<int, Vector2, T> listener in Delegate.EnumerateInvocationList(report))
                    if (IsThere(listener))
                        listener(index, Position, detail);
            }
            catch (Exception error)
            {
                EngineLog.Exception(error);
            }
        }
    }
}
