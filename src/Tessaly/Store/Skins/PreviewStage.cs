using Engine.Widgets;

namespace Tessaly.Store;

/// <summary>A place far below the world, with a camera that shows what stands there in a picture of the interface.</summary>
internal sealed class PreviewStage
{
    private const float FirstDepth = -1000f;
    private const float Spacing = 10f;
    private const int Places = 64;

    // Drawn larger than shown, which smooths the edges.
    private const float Oversampling = 2f;
    private const int MaxPixels = 1200;

    private static int _count;
    private readonly Picture _picture;
    private readonly Camera _camera;

    public PreviewStage(Picture picture)
    {
        _picture = picture;
        // Each stage has a place of its own, so that two previews don't see each other.
        Floor = new SceneObject("Preview") { Position = new Vector3(0f, FirstDepth - _count++ % Places * Spacing, 0f) };
        var eye = new SceneObject("Camera", Floor, isActive: false)
        {
            LocalPosition = new Vector3(0f, 1.85f, 6f), LocalEulerAngles = new Vector3(6.8f, 180f, 0f),
        };
        _camera = eye.Add(new Camera
        {
            FieldOfView = 25f,
            NearClip = 3f,
            FarClip = 9f,
            Mask = Layers.Mask(Layers.Interface),
            ClearColor = new Color(0.2f, 0.16f, 0.15f, 0f),
        });
    }

    /// <summary>What is shown stands on this object's origin and looks along +z.</summary>
    public SceneObject Floor { get; }

    public void Open()
    {
        FitPicture();
        _camera.SceneObject.SetActive(true);
    }

    public void Close() => _camera.SceneObject.SetActive(false);

    /// <summary>Follows the size that the picture has on the screen.</summary>
    public void FitPicture()
    {
        int height = Math.Clamp((int)(_picture.Height * _picture.SceneObject.Scale.Y / Interface.Ratio * Oversampling), 1, MaxPixels);
        if (_camera.Target?.Height == height)
            return;
        _camera.Target?.Destroy();
        _picture.Texture = _camera.Target = Texture.ForCamera(Math.Max(1, height * _picture.Width / _picture.Height), height);
    }

    public void Destroy()
    {
        _camera.Target?.Destroy();
        Floor.Destroy();
    }
}
