using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>
/// Keeps room under the monsters' cap for those of the next night. The sun makes it each morning, but doesn't reach the caves, and
/// wolves and spiders bear it: each of the two may only have a third of the cap.
/// </summary>
internal sealed class MonsterBalance(Map map)
{
    private const int Share = 3;

    private static int Cap => MobGenerator.GetMaxMobCountOnMap(CreatureType.Monster);

    /// <summary>Whether one more of a kind may appear in a cell.</summary>
    public bool HasRoom(MobTemplate template, Vector3i cell)
    {
        if (template.CreatureType != CreatureType.Monster)
            return GetAll<PassiveMob>().Count() < Cap / Share;
        return map.CanBlockSeeTheSky(cell)
            || GetAll<EntityMob>().Count(monster => !map.CanBlockSeeTheSky(monster.Position3i)) < Cap / Share;
    }

    /// <summary>
    /// At the edge of the loaded land creatures are switched off: they neither burn nor move on, and more come with each chunk that
    /// is loaded again. Those in the sun die all the same, and so do those who are too many.
    /// </summary>
    public void ThinOut()
    {
        Kill(GetSleepers<EntityMob>().Where(static monster => LightComputer.GetBlockLightLevel(monster.Position3i) == LightComputer.MaxLight));
        Kill(GetSleepers<EntityMob>().Take(GetAll<EntityMob>().Count() - Cap));
        Kill(GetSleepers<PassiveMob>().Take(GetAll<PassiveMob>().Count() - Cap / Share));
    }

    private static void Kill(IEnumerable<Mob> mobs)
    {
        foreach (Mob mob in mobs.ToList())
            mob.DamageEntity(mob.Health, null);
    }

    private IEnumerable<T> GetSleepers<T>() where T : Mob =>
        GetAll<T>().Where(static mob => !mob.Enabled && MobGenerator.IsFarFromPlayer(mob.Position3i));

    private IEnumerable<T> GetAll<T>() where T : Mob => map.SelectMany(static chunk => chunk?.Entities ?? []).OfType<T>();
}
