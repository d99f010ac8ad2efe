namespace Tessaly.Gameplay;

/// <summary>Brings the game scene in beside the scene that holds it, and goes when the game was handed over.</summary>
public sealed class GameSceneLoader : Component
{
    public static void DestroyInstance() => One<GameSceneLoader>.Instance?.SceneObject.Destroy();

    protected override void OnCreated() => One.Claim(this, nameof(GameSceneLoader));

    protected override void OnFirstFrame() => Scenes.LoadAdditive(GameScene.Name);
}
