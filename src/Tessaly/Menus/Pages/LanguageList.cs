using Engine.Widgets;
using Tessaly.Sounds;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>Offers the languages, each by its own name, and switches to the chosen one at once.</summary>
internal sealed class LanguageList(PopupList list) : Component
{
    private const int Width = 150;

    /// <summary>In the upper right corner, with room for one square button beside it.</summary>
    public static void Build(SceneObject corner)
    {
        PopupList list = Look.Popup(corner, "Language", -FrontLook.CornerHeight - 8f - Width / 2, 0f, Width, FrontLook.CornerHeight);
        list.Background.SpriteName = "button-quiet";
        list.SetItems(Language.Names.Select(Language.GetOwnName));
        list.SceneObject.Add(new LanguageList(list));
    }

    protected override void OnEnabled()
    {
        // The list of another page may have been used meanwhile.
        list.SelectedIndex = Language.Names.ToList().IndexOf(Language.Current);
        list.Changed += OnChosen;
        AtDisable(() => list.Changed -= OnChosen);
    }

    private void OnChosen(string _)
    {
        Audio.PlayButtonClick();
        Language.Current = Language.Names[list.SelectedIndex];
        Preferences.Save();
    }
}
