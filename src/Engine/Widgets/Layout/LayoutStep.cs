namespace Engine.Widgets;

/// <summary>Applies the anchors after everything has moved.</summary>
internal sealed class LayoutStep : Component
{
    protected internal override int Order => 500;

    protected internal override void OnLateFrame() => Interface.ApplyAnchors();
}
