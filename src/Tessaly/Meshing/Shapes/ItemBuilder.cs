/*
 * Cuts an item's icon into quads: BuildItem adds two strips for each pixel row, two for each
 * column, then both large sides, all through AddVertexWithUV. The helpers work in a unit square
 * with z from 0 down to -Thickness, which AddVertexWithUV shifts to the origin. An icon of 16 × 16
 * pixels gives 64 strips and 2 sides, so 66 quads with 264 vertices.
 */
using Tessaly.Blocks;

namespace Tessaly.Meshing;

/// <summary>Builds flat items: the icon as a thin slab, with a strip of side for each row and column of pixels.</summary>
public static class ItemBuilder
{
    private const float Thickness = 0.0625f;

    // The size of the item atlas in pixels.
    private const int Width = 512;
    /// <summary>
    /// HalfPixel is half of 1 / 512, so it must change together with both sizes.
    /// </summary>
    private const int Height = 512;

    // Strips look half a pixel into their row or column.
    private const float HalfPixel = 1f / 1024f;

    /// <summary>
    /// Brings x and y from 0..1 to -0.5..0.5, and z from -0.0625..0 to -0.03125..0.03125.
    /// </summary>
    private static readonly Vector3 ToCenter = new(-0.5f, -0.5f, Thickness / 2f);

    /// <summary>Makes the mesh of an item, turned by three angles in degrees and then moved.</summary>
    public static MeshData BuildItem(Item item, Vector3 offset, Vector3 rotation)
    {
        var mesh = new MeshData();
        Rect icon = item.Face;
        AddRowStrips(mesh, icon);
        AddColumnStrips(mesh, icon);
        AddSides(mesh, icon);
        // Counts the vertices already in the mesh, so it has to follow all geometry.
        BuildSimpleFaceLight(mesh);
        // The slab is still centred on the origin here, so it turns about its own middle; moving
        // it first would swing the offset round too.
        mesh.Rotate(Rotations.FromEuler(rotation));
        mesh.Translate(offset);
        return mesh;
    }

    /// <summary>
    /// Expects four corners and four texture points in matching order. The indices come first
    /// because they start at the vertex count before this quad.
    /// </summary>
    public static void AddVertexWithUV(MeshData mesh, ReadOnlySpan<Vector3> vertices, ReadOnlySpan<Vector2> uv)
    {
        BuildUtils.AddFaceIndices(mesh.Vertices.Count, mesh.Indices[0]);
        foreach (Vector3 vertex in vertices)
            mesh.Vertices.Add(vertex + ToCenter);
        mesh.UV.AddRange(uv);
    }

    /// <summary>Appends white for each vertex.</summary>
    public static void BuildSimpleFaceLight(MeshData mesh) =>
        BuildUtils.AddColors(mesh.Colors, Color32.White, mesh.Vertices.Count);

    private static void AddRowStrips(MeshData mesh, Rect icon)
    {
        // Kept as a float so that k / rows below isn't cut to a whole number. An icon 0.03125 high
        // has 16 rows.
        float rows = (icon.YMax - icon.Y) * Height;
        for (int k = 0; k < rows; k++)
        {
            (float y, float v) = ((k + 1) / rows, V(k));
            AddVertexWithUV(
                mesh,
                [new(0f, y, 0f), new(1f, y, 0f), new(1f, y, -Thickness), new(0f, y, -Thickness)],
                [new(icon.XMax, v), new(icon.X, v), new(icon.X, v), new(icon.XMax, v)]);
        }
        // At an inner edge this strip lies on one from the loop above, wound the other way and
        // coloured by the neighbouring row: at y = 1/16, row 1 here and row 0 there.
        for (int k = 0; k < rows; k++)
        {
            (float y, float v) = (k / rows, V(k));
            AddVertexWithUV(
                mesh,
                [new(1f, y, 0f), new(0f, y, 0f), new(0f, y, -Thickness), new(1f, y, -Thickness)],
                [new(icon.X, v), new(icon.XMax, v), new(icon.XMax, v), new(icon.X, v)]);
        }

        // Row 0 lies at the slab's bottom but reads the icon's upper end, YMax - 1/1024, as
        // AddSides does.
        float V(int row) => icon.YMax + (icon.Y - icon.YMax) * row / rows - HalfPixel;
    }

    private static void AddColumnStrips(MeshData mesh, Rect icon)
    {
        float columns = (icon.XMax - icon.X) * Width;
        for (int k = 0; k < columns; k++)
        {
            (float x, float u) = ((k + 1) / columns, U(k));
            AddVertexWithUV(
                mesh,
                [new(x, 1f, -Thickness), new(x, 1f, 0f), new(x, 0f, 0f), new(x, 0f, -Thickness)],
                [new(u, icon.Y), new(u, icon.Y), new(u, icon.YMax), new(u, icon.YMax)]);
        }
        for (int k = 0; k < columns; k++)
        {
            (float x, float u) = (k / columns, U(k));
            AddVertexWithUV(
                mesh,
                [new(x, 0f, -Thickness), new(x, 0f, 0f), new(x, 1f, 0f), new(x, 1f, -Thickness)],
                [new(u, icon.YMax), new(u, icon.YMax), new(u, icon.Y), new(u, icon.Y)]);
        }

        // Runs against x in the same way: column 0, at x = 0, reads XMax - 1/1024.
        float U(int column) => icon.XMax + (icon.X - icon.XMax) * column / columns - HalfPixel;
    }

    private static void AddSides(MeshData mesh, Rect icon)
    {
        // Both sides give x = 0 the icon's XMax and y = 0 its YMax. The strips follow the same
        // rule, so changing it in one place would part the rim from the picture.
        AddVertexWithUV(
            mesh,
            [new(0f, 1f, -Thickness), new(1f, 1f, -Thickness), new(1f, 0f, -Thickness), new(0f, 0f, -Thickness)],
            [new(icon.XMax, icon.Y), new(icon.X, icon.Y), new(icon.X, icon.YMax), new(icon.XMax, icon.YMax)]);
        AddVertexWithUV(
            mesh,
            [new(0f, 0f, 0f), new(1f, 0f, 0f), new(1f, 1f, 0f), new(0f, 1f, 0f)],
            [new(icon.XMax, icon.YMax), new(icon.X, icon.YMax), new(icon.X, icon.Y), new(icon.XMax, icon.Y)]);
    }
}
