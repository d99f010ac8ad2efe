using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>
/// Keeps room under the monsters' cap for those whom the player meets at night. The sun makes it each morning, but doesn't reach the
/// caves, and some stray to the edge of the loaded land, where nobody gets to. Each of the two may only have a third of the cap.
/// </summary>
internal sealed class MonsterBalance(Map map)
{
    private const int Share = 3;

    private static int Cap => MobGenerator.GetMaxMobCountOnMap(CreatureType.Monster);

    /// <summary>Whether one more monster may appear in a cell.</summary>
    public bool HasRoom(Vector3i cell) => map.CanBlockSeeTheSky(cell) || GetCovered().Count() < Cap / Share;

    /// <summary>
    /// At the edge of the loaded land creatures are switched off: they neither burn nor move on, and more come with each chunk that
    /// is loaded again. Those in the sun die all the same, and so do those who are too many.
    /// </summary>
    public void ThinOut()
    {
        foreach (EntityMob monster in GetSleepers<EntityMob>().Where(IsInTheSun).ToList())
            monster.DamageEntity(monster.Health, null);
        Remove(GetSleepers<EntityMob>(), Math.Max(GetSleepers<EntityMob>().Count() - Cap / Share, GetAll<EntityMob>().Length - Cap));
        Remove(GetSleepers<PassiveMob>(), -MobGenerator.GetAvailableGenerationAmount(CreatureType.Hunter));
        EmptyCaves();
    }

    /// <summary>
    /// Monsters of the night also fall and walk into caves, where no sun ends them, and ever fewer would roam above. They go where
    /// nobody sees it, and at night not from the player's door.
    /// </summary>
    private void EmptyCaves()
    {
        List<EntityMob> covered = [.. GetCovered()];
        Remove(covered.Where(monster => IsHidden(monster) && (TimeController.IsDay || IsFarFromPlayer(monster))), covered.Count - Cap / Share);
    }

    private static void Remove(IEnumerable<Mob> mobs, int count)
    {
        foreach (Mob mob in mobs.Take(count).ToList())
            mob.Vanish();
    }

    private static bool IsInTheSun(Mob mob) => LightComputer.GetBlockLightLevel(mob.Position3i) == LightComputer.MaxLight;

    private static bool IsFarFromPlayer(Mob mob) => MobGenerator.IsFarFromPlayer(mob.Position3i);

    private bool IsHidden(Mob mob) =>
        mob.RecentlyHit == 0 && Player.Instance?.Camera is { } camera && !IsInSight(mob, camera.SceneObject.Position);

    /// <summary>Looks at the corners of the body, at its edges and at its middle.</summary>
    private bool IsInSight(Mob mob, Vector3 eyes)
    {
        Vector3 half = mob.BoundingBox.Size * 0.45f;
        for (int x = -1; x <= 1; x++)
            for (int y = -1; y <= 1; y++)
                for (int z = -1; z <= 1; z++)
                    if (map.IsViewFree(eyes, mob.BoundingBox.Center + half * new Vector3(x, y, z)))
                        return true;
        return false;
    }

    private IEnumerable<EntityMob> GetCovered() => GetAll<EntityMob>().Where(monster => !map.CanBlockSeeTheSky(monster.Position3i));

    private IEnumerable<T> GetSleepers<T>() where T : Mob => GetAll<T>().Where(static mob => !mob.Enabled && IsFarFromPlayer(mob));

    /// <summary>In no order: the first ones go, and those of one side would always be the first.</summary>
    private T[] GetAll<T>() where T : Mob
    {
        T[] all = [.. map.GetEntities<T>()];
        Chance.Source.Shuffle(all);
        return all;
    }
}
