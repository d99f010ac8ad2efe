namespace Tessaly.Foundation;

/// <summary>A component of which there is one for the whole run. It is found or made on first use and survives scene loads.</summary>
public abstract class GenericSingletonClass<T> : Component where T : GenericSingletonClass<T>, new()
{
    public static T Instance => One<T>.Instance ?? Scenes.Find<T>() ?? new SceneObject(typeof(T).Name).Add<T>();

    protected override void OnCreated()
    {
        SceneObject.SurviveSceneLoads();
        if (!One.TryClaim((T)this))
            SceneObject.Destroy();
    }
}
