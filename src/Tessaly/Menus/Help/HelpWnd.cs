using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>A help page that no menu leads to. It never counts as showing: the escape key stays with the game.</summary>
public sealed class HelpWnd : Component
{
    public static bool IsShowing => false;

    public required UIButtonAdv DoneButton { get; init; }

    protected override void OnCreated() => DoneButton.Clicked += () => SceneObject.SetActive(false);
}
