using Engine.Widgets;

namespace Tessaly.Menus;

/// <summary>Keeps a picture as large as the screen, without stretching it: what is too much is cut off evenly.</summary>
public sealed class PictureCover : Component
{
    private Vector2 _size;

    protected override void OnEnabled() => Fit();

    protected override void OnFrame() => Fit();

    private void Fit()
    {
        if (_size == Interface.Size)
            return;
        _size = Interface.Size;
        Picture picture = SceneObject.Get<Picture>()!;
        Texture texture = picture.Texture!;
        picture.SetSize((int)MathF.Ceiling(_size.X), (int)MathF.Ceiling(_size.Y));
        float screen = _size.X / _size.Y;
        float shape = (float)texture.Width / texture.Height;
        float width = MathF.Min(1f, screen / shape);
        float height = MathF.Min(1f, shape / screen);
        picture.UV = new Rect((1f - width) * 0.5f, (1f - height) * 0.5f, width, height);
    }
}
