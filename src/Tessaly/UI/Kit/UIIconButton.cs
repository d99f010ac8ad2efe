using Engine.Widgets;

namespace Tessaly.UI;

/// <summary>A button with an icon that can be exchanged and put back.</summary>
public class UIIconButton : UIButtonAdv
{
    private EdgeAnchor? _bottomAnchor;
    private EdgeAnchor? _leftAnchor;
    private EdgeAnchor? _rightAnchor;
    private EdgeAnchor? _topAnchor;
    private string _spriteName = "";

    public required Sprite Icon { get; init; }

    public void SetIconSprite(string spriteName) => Icon.SpriteName = spriteName;

    /// <summary>Shows another icon, with its edges tied to the background in a way of its own.</summary>
    public void SetIconSprite(string spriteName, EdgeAnchor left, EdgeAnchor right, EdgeAnchor bottom, EdgeAnchor top)
    {
        SetIconSprite(spriteName);
        left.Target = right.Target = bottom.Target = top.Target = Background.SceneObject;
        Icon.LeftAnchor = left;
        Icon.RightAnchor = right;
        Icon.BottomAnchor = bottom;
        Icon.TopAnchor = top;
    }

    public void Reset()
    {
        Icon.LeftAnchor = _leftAnchor;
        Icon.RightAnchor = _rightAnchor;
        Icon.BottomAnchor = _bottomAnchor;
        Icon.TopAnchor = _topAnchor;
        SetIconSprite(_spriteName);
    }

    protected override void AwakeInternal()
    {
        base.AwakeInternal();
        _leftAnchor = Icon.LeftAnchor;
        _rightAnchor = Icon.RightAnchor;
        _bottomAnchor = Icon.BottomAnchor;
        _topAnchor = Icon.TopAnchor;
        _spriteName = Icon.SpriteName;
    }
}
