namespace Tessaly.UI;

/// <summary>The escape key, in the menus as well as in play. It is watched as soon as somebody listens.</summary>
public sealed class EscapeKey : Component
{
    private static Action? _pressed;

    /// <summary>A press that the top window of the <see cref="WindowStack"/> did not take for itself.</summary>
    public static event Action? Pressed
    {
        add
        {
            _pressed += value;
            Watch();
        }
        remove => _pressed -= value;
    }

    protected override int Order => -450;

    public static void Press()
    {
        if (!FirstLook.IsOn)
            (WindowStack.TopEscapeHandler ?? _pressed)?.Invoke();
    }

    internal static void Watch()
    {
        if (One<EscapeKey>.Instance != null || !Application.IsRunning)
            return;
        var host = new SceneObject(nameof(EscapeKey));
        host.SurviveSceneLoads();
        One.TryClaim(host.Add<EscapeKey>());
    }

    protected override void OnFrame()
    {
        if (Input.WentDown(Key.Escape))
            Press();
    }
}
