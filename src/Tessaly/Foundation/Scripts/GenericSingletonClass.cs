namespace Tessaly.Foundation;

/// <summary>A component of which there is one for the whole run. It is found or made on first use and survives scene loads.</summary>
public abstract class GenericSingletonClass<T> : Component where T : GenericSingletonClass<T>, new()
{
    private static T? _instance;

    public static T Instance
    {
        get
        {
            _instance = Alive(_instance) ?? Scenes.Find<T>();
            // The created step of a new component enters it as the instance.
            return _instance ??= new SceneObject(typeof(T).Name).Add<T>();
        }
    }

    protected override void OnCreated()
    {
        SceneObject.SurviveSceneLoads();
        if (Alive(_instance) is { } first && first != this)
            SceneObject.Destroy();
        else
            _instance = (T)this;
    }
}
