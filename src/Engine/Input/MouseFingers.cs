namespace Engine;

/// <summary>
/// Plays the fingers with a mouse: the left button is a finger at the pointer, the right button a short tap. While the pointer
/// is captured, both act at the centre of the screen and the movement turns the view.
/// </summary>
internal sealed class MouseFingers
{
    /// <summary>
    /// The part of the screen's height that the view's finger covers at once. A finger that holds still may move a little, so a
    /// fast mouse must not look like one long stroke.
    /// </summary>
    private const float LongestStep = 0.025f;

    private bool _wasCaptured;
    private bool _wasDown;

    /// <summary>Takes the mouse's state of a frame; positions are pixels from the bottom left.</summary>
    public void Step(Vector2 pointer, Vector2 movement, bool isLeftDown, bool wasRightPressed)
    {
        bool isCaptured = Input.IsPointerCaptured;
        Vector2 place = isCaptured ? Screen.Size / 2f : pointer;
        if (isCaptured != _wasCaptured)
            Switch(isCaptured, place);
        else if (isCaptured)
            Turn(movement);
        Input.MovePointer(place);

        if (isLeftDown && !_wasDown)
            Fingers.Press(Fingers.Main, place);
        else if (isLeftDown)
            Fingers.Move(Fingers.Main, place);
        else if (_wasDown)
            Fingers.Lift(Fingers.Main);
        _wasDown = isLeftDown;
        if (wasRightPressed)
            Fingers.TapAt(Fingers.Second, place);
    }

    private void Switch(bool isCaptured, Vector2 centre)
    {
        _wasCaptured = isCaptured;
        if (_wasDown)
            Fingers.Lift(Fingers.Main);
        _wasDown = false;
        if (!isCaptured)
        {
            Fingers.Lift(Fingers.Look);
            return;
        }
        // The drag begins at once: a finger that rests first counts as held down.
        Fingers.Press(Fingers.Look, centre);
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
