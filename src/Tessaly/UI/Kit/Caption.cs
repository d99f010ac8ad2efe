using Engine.Widgets;
using Tessaly.Texts;

namespace Tessaly.UI;

/// <summary>Writes the texts of its object when it is shown, and again when the language changes.</summary>
public sealed class Caption(Action write) : Component
{
    /// <summary>Keeps the text of a key in a label.</summary>
    public static Label Bind(Label label, string key)
    {
        label.Text = Language.Get(key);
        label.SceneObject.Add(new Caption(() => label.Text = Language.Get(key)));
        return label;
    }

    /// <summary>Keeps the texts of keys in a list. The choice stays at its index; the first one is chosen to begin with.</summary>
    public static PopupList Bind(PopupList list, params string[] keys)
    {
        Fill();
        list.SceneObject.Add(new Caption(Fill));
        return list;

        void Fill() => list.SetItems(keys.Select(Language.Get));
    }

    protected override void OnEnabled()
    {
        Language.Changed += write;
        AtDisable(() => Language.Changed -= write);
        write();
    }
}
