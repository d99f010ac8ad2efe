using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>Where in a chunk a creature may appear.</summary>
internal static class SpawnPlaces
{
    /// <summary>A cell on the ground or in a cave of some column. A column with a tree is drawn once more.</summary>
    public static Vector3i Draw(Chunk chunk, SeededRandom random)
    {
        Vector3i cell = DrawOnce(chunk, random);
        return cell.Y != 0 ? cell : DrawOnce(chunk, random);
    }

    /// <summary>Where a creature of that kind would stand in the cell; null where it lacks room or its light.</summary>
    public static Vector3? Fit(Map map, MobTemplate template, Vector3i cell)
    {
        Vector3 centre = Vector3i.Map2ScenePosition(cell);
        AABB body = GetBody(template, centre);
        foreach (AABB obstacle in map.GetAllCollidingBoundingBoxes(body))
            if (obstacle.Center.X == centre.X && obstacle.Center.Z == centre.Z)
                return null;
        BlockData middle = map.GetBlockData(Vector3i.Scene2MapPosition(body.Center));
        int light = LightComputer.GetLightLevel(middle);
        if (!middle.IsAir || light < template.MinRequiredSpawnLight || light > template.MaxRequiredSpawnLight)
            return null;
        // A wide creature steps away from the columns beside its own.
        return centre + Elbowroom.FindShift(map, body);
    }

    /// <summary>The box of a creature that stands at a point, good for this frame.</summary>
    public static AABB GetBody(MobTemplate template, Vector3 feet) =>
        AABB.AABBPool.GetAABB(0f, 0f, 0f, template.Width, template.Height, template.Width).TranslateEntityBB(feet);

    private static Vector3i DrawOnce(Chunk chunk, SeededRandom random)
    {
        int x = random.Next(0, Chunk.SizeX);
        int z = random.Next(0, Chunk.SizeZ);
        int y = chunk.GetHeight(x, z);
        if (y >= 2)
            y = random.Next(0, 3) == 0 ? FindCave(chunk, x, z, y) : FindGround(chunk, x, z, y);
        return Chunk.ToWorldPosition(chunk.Position, x, y, z);
    }

    /// <summary>On top of the highest block beneath the leaves; 0 on a tree trunk.</summary>
    private static int FindGround(Chunk chunk, int x, int z, int height)
    {
        for (int y = height - 1; y >= 1; y--)
        {
            byte id = chunk.GetBlock(x, y, z).Id;
            if (id is not (BlockSet.AIR_ID or BlockSet.LEAVES_ID or BlockSet.LEAVES_JUNGLE_ID))
                return id == BlockSet.WOOD_ID ? 0 : y + 1;
        }
        return height;
    }

    /// <summary>The lowest gap of two cells; 0 where a tree trunk comes first.</summary>
    private static int FindCave(Chunk chunk, int x, int z, int height)
    {
        for (int y = 1; y < height; y++)
        {
            BlockData cell = chunk.GetBlock(x, y, z);
            if (cell.Id == BlockSet.WOOD_ID)
                return 0;
            if (cell.IsAir && chunk.GetBlock(x, y + 1, z).IsAir)
                return y;
        }
        return height;
    }
}
