namespace Bench;

/// <summary>Holds a key down in each frame, also where a window reads the real keyboard.</summary>
internal sealed class HeldKey(Key key) : Component
{
    protected internal override int Order => int.MinValue;

    protected internal override void OnFrame() => Input.Press(key);

    protected override void OnDisabled() => Input.Release(key);
}
