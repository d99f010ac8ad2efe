namespace Tessaly.Foundation;

/// <summary>Keeps the first object that carries it through all scene loads; later copies remove themselves.</summary>
public sealed class Undestroyable : Component
{
    private static Undestroyable? _instance;

    protected override void OnCreated()
    {
        if (Alive(_instance) != null)
        {
            SceneObject.Destroy();
            return;
        }
        _instance = this;
        SceneObject.SurviveSceneLoads();
    }
}
