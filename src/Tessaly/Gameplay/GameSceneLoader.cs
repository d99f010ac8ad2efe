namespace Tessaly.Gameplay;

/// <summary>Brings the game scene in beside the scene that holds it, and goes when the game was handed over.</summary>
public sealed class GameSceneLoader : Component
{
    /// <summary>A game that was loaded past the menus has no loader, and plays all the same.</summary>
    public static void DestroyInstance()
    {
        if (One<GameSceneLoader>.Instance is { } loader)
            loader.SceneObject.Destroy();
        else
            EngineLog.Warning("Missing GameSceneLoader object");
    }

    protected override void OnCreated() => One.Claim(this, nameof(GameSceneLoader));

    protected override void OnFirstFrame() => Scenes.LoadAdditive(GameScene.Name);
}
