using Engine.Widgets;

namespace Tessaly.UI;

/// <summary>A row with a picture.</summary>
public class ListImageItem : ListItem
{
    public required Sprite Image { get; init; }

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
