using System.Globalization;
using Engine.Widgets;

namespace Tessaly.Foundation;

/// <summary>Shows on its label how many frames a second are drawn: green when smooth, then yellow, then red. For developers.</summary>
public sealed class FPSDebug : Component
{
    private static readonly Color Red = new(1f, 0f, 0f);
    private static readonly Color Yellow = new(1f, 0.92156863f, 0.015686275f);
    private static readonly Color Green = new(0f, 1f, 0f);
    private float _accum;
    private int _frames;
    private float _fps;

    public float UpdateInterval { get; set; } = 1f;

    // Hiding the label ends its routine.
    protected override void OnEnabled() => StartRoutine(Refresh(SceneObject.Get<Label>()!));

    protected override void OnFrame()
    {
        // While the game stands still there is no game time to divide by.
        if (Time.Delta <= 0f)
            return;
        _frames++;
        _accum += Time.Scale / Time.Delta;
        _fps = _accum / _frames;
    }

    private IEnumerator<Wait?> Refresh(Label label)
    {
        while (true)
        {
            label.Color = _fps < 10f ? Red : _fps < 29.9f ? Yellow : Green;
            label.Text = string.Create(CultureInfo.InvariantCulture, $"FPS: {_fps:F1}");
            (_accum, _frames) = (0f, 0);
            yield return Wait.Seconds(UpdateInterval);
        }
    }
}
