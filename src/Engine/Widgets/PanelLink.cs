namespace Engine.Widgets;

/// <summary>Remembers the panel around an object while neither panels nor parents change.</summary>
internal struct PanelLink()
{
    private Panel? _panel;
    private int _version = -1;

    public Panel? Find(SceneObject node)
    {
        if (_version != Panel.TreeVersion)
        {
            _panel = node.GetInParents<Panel>();
            _version = Panel.TreeVersion;
        }
        return _panel;
    }
}
