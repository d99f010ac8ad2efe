using Engine.Widgets;

namespace Tessaly.UI;

/// <summary>
/// Lets the player see a window that came up by itself before anything counts as an answer to it: they may have been in the
/// middle of a fight, whose clicks and keys go on for a moment. A pane that clears away lies over the window and takes the
/// clicks, also one that ends later; the keys ask <see cref="IsOn"/>.
/// </summary>
public sealed class FirstLook : Component
{
    private const float Seconds = 1f;

    /// <summary>What was pressed during a longer frame is still being dealt out after it.</summary>
    private const float LongestFrame = 0.1f;

    private static readonly Color Mist = Look.Shade with { A = 0.4f };
    private readonly Component _window;
    private readonly Sprite _pane;
    private float _seen;

    private FirstLook(Component window, Sprite pane)
    {
        _window = window;
        _pane = pane;
        pane.SceneObject.Get<TouchBox>()!.IsGlass = true;
    }

    /// <summary>The top window takes no answer yet.</summary>
    public static bool IsOn => WindowStack.Top?.SceneObject.Find(nameof(FirstLook)) != null;

    /// <summary>Call it right after a window was shown that the player didn't ask for.</summary>
    public static void Give(Component window)
    {
        window.SceneObject.Find(nameof(FirstLook))?.Destroy();
        SceneObject node = Look.Node(window.SceneObject, nameof(FirstLook));
        node.Add<Panel>().Depth = window.SceneObject.Get<Panel>()!.Depth + 1;
        node.Add(new FirstLook(window, Look.ScreenShade(node)));
    }

    protected override void OnLateFrame()
    {
        // An ad may lie over the window, or the program be out of sight.
        if (WindowStack.Top == _window && !Application.IsPaused)
            _seen += MathF.Min(Time.RealDelta, LongestFrame);
        _pane.Color = Mist with { A = Mist.A * MathF.Max(0f, 1f - _seen / Seconds) };
        if (_seen >= Seconds)
            SceneObject.Destroy();
    }

    protected override void OnDisabled() => SceneObject.Destroy();
}
