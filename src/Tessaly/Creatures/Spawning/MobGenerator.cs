using Tessaly.Foundation;
using Tessaly.Settings;
using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>
/// Lets creatures appear in survival games: in every new chunk, and now and then in all loaded ones, for as long as there are
/// fewer than the view radius allows. Main thread only.
/// </summary>
public class MobGenerator : IDisposable
{
    private const int MinMobGenerationDistanceSqr = 16 * 16;
    private const int CreaturePeriod = 400;
    private const int MonsterPeriod = 200;

    // Of the cap: what wolves and spiders may have, which no sun clears away, and each kind of animal.
    private const int Share = 3;

    private static readonly int[] Census = new int[Enum.GetValues<CreatureType>().Length];
    private static int _creatureMaxCount;
    private static int _monsterMaxCount;

    private readonly Map _map = Scenes.FindOnly<Map>();
    private readonly List<Vector3> _places = [];
    private readonly MonsterBalance _balance;

    /// <summary>Takes the caps from the view radius as it is now, and joins the clock for as long as that lives.</summary>
    public MobGenerator()
    {
        _balance = new MonsterBalance(_map);
        int radius = OptionsStorage.ChunkletLookRadius;
        bool hasMonsters = Globals.MobType == MobType.Normal;
        _creatureMaxCount = GetCap(radius, 20f);
        _monsterMaxCount = hasMonsters ? GetCap(radius, 70f) : 0;
        Logger.Log($"Chunk Load: {radius}", $" Friendly Max: {_creatureMaxCount}", $"_aggressiveMaxCount: {_monsterMaxCount}");
        TimeController.Instance?.SubscribeToTicksCustom(PopulateCreatures, CreaturePeriod);
        if (hasMonsters)
            TimeController.Instance?.SubscribeToTicksCustom(PopulateMonsters, MonsterPeriod);
    }

    /// <summary>A new creature is in the world; those that are loaded don't count.</summary>
    public static event Action<Mob>? Spawned;

    /// <summary>Every creature counts from its creation to its destruction, so a game that has ended leaves none.</summary>
    public static void IncrementMobsCount(CreatureType type) => Census[(int)type]++;

    public static void DecrementMobsCount(CreatureType type) => Census[(int)type]--;

    public static int GetMobCountOnMap(CreatureType type) => Census[(int)type];

    public static int GetMaxMobCountOnMap(CreatureType type) => type switch
    {
        CreatureType.Creature => _creatureMaxCount,
        CreatureType.Monster => _monsterMaxCount,
        CreatureType.Hunter => _monsterMaxCount / Share,
        _ => 0,
    };

    /// <summary>Negative when breeding, or loaded chunks, have brought more than the cap, or many kinds of animals live here.</summary>
    public static int GetAvailableGenerationAmount(CreatureType type) => GetMaxMobCountOnMap(type) - GetMobCountOnMap(type);

    /// <summary>Whether there is room under the cap for an entity of that id. Only creatures have a cap.</summary>
    public static bool CanInstantiateMob(string id) =>
        EntityList.GetMobTemplateById(id) is not { } template || GetRoom(template) > 0;

    /// <summary>Puts a creature into the cell that holds a point, whatever the caps and the light say.</summary>
    public static Mob ForceSpawnMob(MobTemplate template, Vector3 position)
    {
        Vector3i cell = Vector3i.Scene2MapPosition(position);
        Vector3 centre = Vector3i.Map2ScenePosition(cell);
        Vector3 shift = Elbowroom.FindShift(Map.Instance!, SpawnPlaces.GetBody(template, centre)) ?? Vector3.Zero;
        return Spawn(template, centre + shift, Map.Instance!.GetChunk(Chunk.ToChunkPosition(cell)));
    }

    /// <summary>
    /// Puts a creature where another one stands: what that has grown into, or its child. Null while there is no room for it.
    /// </summary>
    /// <remarks>The cell's middle won't do: an animal that leans on a fence stands in the fence's own cell, and would get out.</remarks>
    public static Mob? SpawnAt(Mob other, MobTemplate template)
    {
        Map map = Map.Instance!;
        AABB body = SpawnPlaces.GetBody(template, other.NextPosition);
        return Elbowroom.FindShift(map, body) is { } shift && map.IsWayFree(other.BoundingBox.Center, body.Center + shift)
            ? Spawn(template, other.NextPosition + shift, other.Chunk!)
            : null;
    }

    internal static bool IsFarFromPlayer(Vector3i cell) =>
        Player.Instance is { } player && Vector3i.DistanceSquared(cell, player.Position3i) > MinMobGenerationDistanceSqr;

    /// <summary>Tries to place a group into each of the chunks.</summary>
    public void Populate(CreatureType type, IEnumerable<Chunk?> chunks)
    {
        Chunk?[] shuffled = [.. chunks];
        // The first chunks fill the cap, and all creatures would live on the same side of the player.
        Chance.Source.Shuffle(shuffled);
        foreach (Chunk? chunk in shuffled)
            if (chunk is { IsDisposed: false })
                Decorate(chunk, chunk.Randomizer, type);
    }

    /// <summary>Tries to place one group of creatures into a chunk. Every choice is drawn from the given source.</summary>
    public virtual void Decorate(Chunk? chunk, SeededRandom random, CreatureType type)
    {
        if (chunk == null)
            return;
        SpawnListEntry entry = BiomeGenBase.Plains.GetSpawnableList(type)!.GetRandomItemWeighted(random);
        int size = random.Next(entry.MinGroupCount, entry.MaxGroupCount + 1);
        if (random.NextDouble() > 1d / (size * 10) || EntityList.GetMobTemplateById(entry.MobId) is not { } template)
            return;

        _places.Clear();
        for (int attempts = Math.Min(size + 1, GetRoom(template)); attempts > 0; attempts--)
        {
            Vector3i cell = SpawnPlaces.Draw(chunk, random);
            if (IsFarFromPlayer(cell) && SpawnPlaces.Fit(_map, template, cell) is { } place
                && (template.CreatureType != CreatureType.Monster || _balance.HasRoom(cell)))
                _places.Add(place);
        }
        foreach (Vector3 place in _places)
            Spawn(template, place, chunk);
    }

    /// <summary>Leaves the clock: from now on creatures appear in new chunks only.</summary>
    public virtual void Dispose()
    {
        TimeController.Instance?.UnsubscribeFromTicksCustom(PopulateCreatures, CreaturePeriod);
        TimeController.Instance?.UnsubscribeFromTicksCustom(PopulateMonsters, MonsterPeriod);
    }

    private static Mob Spawn(MobTemplate template, Vector3 position, Chunk chunk)
    {
        var mob = (Mob)EntityList.Instance!.Instantiate(template.Id, position, chunk);
        Spawned?.Invoke(mob);
        return mob;
    }

    /// <summary>So many for every 256 loaded chunks; a short view gets more, or it would be empty.</summary>
    private static int GetCap(int lookRadius, float density)
    {
        float boost = lookRadius switch { 1 => 2f, 2 => 1.5f, 3 => 1.25f, _ => 1f };
        int side = 2 * lookRadius + 3;
        return Vector3i.RoundToInt(boost * (side * side / 256f * density));
    }

    /// <summary>
    /// How many more may come. No kind of animal takes another's room: hunters spare sheep, farmers keep cows, and nobody eats cats.
    /// Those at the edge of the loaded land are switched off, and nobody gets to them: as many of them take no room.
    /// </summary>
    private static int GetRoom(MobTemplate template)
    {
        if (template.CreatureType != CreatureType.Creature)
            return GetAvailableGenerationAmount(template.CreatureType);
        int share = _creatureMaxCount / Share;
        Mob[] kin = [.. Map.Instance!.GetEntities<Mob>().Where(mob => mob.Id == template.Id)];
        return share - Math.Max(kin.Count(static mob => mob.Enabled), kin.Length - share);
    }

    private void PopulateCreatures() => Populate(
        CreatureType.Creature, _map.Where(static chunk => chunk?.Chunklets.Any(static chunklet => chunklet.NearPlayer) == true));

    private void PopulateMonsters()
    {
        _balance.ThinOut();
        Populate(CreatureType.Monster, _map);
    }
}
