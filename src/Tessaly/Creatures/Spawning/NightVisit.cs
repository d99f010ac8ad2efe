using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>Once in twenty nights a monster that sees the sleeper comes to the bed.</summary>
public static class NightVisit
{
    private const int NightsPerVisit = 20;
    private const double HiddenSeconds = 2d;

    /// <summary>Whether a monster comes. It stands a few blocks from the bed when the sleep is over.</summary>
    public static bool NeedToWakeUp(Map map, Player sleeper)
    {
        if (!Chance.OneIn(NightsPerVisit) || sleeper.Chunk is not { } home || GetFirstAggressiveMob(map, sleeper) is not { } monster)
            return false;
        (int dx, int dz) = (home.Randomizer.Next(3, 10), home.Randomizer.Next(3, 10));
        Vector3 place = sleeper.Position + new Vector3(dx, 0f, dz);
        Vector3i cell = Vector3i.Scene2MapPosition(place);
        if (map.GetChunk(Chunk.ToChunkPosition(cell)) is not { IsStub: false } chunk)
            return false;
        Vector3i column = Chunk.ToLocalPosition(cell);
        place.Y = chunk.GetHeight(column.X, column.Z);
        Logger.Log(Logger.LogComponents.Mobs, "Moving: ", monster.SceneObject.Name);
        Logger.Log(Logger.LogComponents.Mobs, $"DeltaX: {dx}; DeltaY: {place.Y}; DeltaZ: {dz}");
        monster.SetPosition(chunk, place);
        monster.Disable();
        map.DelayedStart(monster.Enable, Wait.Seconds(HiddenSeconds));
        return true;
    }

    private static EntityMob? GetFirstAggressiveMob(Map map, Player sleeper) =>
        map.GetEntities<EntityMob>().FirstOrDefault(monster => monster.EntitySenses.CanSee(sleeper));
}
