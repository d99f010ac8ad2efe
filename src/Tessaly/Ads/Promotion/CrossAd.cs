using Engine.Widgets;

namespace Tessaly.Ads;

/// <summary>A tile that advertises the maker's other game. Its right actor swings to and fro for ever.</summary>
public class CrossAd : Component
{
    private TweenRotation _rightActor = null!;

    /// <summary>The right actor has just ended a forward swing.</summary>
    public bool Finished { get; private set; }

    public virtual bool Enabled
    {
        get => SceneObject.IsActiveSelf;
        set => SceneObject.SetActive(value);
    }

    /// <summary>With the name of the tile.</summary>
    public event Action<string>? Clicked;

    public void OnClick() => OnClicked(SceneObject.Name);

    public void OnClicked(string name) => Clicked?.Invoke(name);

    protected override void OnCreated() => AwakeInternal();

    protected virtual void AwakeInternal()
    {
        _rightActor = FindActor("RightActor");
        SceneObject.Add<TouchBox>().Clicked += OnClick;
        _rightActor.Finished += RightActorTweenOnFinished;
    }

    protected virtual void RightActorTweenOnFinished()
    {
        // The tween knows at which end it stands; angles that went through a rotation and back only nearly do.
        Finished = _rightActor.Factor == 1f;
        Swing(_rightActor);
    }

    /// <summary>Finds an actor and starts its first swing.</summary>
    protected TweenRotation FindActor(string name)
    {
        TweenRotation actor = SceneObject.Find(name)!.Get<TweenRotation>()!;
        actor.PlayForward();
        return actor;
    }

    protected void Swing(TweenRotation actor)
    {
        if (Finished)
            actor.PlayReverse();
        else
            actor.PlayForward();
    }
}
