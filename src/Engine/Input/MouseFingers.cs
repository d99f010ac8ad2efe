namespace Engine;

/// <summary>
/// Plays the fingers with a mouse: the left button is a finger at the pointer. While the pointer is captured its movement turns
/// the view, and what its buttons do is up to whoever captured it. So is the right button, always.
/// </summary>
internal sealed class MouseFingers
{
    /// <summary>
    /// The part of the screen's height that the view's finger covers at once. A finger that holds still may move a little, so a
    /// fast mouse must not look like one long stroke.
    /// </summary>
    private const float LongestStep = 0.025f;

    private Vector2 _pointer;
    private double _pressedAt;
    private bool _isCaptured;

    /// <summary>Where the mouse points, in pixels from the bottom left.</summary>
    private Vector2 Place => _isCaptured ? Screen.Size / 2f : _pointer;

    /// <summary>Once a frame, before its events. A press ends when the pointer is captured or let go.</summary>
    public void FollowCapture()
    {
        if (_isCaptured != Input.IsPointerCaptured)
            Switch();
        Input.MovePointer(Place);
    }

    public void Move(Vector2 pointer, Vector2 movement)
    {
        if (_isCaptured)
        {
            Turn(movement);
            return;
        }
        PointAt(pointer);
        Fingers.Move(Fingers.Main, Place);
    }

    public void PressLeft(Vector2 pointer, double time)
    {
        PointAt(pointer);
        _pressedAt = time;
        Input.Press(MouseButton.Left);
        if (!_isCaptured)
            Fingers.Press(Fingers.Main, Place);
    }

    /// <summary>The mouse's own clock says how long the press was: a slow frame must not turn a click into a long press.</summary>
    public void ReleaseLeft(double time)
    {
        Input.Release(MouseButton.Left);
        if (!_isCaptured)
            Fingers.Lift(Fingers.Main, (float)(time - _pressedAt));
    }

    public void PressRight(Vector2 pointer)
    {
        PointAt(pointer);
        Input.Press(MouseButton.Right);
    }

    private void PointAt(Vector2 pointer)
    {
        if (!_isCaptured)
            Input.MovePointer(_pointer = pointer);
    }

    private void Switch()
    {
        _isCaptured = !_isCaptured;
        _pointer = Screen.Size / 2f;
        if (!_isCaptured)
        {
            Fingers.Lift(Fingers.Main);
            Fingers.Lift(Fingers.Look);
            return;
        }
        // What was pressed in a window is no tap on the world behind it, however short it was.
        Fingers.Lift(Fingers.Main, float.PositiveInfinity);
        // The drag begins at once: a finger that rests first counts as held down.
        Fingers.Press(Fingers.Look, Place);
        Fingers.Turn(Fingers.Look, Vector2.Zero);
    }

    private static void Turn(Vector2 movement)
    {
        if (movement == Vector2.Zero)
            return;
        int steps = (int)MathF.Ceiling(movement.Length() / (LongestStep * Screen.Height));
        for (int i = 0; i < steps; i++)
            Fingers.Turn(Fingers.Look, movement / steps);
    }
}
