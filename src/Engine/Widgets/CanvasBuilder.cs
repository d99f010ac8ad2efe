using System.Runtime.InteropServices;

namespace Engine.Widgets;

/// <summary>Collects the quads of a frame. Neighbours with the same picture and clip area become one batch.</summary>
public sealed class CanvasBuilder
{
    private readonly List<CanvasVertex> _vertices = [];
    private readonly List<CanvasBatch> _batches = [];
    private Matrix4x4 _toWorld;
    private Vector2 _shift;
    private Rect? _clip;
    private Texture? _texture;
    private Rect? _batchClip;
    private int _firstQuad;

    public ReadOnlySpan<CanvasVertex> Vertices => CollectionsMarshal.AsSpan(_vertices);

    public ReadOnlySpan<CanvasBatch> Batches
    {
        get
        {
            Flush();
            return CollectionsMarshal.AsSpan(_batches);
        }
    }

    /// <summary>Screen pixels in a unit of the present object, up and down.</summary>
    public float PixelsPerUnit { get; private set; }

    public void Begin()
    {
        _vertices.Clear();
        _batches.Clear();
        _firstQuad = 0;
    }

    /// <summary>The following quads lie in the space of an object and are cut at the clip area.</summary>
    public void Place(in Matrix4x4 toWorld, Rect? clip)
    {
        _toWorld = toWorld;
        _clip = clip;
        _shift = Vector2.Zero;
        PixelsPerUnit = new Vector2(toWorld.M21, toWorld.M22).Length() / Interface.Ratio;
    }

    /// <summary>Moves the following quads by less than a pixel, so that this point lies on one: text stays sharp.</summary>
    public void SnapTo(Vector2 point)
    {
        Vector2 pixel = ToPixel(point) - _shift;
        _shift = new Vector2(MathF.Round(pixel.X), MathF.Round(pixel.Y)) - pixel;
    }

    /// <summary>A rectangle of one colour.</summary>
    public void Fill(in Rect area, Color32 color) => Add(null, area, default, color);

    /// <summary>A piece of a picture; its coordinates count from the picture's bottom left.</summary>
    public void Add(Texture? texture, in Rect area, in Rect uv, Color32 color, float fieldRange = 0f, float fieldGrow = 0f)
    {
        if (texture != _texture || _clip != _batchClip)
        {
            Flush();
            _texture = texture;
            _batchClip = _clip;
        }
        AddCorner(area.X, area.Y, uv.X, uv.Y, color, fieldRange, fieldGrow);
        AddCorner(area.X, area.YMax, uv.X, uv.YMax, color, fieldRange, fieldGrow);
        AddCorner(area.XMax, area.YMax, uv.XMax, uv.YMax, color, fieldRange, fieldGrow);
        AddCorner(area.XMax, area.Y, uv.XMax, uv.Y, color, fieldRange, fieldGrow);
    }

    private void AddCorner(float x, float y, float u, float v, Color32 color, float fieldRange, float fieldGrow) =>
        _vertices.Add(new CanvasVertex(ToPixel(new Vector2(x, y)), new Vector2(u, v), color, fieldRange, fieldGrow));

    private Vector2 ToPixel(Vector2 point) =>
        Interface.ToScreen(Vector3.Transform(new Vector3(point, 0f), _toWorld)) + _shift;

    private void Flush()
    {
        int quads = _vertices.Count / 4;
        if (quads > _firstQuad)
            _batches.Add(new CanvasBatch(_texture, _batchClip, _firstQuad, quads - _firstQuad));
        _firstQuad = quads;
    }
}
