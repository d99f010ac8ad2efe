namespace Engine.Widgets;

/// <summary>Turns an object from one set of angles to another.</summary>
public sealed class TweenRotation : WidgetTween
{
    public Vector3 From { get; set; }

    public Vector3 To { get; set; }

    protected override void Apply(float factor) => SceneObject.LocalEulerAngles = Vector3.Lerp(From, To, factor);
}
