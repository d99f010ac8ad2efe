using Engine.Widgets;
using Tessaly.Texts;

namespace Tessaly.UI;

/// <summary>The last row of a list while more is on its way.</summary>
public sealed class BottomItemLoader : Component
{
    private Loader? _loader;
    private Label? _loaderLabel;

    /// <summary>Whether the row's object is active; the spinner follows.</summary>
    public bool Enabled
    {
        get => SceneObject.IsActiveSelf;
        set
        {
            SceneObject.SetActive(value);
            if (_loader != null && !(_loader.Enabled && value))
                _loader.Enabled = value;
        }
    }

    protected override void OnCreated()
    {
        _loader = SceneObject.GetInChildren<Loader>(includeInactive: true);
        _loaderLabel = SceneObject.GetInChildren<Label>(includeInactive: true);
        if (_loaderLabel != null)
            _loaderLabel.Text = Language.Get("MainMenu_LOADING") + "...";
    }

    protected override void OnFirstFrame()
    {
        if (_loader != null)
            _loader.Enabled = true;
    }
}
