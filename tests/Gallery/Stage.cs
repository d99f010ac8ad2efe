namespace Gallery;

/// <summary>Sets up what needs a scene that already runs: the map has to exist before its first chunk.</summary>
public sealed class Stage(Action start) : Component
{
    protected override void OnFirstFrame() => start();
}
