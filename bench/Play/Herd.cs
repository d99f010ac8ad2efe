using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.World;

namespace Bench;

/// <summary>Puts creatures on the land around the player, of the kinds that the spawner would choose.</summary>
internal static class Herd
{
    private const int Range = 48;
    private static readonly SeededRandom Random = new(1);

    public static int Count => Enum.GetValues<CreatureType>().Sum(MobGenerator.GetMobCountOnMap);

    /// <summary>How many think and move. The others stand where the land is switched off.</summary>
    public static int Awake =>
        Map.Instance!.Sum(static chunk => chunk?.Entities.Count(static entity => entity is Mob { Enabled: true }) ?? 0);

    public static void Add(CreatureType type, int count)
    {
        for (int i = 0; i < count; i++)
        {
            Vector3i cell = Player.Instance!.Position3i + new Vector3i(Random.Next(-Range, Range), 0, Random.Next(-Range, Range));
            Vector3i column = Chunk.ToLocalPosition(cell);
            cell.Y = Map.Instance!.GetChunk(Chunk.ToChunkPosition(cell)).GetHeight(column.X, column.Z);
            string kind = BiomeGenBase.Plains.GetSpawnableList(type)!.GetRandomItemWeighted(Random).MobId;
            MobGenerator.ForceSpawnMob(EntityList.GetMobTemplateById(kind)!, Vector3i.Map2ScenePosition(cell));
        }
    }
}
