/*
 * Overlays the selection and a blinking caret on the label of a selected field. Draw reads the
 * field's indices anew in each pass and subtracts FirstShown, since the label holds only the part
 * in view.
 */
namespace Engine.Widgets;

/// <summary>Draws the caret and the selection of a text field.</summary>
internal sealed class TextMarks : Widget
{
    private const double BlinkSeconds = 0.5;
    private static readonly Color32 SelectionColor = new(90, 160, 255, 110);
    private readonly TextField _field;
    private double _since;

    public TextMarks(TextField field)
    {
        _field = field;
        // It takes no space of its own when the field is measured.
        SetSize(0, 0);
    }

    /// <summary>The caret shows at once after each key.</summary>
    public void Wake() => _since = Time.RealNow;

    protected internal override void Draw(CanvasBuilder canvas)
    {
        if (!_field.IsSelected)
            return;
        Label label = _field.Label;
        int last = _field.FirstShown + label.Text.Length;
        // Marked text out of view is cut off: with FirstShown 5, 10 letters shown and a selection
        // from 2 to 8, start is 0 and end 3.
        int start = Math.Clamp(_field.SelectionStart, _field.FirstShown, last) - _field.FirstShown;
        int end = Math.Clamp(_field.SelectionEnd, _field.FirstShown, last) - _field.FirstShown;
        for (int i = start; i < end; i++)
        {
            Vector2 from = label.GetCaretPosition(i);
            Vector2 to = label.GetCaretPosition(i + 1);
            // A lower next caret means the line ends here, so to.X can't give a width.
            float width = to.Y < from.Y ? 6f : to.X - from.X;
            canvas.Fill(new Rect(from.X, from.Y - label.LineHeight, width, label.LineHeight), SelectionColor);
        }
        // Wake restarts the count: at 0.3 s the quotient is 0 and the caret shows, at 0.7 s it is
        // 1 and it doesn't.
        if ((int)((Time.RealNow - _since) / BlinkSeconds) % 2 != 0)
            return;
        Vector2 at = label.GetCaretPosition(_field.Caret - _field.FirstShown);
        canvas.Fill(new Rect(at.X - 1f, at.Y - label.LineHeight * 0.95f, 2f, label.LineHeight * 0.9f), _field.TextColor.ToColor32());
    }
}
