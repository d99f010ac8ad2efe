/*
 * Gives the cell builders and the tool builders of each shape one common way of being called,
 * while each body only throws NotImplementedException. The throw comes before any argument is
 * read, so the map, the block and the caller's mesh stay untouched, and a null argument leads to
 * the same exception. Methods that take a Map get their mesh from the caller and have a bool as
 * result; the others name a MeshData as result. No method calls another or shares state with it.
 */
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Meshing;

public partial class CubicBlockBuilder
{
    /// <summary>
    /// The block is passed beside blockData, so the compiler asks for both here. Leaving out
    /// onlyFace passes null.
    /// </summary>
    public static bool BuildSimpleCube(Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData, Block block, CubeFace? onlyFace = null) => throw new NotImplementedException();
    public static bool BuildDirectionalCube(Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData, Block block, CubeFace? onlyFace = null) => throw new NotImplementedException();
    public static bool BuildAsymmetricCube(Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData, Block block, CubeFace? onlyFace = null) => throw new NotImplementedException();
    /// <summary>
    /// The offset has two components and no default, so each call must name it.
    /// </summary>
    public static MeshData BuildCubeTool(Block block, byte blockMetaData, Vector2 offset) => throw new NotImplementedException();
}

public static class CrossBuilder
{
    /// <summary>
    /// Has no onlyFace, so a call that passes a face, as the box shapes allow, doesn't compile
    /// here.
    /// </summary>
    public static bool BuildCross(Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData) => throw new NotImplementedException();
    public static MeshData BuildCrossTool(CrossBlock block) => throw new NotImplementedException();
}

public static class GridBuilder
{
    /// <summary>
    /// Holds no faces: a loop over it runs zero times, and reading index 0 throws
    /// IndexOutOfRangeException.
    /// </summary>
    public static readonly Vector3[][] Vertices = [];
    /// <summary>
    /// Wants a CrossBlock, so a caller that holds a plain Block has to cast it first.
    /// </summary>
    public static bool BuildGrid(Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData, CrossBlock block, CubeFace? onlyFace = null) => throw new NotImplementedException();
}

public static class FenceBuilder
{
    public static bool BuildFence(Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData, CubeFace? onlyFace = null) => throw new NotImplementedException();
}

public static class DoorBuilder
{
    public static bool BuildDoor(Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData, CubeFace? onlyFace = null) => throw new NotImplementedException();
    public static MeshData BuildDoorTool(DoorBlock block) => throw new NotImplementedException();
}

public static class TrapDoorBuilder
{
    public static bool BuildTrapDoor(Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData, CubeFace? onlyFace = null) => throw new NotImplementedException();
    /// <summary>
    /// Shares its name with the method of DoorBuilder; the class in front and the TrapDoorBlock
    /// parameter tell the calls apart.
    /// </summary>
    public static MeshData BuildDoorTool(TrapDoorBlock block) => throw new NotImplementedException();
}

public static class BedBuilder
{
    public static bool BuildBed(Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData, CubeFace? onlyFace = null) => throw new NotImplementedException();
    public static MeshData BuildBedTool(BedBlock block) => throw new NotImplementedException();
}

public static class ItemBuilder
{
    public static MeshData BuildItem(Item item, Vector3 offset, Vector3 rotation) => throw new NotImplementedException();
}
