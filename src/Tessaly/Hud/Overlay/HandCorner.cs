namespace Tessaly.Hud;

/// <summary>Keeps the hand in the lower right corner of a window of any shape, and its way to the mouth as long as it has to be.</summary>
internal sealed class HandCorner : Component
{
    private const float UsualAspect = 16f / 9f;

    /// <summary>Where the hand rests in a window of the usual shape, beside the hotbar.</summary>
    private static readonly Vector3 Place = new(0.92f, -0.63f, 2.4f);

    private const float Size = 0.43f;

    protected override void OnCreated()
    {
        Fit();
        Screen.Resized += Fit;
        AtEnd(() => Screen.Resized -= Fit);
    }

    // In a narrower window the whole hand shrinks towards the middle of the lower edge; a wider one leaves it where it is.
    private void Fit()
    {
        const float lowerEdge = -0.87f;
        float share = MathF.Min(1f, (float)Screen.Width / Screen.Height / UsualAspect * 1.15f);
        SceneObject.LocalPosition = new Vector3(Place.X * share, lowerEdge + (Place.Y - lowerEdge) * share, Place.Z);
        SceneObject.LocalScale = new Vector3(Size * share);
    }
}
