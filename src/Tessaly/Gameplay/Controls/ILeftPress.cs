namespace Tessaly.Gameplay;

/// <summary>One press of the left button that digs or eats.</summary>
internal interface ILeftPress
{
    /// <summary>Called in each frame with what the cross points at, from the first one on.</summary>
    void Hold(Ray cross);

    void Release(Ray cross);
}
