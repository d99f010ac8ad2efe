namespace Tessaly.Creatures;

/// <summary>
/// Builds one part of a figure from the first cell of a sheet. Places and sizes are in pixels of the sheet; the figure looks
/// along +z.
/// </summary>
/// <param name="sheetSize">The size of the whole sheet.</param>
/// <param name="cellTop">The row of the sheet at which the first cell begins.</param>
/// <param name="isMirrored">Left limbs are mirror images of the right ones.</param>
internal sealed class FigureMesh(Vector2 sheetSize, float cellTop = 0f, bool isMirrored = false)
{
    /// <summary>The size of a pixel in the world.</summary>
    public const float Pixel = 1f / 32f;

    // Keeps the edge of a face from showing the pixels beside it.
    private const float Inset = 0.02f;

    private readonly List<Vector3> _vertices = [];
    private readonly List<Vector2> _uv = [];
    private readonly List<Color32> _colors = [];
    private readonly List<int> _indices = [];

    /// <summary>
    /// Adds a box that lies unfolded at a place of the cell: top and underside in the first row, then right, front, left and back.
    /// It can be grown, to lie around another.
    /// </summary>
    public FigureMesh Box(Vector3 center, Vector3 size, float left, float top, float grow = 0f)
    {
        Vector3 half = size * 0.5f + new Vector3(grow);
        Vector3 x = Vector3.UnitX * half, y = Vector3.UnitY * half, z = Vector3.UnitZ * half;
        (float width, float height, float depth) = (size.X, size.Y, size.Z);
        Face(center + y, -x, -z, new Rect(left + depth, top, width, depth), 255);
        Face(center - y, -x, z, new Rect(left + depth + width, top, width, depth), 170);
        Face(center + x, z, y, new Rect(left, top + depth, depth, height), 205);
        Face(center + z, -x, y, new Rect(left + depth, top + depth, width, height), 250);
        Face(center - x, -z, y, new Rect(left + depth + width, top + depth, depth, height), 205);
        return Face(center - z, x, y, new Rect(left + 2f * depth + width, top + depth, width, height), 230);
    }

    /// <summary>
    /// Adds a flat piece: its middle, the ways from there to its right and its upper edge, and its pixels from the top left.
    /// </summary>
    public FigureMesh Face(Vector3 center, Vector3 right, Vector3 up, Rect pixels, byte shade)
    {
        int first = _vertices.Count;
        (float left, float top) = (pixels.X + Inset, pixels.Y + Inset);
        (float far, float bottom) = (pixels.XMax - Inset, pixels.YMax - Inset);
        Corner(center - right - up, left, bottom, shade);
        Corner(center - right + up, left, top, shade);
        Corner(center + right + up, far, top, shade);
        Corner(center + right - up, far, bottom, shade);
        _indices.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
        return this;
    }

    public Mesh ToMesh()
    {
        var mesh = new Mesh();
        mesh.SetVertices([.. _vertices]);
        mesh.SetUV([.. _uv]);
        mesh.SetColors([.. _colors]);
        mesh.SetIndices(0, [.. _indices]);
        return mesh;
    }

    private void Corner(Vector3 place, float x, float y, byte shade)
    {
        _vertices.Add(place * new Vector3(isMirrored ? -Pixel : Pixel, Pixel, Pixel));
        _uv.Add(new Vector2(x / sheetSize.X, 1f - (cellTop + y) / sheetSize.Y));
        _colors.Add(Color32.Grey(shade));
    }
}
