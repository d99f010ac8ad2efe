using Engine.Widgets;
using Tessaly.Texts;

namespace Tessaly.Menus;

/// <summary>The row of a texture pack. Only the one in use shows a value.</summary>
public sealed class TextureOptionWndItem : OptionWndItem
{
    public override void SetValue(object value)
    {
        if (value is not bool isCurrent)
        {
            base.SetValue(value);
            return;
        }
        Value.SetActive(isCurrent);
        base.SetValue(LangResources.TexturePack.CurrentTexturePack);
        SceneObject.Get<Sprite>()!.SpriteName = isCurrent ? "row-selected" : "row";
    }
}
