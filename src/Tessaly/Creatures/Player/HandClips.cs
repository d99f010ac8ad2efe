namespace Tessaly.Creatures;

/// <summary>How the hand before the camera moves. Its space is that of the screen: x to the right, y up, z away from the eye.</summary>
internal static class HandClips
{
    private static readonly ClipKey Rest = new(0f, Vector3.Zero, Vector3.Zero);

    /// <summary>Swings go over the steps: they lie on a layer of their own.</summary>
    public static void AddTo(ClipPlayer clips)
    {
        clips.Add(Make(ItemGO.WalkAnimationStr, null,
            Rest,
            new(0.175f, new Vector3(0.02f, -0.02f, 0f), Vector3.Zero),
            new(0.35f, Vector3.Zero, Vector3.Zero),
            new(0.525f, new Vector3(-0.02f, -0.02f, 0f), Vector3.Zero),
            new(0.7f, Vector3.Zero, Vector3.Zero)), layer: 0, isLooped: true);
        clips.Add(Make(ItemGO.BuildAnimationStr, null,
            Rest,
            new(0.1f, new Vector3(-0.35f, 0.05f, 0.3f), new Vector3(22f, -8f, 12f)),
            new(0.25f, Vector3.Zero, Vector3.Zero)), layer: 1);
        clips.Add(Make(ItemGO.DigAnimationStr, new ClipEvent(0.2f, ItemGO.OnHitTargetBlock),
            Rest,
            new(0.08f, new Vector3(0.05f, 0.12f, -0.05f), new Vector3(-12f, 0f, -6f)),
            new(0.2f, new Vector3(-0.5f, 0.1f, 0.35f), new Vector3(28f, -10f, 18f)),
            new(0.35f, Vector3.Zero, Vector3.Zero)), layer: 1);
        clips.Add(Make(ItemGO.EatAnimationStr, new ClipEvent(0.15f, ItemGO.OnEat),
            new(0f, new Vector3(-1.85f, -0.3f, -1.5f), new Vector3(0f, -25f, 15f)),
            new(0.15f, new Vector3(-1.9f, -0.12f, -1.9f), new Vector3(-12f, -25f, 20f)),
            new(0.3f, new Vector3(-1.85f, -0.3f, -1.5f), new Vector3(0f, -25f, 15f))), layer: 1);
    }

    private static Clip Make(string name, ClipEvent? moment, params ClipKey[] keys) =>
        new(name, keys[^1].Seconds, [new ClipTrack("Model", keys)], moment is { } one ? [one] : []);
}
