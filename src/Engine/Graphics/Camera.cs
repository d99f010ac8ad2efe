namespace Engine;

/// <summary>What a camera does with the picture before it draws.</summary>
public enum CameraClear
{
    /// <summary>Fills it with <see cref="Camera.ClearColor"/>.</summary>
    Color,

    /// <summary>Draws over what other cameras drew, in front of it.</summary>
    Depth,
}

/// <summary>An eye in the scene. It looks along its object's +z and draws the layers of its mask.</summary>
public sealed class Camera : Component
{
    private static readonly List<Camera> Live = [];

    /// <summary>The enabled cameras in the order in which they draw.</summary>
    internal static IReadOnlyList<Camera> All => Live;

    /// <summary>The camera that shows the world in the window, or null.</summary>
    public static Camera? Main => Live.Find(static camera => camera.Target == null && (camera.Mask & Layers.Mask(Layers.World)) != 0);

    /// <summary>The height of the view as an angle in degrees.</summary>
    public float FieldOfView { get; set; } = 60f;

    /// <summary>Half the height of the view in units, for a camera without perspective; 0 for one with.</summary>
    public float FlatHalfHeight { get; set; }

    public float NearClip { get; set; } = 0.05f;

    public float FarClip { get; set; } = 1000f;

    public CameraClear Clear { get; set; }

    public Color ClearColor { get; set; } = new(0.5f, 0.7f, 1f);

    /// <summary>The layers that are drawn, as masks of <see cref="Layers"/>.</summary>
    public int Mask { get; set; } = Layers.All;

    /// <summary>Cameras of a higher depth draw later. Set it before the camera is enabled.</summary>
    public int Depth { get; set; }

    /// <summary>Draws into this picture instead of the window.</summary>
    public Texture? Target { get; set; }

    /// <summary>The size of what the camera draws to, in pixels.</summary>
    public Vector2 PixelSize => Target is { } target ? new Vector2(target.Width, target.Height) : Screen.Size;

    public Matrix4x4 View
    {
        get
        {
            Vector3 position = SceneObject.Position;
            return Matrix4x4.CreateLookToLeftHanded(position, SceneObject.Forward, SceneObject.Up);
        }
    }

    public Matrix4x4 Projection => GetProjection(PixelSize);

    public Matrix4x4 ViewProjection => View * Projection;

    public Frustum Frustum => Frustum.Of(ViewProjection);

    /// <summary>The ray from the camera through a point of the screen, in pixels from the bottom left.</summary>
    public Ray ScreenPointToRay(Vector2 point)
    {
        Vector2 size = PixelSize;
        float x = (point.X / size.X * 2f - 1f) * size.X / size.Y;
        float y = point.Y / size.Y * 2f - 1f;
        SceneObject eye = SceneObject;
        if (FlatHalfHeight > 0f)
            return new Ray(eye.Position + (eye.Right * x + eye.Up * y) * FlatHalfHeight + eye.Forward * NearClip, eye.Forward);
        float halfHeight = MathF.Tan(FieldOfView * Rotations.DegreesToRadians / 2f);
        Vector3 way = eye.Forward + (eye.Right * x + eye.Up * y) * halfHeight;
        return new Ray(eye.Position + way * NearClip, Vector3.Normalize(way));
    }

    /// <summary>Where a point of the world appears: pixels from the bottom left, and in z its distance before the camera.</summary>
    public Vector3 WorldToScreen(Vector3 point)
    {
        Vector2 size = PixelSize;
        Vector4 clip = Vector4.Transform(new Vector4(point, 1f), ViewProjection);
        float distance = Vector3.Dot(point - SceneObject.Position, SceneObject.Forward);
        float w = clip.W == 0f ? 1e-6f : clip.W;
        return new Vector3((clip.X / w + 1f) / 2f * size.X, (clip.Y / w + 1f) / 2f * size.Y, distance);
    }

    /// <summary>Draws one picture of what the camera sees now. Without a window it shows the clear colour alone.</summary>
    public Texture Capture(int width, int height) =>
        CaptureHandler?.Invoke(this, width, height) ?? Blank(width, height);

    /// <summary>Set while there is a window.</summary>
    internal static Func<Camera, int, int, Texture>? CaptureHandler { get; set; }

    internal Matrix4x4 GetProjection(Vector2 size)
    {
        float aspect = size.X / size.Y;
        return FlatHalfHeight > 0f
            ? Matrix4x4.CreateOrthographicLeftHanded(FlatHalfHeight * 2f * aspect, FlatHalfHeight * 2f, NearClip, FarClip)
            : Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(FieldOfView * Rotations.DegreesToRadians, aspect, NearClip, FarClip);
    }

    protected override void OnEnabled()
    {
        int place = Live.Count;
        while (place > 0 && Live[place - 1].Depth > Depth)
            place--;
        Live.Insert(place, this);
    }

    protected override void OnDisabled() => Live.Remove(this);

    private Texture Blank(int width, int height)
    {
        var pixels = new Color32[width * height];
        Array.Fill(pixels, ClearColor.ToColor32());
        return new Texture(width, height, pixels);
    }
}
