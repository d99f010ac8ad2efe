namespace Tessaly.Gameplay;

/// <summary>Brings the game scene in beside the scene that holds it, and goes when the game was handed over.</summary>
public sealed class GameSceneLoader : Component
{
    /// <summary>A new world is loaded without a loader, so its absence is no error.</summary>
    public static void DestroyInstance()
    {
        if (One<GameSceneLoader>.Instance is { } loader)
            loader.SceneObject.Destroy();
        else
            EngineLog.Information("Missing GameSceneLoader object");
    }

    protected override void OnCreated() => One.Claim(this, nameof(GameSceneLoader));

    protected override void OnFirstFrame() => Scenes.LoadAdditive(GameScene.Name);
}
