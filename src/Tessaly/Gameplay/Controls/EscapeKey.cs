namespace Tessaly.Gameplay;

/// <summary>Watches the escape key for <see cref="PlayerInput.EscapePressed"/>. It is there as soon as somebody listens.</summary>
internal sealed class EscapeKey : Component
{
    private static EscapeKey? _instance;

    protected override int Order => -450;

    public static void Watch()
    {
        if (Alive(_instance) != null || !Application.IsRunning)
            return;
        var host = new SceneObject(nameof(EscapeKey));
        host.SurviveSceneLoads();
        _instance = host.Add<EscapeKey>();
    }

    protected override void OnFrame()
    {
        if (Input.WentDown(Key.Escape))
            PlayerInput.OnEscapePressed();
    }
}
