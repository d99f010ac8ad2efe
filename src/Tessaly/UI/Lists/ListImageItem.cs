using Engine.Widgets;

namespace Tessaly.UI;

/// <summary>A row with a picture.</summary>
public class ListImageItem : ListItem
{
    public Sprite Image { get; set; } = null!;

    /// <summary>The name of the picture.</summary>
    public string Sprite
    {
        get => Image.SpriteName;
        set
        {
            Image.SpriteName = value;
            Image.SceneObject.SetActive(false);
            Image.SceneObject.SetActive(true);
        }
    }
}
