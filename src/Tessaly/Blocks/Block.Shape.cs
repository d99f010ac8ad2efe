using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Meshing;
using Tessaly.World;

namespace Tessaly.Blocks;

// What the block looks like and where it stands in the way.
public partial class Block
{
    /// <summary>The atlas is a grid of so many tiles each way, rows counted from the top.</summary>
    public const int AtlasTiles = 16;

    // They lie inside the cell, so that no neighbour covers them and the light of the cell itself falls on them.
    private CubeFaceMask _innerFaces;

    /// <summary>The texture of each face.</summary>
    protected Rect[] Faces { get; } = new Rect[6];

    /// <summary>
    /// For who attacks nobody it reaches far up: else a chest beside it, a slope or a lantern on it would let the flock out.
    /// </summary>
    protected virtual bool HoldsAnimals => false;

    /// <summary>A part of the atlas in texture coordinates, given in tiles. A negative width mirrors it.</summary>
    public static Rect ConvertCoords(float column, float row, float width = 1f, float height = 1f) =>
        new(column / AtlasTiles, 1f - (row + height) / AtlasTiles, width / AtlasTiles, height / AtlasTiles);

    public virtual Vector3 GetSize(BlockData blockData) => Vector3.One;

    public virtual Vector3 GetSize(BlockData blockData, Map map, Vector3i position) => GetSize(blockData);

    public virtual Vector3 GetCollisionSize(BlockData blockData, Map map, Vector3i position) => GetSize(blockData);

    public virtual Vector3 GetCursorSize(BlockData blockData) => GetSize(blockData) + DefaultCursorSize;

    public virtual Vector3 GetCursorSize(BlockData blockData, Map map, Vector3i position) => GetCursorSize(blockData);

    /// <summary>Where the middle of the block lies, seen from the middle of its cell.</summary>
    public virtual Vector3 GetCenterOffset(BlockData blockData) => Vector3.Zero;

    public virtual Vector3 GetCenterOffset(BlockData blockData, Map map, Vector3i position) => GetCenterOffset(blockData);

    public virtual Vector3 GetCursorCenterOffset(BlockData blockData, Map map, Vector3i position) =>
        GetCenterOffset(blockData, map, position);

    /// <summary>A box for this frame only.</summary>
    public AABB GetCollisionBoundingBox(BlockData blockData, Vector3i position, Map map) =>
        GetBox(blockData, map, position, GetCollisionSize(blockData, map, position));

    public virtual void AddCollisionBoxesToList(
        Map map, int x, int y, int z, AABB entityAABB, List<AABB> collisionList, Entity? entity)
    {
        var position = new Vector3i(x, y, z);
        BlockData cell = map.GetBlockData(position);
        if (!cell.IsObstacle)
            return;
        AABB box = GetCollisionBoundingBox(cell, position, map);
        // What stands on a fence is a part of it: nobody climbs a lantern there.
        if (entity is Mob { Hunts: false } && (HoldsAnimals || map.GetBlock(x, y - 1, z) is { HoldsAnimals: true }))
        {
            if (!IsOver(map, HoldsAnimals ? position : position + Vector3i.Down, entity.NextPosition.Y))
                box.MaxY += Map.MostOverhang;
            else if (HoldsAnimals)
                return;
        }
        if (box.IntersectWith(entityAABB))
            collisionList.Add(box);
    }

    /// <summary>Where a segment of the scene first crosses the block's box in that cell, or null when it misses.</summary>
    public MovingObjectPosition? CollisionRayTrace(Map map, int x, int y, int z, Vector3 pos, Vector3 nextPos, BlockData blockData)
    {
        var position = new Vector3i(x, y, z);
        AABB box = GetBox(blockData, map, position, GetSize(blockData, map, position));
        return box.FindIntercept(pos, nextPos) is { } hit ? new MovingObjectPosition(x, y, z, hit.Side, hit.Point) : null;
    }

    /// <summary>The side of the world that a cell with this data faces.</summary>
    public virtual CardinalDirections GetDirection(int direction) => CardinalDirections.North;

    /// <summary>Where a face of the block ends up when the block faces that way.</summary>
    public virtual CubeFace TransformFace(CubeFace localFace, CardinalDirections dir) => localFace;

    public virtual Rect GetFace(CubeFace face, byte metaData) => Faces[(int)face];

    /// <summary>The face as icons and crumbs show it.</summary>
    public virtual Rect GetPreviewFace(CubeFace face, byte metaData) => GetFace(face, metaData);

    /// <summary>The way to the cell whose light falls on the face.</summary>
    public virtual Vector3i GetAlphaCoords(CubeFace face) =>
        Transparent || _innerFaces.Contains(face) ? Vector3i.Zero : Vector3i.Directions[(int)face];

    /// <summary>The faces that aren't covered by a neighbour, out of all six or out of just one.</summary>
    public CubeFaceMask GetVisibleFaces(BlockData blockData, Vector3i worldPos, Map map, CubeFace? onlyFace = null)
    {
        CubeFaceMask mask = CubeFaceMask.None;
        foreach (CubeFace face in CubicBlockBuilder.Faces)
        {
            if (face != (onlyFace ?? face))
                continue;
            BlockData neighbor = map.GetBlockData(worldPos + GetFaceDirection(face, blockData.Data));
            if (IsFaceVisible(face, blockData, neighbor))
                mask |= face.ToMask();
        }
        return mask;
    }

    /// <summary>Adds the visible faces of one cell to the mesh, or just their light. Boxes and beds can be held to one face.</summary>
    public virtual bool Build(
        Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData, CubeFace? onlyFace = null) =>
        CubicBlockBuilder.BuildSimpleCube(localPos, worldPos, map, mesh, onlyLight, blockData, onlyFace);

    /// <summary>The block as it is held in the hand or lies around.</summary>
    public virtual MeshData BuildTool(byte metaData) => CubicBlockBuilder.BuildCubeTool(this, metaData);

    /// <summary>
    /// Takes the textures from (column, row) pairs: one for all faces; sides and ends; sides, top and bottom; or one a face.
    /// </summary>
    protected virtual void SetFaces(byte[] tc)
    {
        ReadOnlySpan<int> pairs = tc.Length switch
        {
            2 => [0, 0, 0, 0, 0, 0],
            4 => [0, 0, 0, 0, 1, 1],
            6 => [0, 0, 0, 0, 1, 2],
            12 => [0, 1, 2, 3, 4, 5],
            _ => throw new ArgumentOutOfRangeException(
                nameof(tc), $"Block {Name} ({Id}) contains incompartible faces params!"),
        };
        for (int i = 0; i < 6; i++)
            Faces[i] = ConvertCoords(tc[2 * pairs[i]], tc[2 * pairs[i] + 1]);
    }

    protected virtual Vector3[][] InitVertices() => GetSize(default) == Vector3.One
        ? CubicBlockBuilder.SimpleCubeVertices
        : CubicBlockBuilder.Bounds2Vertices(new Bounds(GetCenterOffset(default), GetSize(default) / 2f));

    /// <summary>The way to the neighbour that can cover the face.</summary>
    protected virtual Vector3i GetFaceDirection(CubeFace face, byte metaData) =>
        Vector3i.Directions[(int)TransformFace(face, GetDirection(metaData))];

    /// <summary>
    /// A half slab covers just half of a face, so it hides none but those of other slabs. A kind covers itself where both
    /// boxes reach the border of their cells; opposite faces differ in the last bit.
    /// </summary>
    protected virtual bool IsFaceVisible(CubeFace face, BlockData blockData, BlockData neighbor) =>
        _innerFaces.Contains(face) || (neighbor.Id == blockData.Id
            ? _innerFaces.Contains((CubeFace)((int)face ^ 1))
            : neighbor.IsPartlyTransparent || (neighbor.IsTransparent && !neighbor.IsStub));

    /// <summary>Whether feet at that height stand on a cliff above the cell, or on what is built over it.</summary>
    private static bool IsOver(Map map, Vector3i position, float feet)
    {
        int up = (int)MathF.Floor(feet - position.Y + 0.1f);
        while (up > 0 && up < Map.MostOverhang && !map.GetBlockData(position.X, position.Y + up, position.Z).IsObstacle)
            up--;
        return up > 0;
    }

    private CubeFaceMask FindInnerFaces()
    {
        CubeFaceMask inner = CubeFaceMask.None;
        foreach (CubeFace face in CubicBlockBuilder.Faces)
        {
            Vector3 outwards = Vector3i.Map2ScenePosition(Vector3i.Directions[(int)face]);
            if (Vector3.Dot(outwards, GetCenterOffset(default) + GetSize(default) / 2f * outwards) < 0.5f)
                inner |= face.ToMask();
        }
        return inner;
    }

    private AABB GetBox(BlockData blockData, Map map, Vector3i position, Vector3 size)
    {
        Vector3 center = Vector3i.Map2ScenePosition(position) + GetCenterOffset(blockData, map, position);
        (Vector3 min, Vector3 max) = (center - size / 2f, center + size / 2f);
        return AABB.AABBPool.GetAABB(min.X, min.Y, min.Z, max.X, max.Y, max.Z);
    }
}
