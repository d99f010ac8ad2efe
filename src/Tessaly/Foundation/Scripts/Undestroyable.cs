namespace Tessaly.Foundation;

/// <summary>Keeps the first object that carries it through all scene loads; later copies remove themselves.</summary>
public sealed class Undestroyable : Component
{
    protected override void OnCreated()
    {
        if (!One.TryClaim(this))
        {
            SceneObject.Destroy();
            return;
        }
        SceneObject.SurviveSceneLoads();
    }
}
