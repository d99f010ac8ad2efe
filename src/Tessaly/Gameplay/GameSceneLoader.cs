namespace Tessaly.Gameplay;

/// <summary>Brings the game scene in beside the scene that holds it, and goes when the game was handed over.</summary>
public sealed class GameSceneLoader : Component
{
    private static GameSceneLoader? _instance;

    public static void DestroyInstance() => Alive(_instance)?.SceneObject.Destroy();

    protected override void OnCreated()
    {
        if (Alive(_instance) != null)
            throw new InvalidOperationException(nameof(GameSceneLoader));
        _instance = this;
    }

    protected override void OnFirstFrame() => Scenes.LoadAdditive(GameScene.Name);

    protected override void OnDestroyed()
    {
        if (_instance == this)
            _instance = null;
    }
}
