/*
 * Draws textured quads onto the screen in the order of their batches, with one shader for pictures
 * and letters. The constructor records the vertex layout once; each Draw then uploads all
 * vertices, lengthens the shared index list if it is too short, and issues one call per batch.
 * Four vertices in a row make one quad, and a batch names its quads by their place in that row.
 * With the depth test off, order alone decides what lies on top.
 */
namespace Engine.Desktop;

/// <summary>Draws the interface: pictures, and letters from distance fields, in one ordered pass.</summary>
internal sealed unsafe class CanvasRenderer : ICanvas
{
    /// <summary>
    /// Positions are pixels from the lower left corner: on a screen 1280 wide, x = 320 becomes 320
    /// / 1280 * 2 - 1 = -0.5.
    /// </summary>
    private const string Vertex = """
        #version 330
        layout(location = 0) in vec2 position;
        layout(location = 1) in vec2 uv;
        layout(location = 2) in vec4 color;
        layout(location = 3) in vec2 field;
        uniform vec2 screen;
        out vec2 place;
        out vec4 tint;
        out vec2 letter;
        void main()
        {
            place = uv;
            tint = color;
            letter = field;
            gl_Position = vec4(position / screen * 2.0 - 1.0, 0.0, 1.0);
        }
        """;

    /// <summary>
    /// A field x above 0 marks a letter: red is then a distance with the edge near 0.5, x the
    /// steepness and y a shift. With x = 8 and y = 0, red 0.5 gives alpha 0.5, and red 0.5625 gives
    /// 1. White leaves the colour to the tint.
    /// </summary>
    private const string Fragment = """
        #version 330
        in vec2 place;
        in vec4 tint;
        in vec2 letter;
        uniform sampler2D picture;
        out vec4 result;
        void main()
        {
            vec4 color = texture(picture, place);
            if (letter.x > 0.0)
                color = vec4(1.0, 1.0, 1.0, clamp((color.r - 0.5) * letter.x + letter.y + 0.5, 0.0, 1.0));
            result = color * tint;
        }
        """;

    private readonly TextureStore _textures;
    private readonly ShaderProgram _program = new("Canvas", Vertex, Fragment);
    private readonly int _screen;
    private readonly uint _vertexArray = Gl.NewVertexArray();
    private readonly uint _vertices = Gl.NewBuffer();
    private readonly uint _indices = Gl.NewBuffer();
    private int _indexCapacity;
    private int _quadCapacity;

    public CanvasRenderer(TextureStore textures)
    {
        _textures = textures;
        _screen = _program.Find("screen");
        int stride = sizeof(CanvasVertex);
        Gl.BindVertexArray(_vertexArray);
        // The offsets must match the fields of CanvasVertex: 8 bytes, 8 bytes, 4 bytes, 8 bytes.
        Gl.Attach(_vertices, location: 0, parts: 2, Gl.Float, stride, offset: 0);
        Gl.Attach(_vertices, location: 1, parts: 2, Gl.Float, stride, offset: 8);
        Gl.Attach(_vertices, location: 2, parts: 4, Gl.UnsignedByte, stride, offset: 16);
        Gl.Attach(_vertices, location: 3, parts: 2, Gl.Float, stride, offset: 20);
        // The vertex array remembers this binding, so it must be bound here; Draw gets the indices
        // back with it.
        Gl.BindBuffer(Gl.ElementArrayBuffer, _indices);
    }

    public void Draw(ReadOnlySpan<CanvasVertex> vertices, ReadOnlySpan<CanvasBatch> batches)
    {
        if (vertices.IsEmpty)
            return;
        Gl.Viewport(0, 0, Screen.Width, Screen.Height);
        Gl.Disable(Gl.DepthTest);
        Gl.Disable(Gl.CullFaceTest);
        // Its shader gives no such distance, and some cards would cut pieces off.
        Gl.Disable(Gl.ClipDistance0);
        Gl.Enable(Gl.Blend);
        // Alpha has its own factors, so that half-clear paint on an empty target leaves 0.5 there,
        // not 0.5 * 0.5 = 0.25.
        Gl.BlendFuncSeparate(Gl.SourceAlpha, Gl.OneMinusSourceAlpha, Gl.One, Gl.OneMinusSourceAlpha);
        Gl.UseProgram(_program.Id);
        Vector2 size = Screen.Size;
        Gl.Uniform2fv(_screen, 1, &size.X);
        Gl.BindVertexArray(_vertexArray);
        Gl.BindBuffer(Gl.ArrayBuffer, _vertices);
        // Into new memory each time: for the old, a Mac would wait until the last picture is drawn.
        fixed (CanvasVertex* first = vertices)
            Gl.BufferData(Gl.ArrayBuffer, (nint)vertices.Length * sizeof(CanvasVertex), first, Gl.StreamDraw);
        EnsureIndices(vertices.Length / 4);

        Rect? clip = null;
        foreach (ref readonly CanvasBatch batch in batches)
        {
            if (batch.Clip != clip)
            {
                clip = batch.Clip;
                SetClip(clip);
            }
            _textures.Bind(batch.Texture);
            // The last argument is an offset in bytes: quad 2 starts at 2 * 6 * 4 = 48.
            Gl.DrawElements(Gl.Triangles, batch.QuadCount * 6, Gl.UnsignedInt, (nint)batch.FirstQuad * 6 * sizeof(int));
        }
        // The next call takes the scissor test to be off, as its clip starts at null.
        SetClip(null);
    }

    private static void SetClip(Rect? clip)
    {
        if (clip is not { } area)
        {
            Gl.Disable(Gl.ScissorTest);
            return;
        }
        int x = (int)MathF.Round(area.X);
        int y = (int)MathF.Round(area.Y);
        Gl.Enable(Gl.ScissorTest);
        // Rounding the edges, not the size, lets neighbouring areas meet without a gap: 10.4 to
        // 20.6 becomes 10 with a width of 11. OpenGL rejects a negative size, hence the 0.
        Gl.Scissor(x, y, Math.Max(0, (int)MathF.Round(area.XMax) - x), Math.Max(0, (int)MathF.Round(area.YMax) - y));
    }

    /// <summary>All quads share one list of corners.</summary>
    private void EnsureIndices(int quadCount)
    {
        if (quadCount <= _quadCapacity)
            return;
        // Powers of two make refills rare: 1500 quads make room for 2048.
        _quadCapacity = (int)BitOperations.RoundUpToPowerOf2((uint)Math.Max(quadCount, 1024));
        var indices = new int[_quadCapacity * 6];
        for (int quad = 0; quad < _quadCapacity; quad++)
        {
            int corner = quad * 4;
            // Two triangles share the diagonal, so vertices must go round the quad: quad 1 gives
            // 4, 5, 6 and 4, 6, 7.
            ReadOnlySpan<int> corners = [corner, corner + 1, corner + 2, corner, corner + 2, corner + 3];
            corners.CopyTo(indices.AsSpan(quad * 6));
        }
        Gl.Fill<int>(Gl.ElementArrayBuffer, indices, ref _indexCapacity);
    }
}
