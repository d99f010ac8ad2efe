using Engine.Widgets;

namespace Tessaly.Menus;

/// <summary>Keeps a picture as large as the screen, without stretching it: what is too much is cut off evenly.</summary>
public sealed class PictureCover : Component
{
    private Vector2 _size;

    /// <summary>Shows as much of the middle of a picture's texture as has the picture's own shape.</summary>
    public static void Crop(Picture picture)
    {
        Texture texture = picture.Texture!;
        float space = (float)picture.Width / picture.Height;
        float shape = (float)texture.Width / texture.Height;
        float width = MathF.Min(1f, space / shape);
        float height = MathF.Min(1f, shape / space);
        picture.UV = new Rect((1f - width) * 0.5f, (1f - height) * 0.5f, width, height);
    }

    protected override void OnEnabled() => Fit();

    protected override void OnLateFrame() => Fit();

    private void Fit()
    {
        Vector2 size = Interface.Size / SceneObject.Scale.X;
        if (_size == size)
            return;
        _size = size;
        Picture picture = SceneObject.Get<Picture>()!;
        picture.SetSize((int)MathF.Ceiling(size.X), (int)MathF.Ceiling(size.Y));
        Crop(picture);
    }
}
