/*
 * Checks what becomes of eggs and spawners that the player throws: they fly along a ray, end at a
 * wall or a creature, and may leave young creatures there. Each test lays its own Pasture, puts a
 * stack into the hand with Hold, calls OnItemUse with a ray from the eyes and lets the land tick.
 */
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;

namespace Tessaly.Tests.Creatures;

[Collection(ApplicationCollection.Name)]
public sealed class ThrowTests
{
    private static readonly Vector3 Eyes = new(0f, 65f, 0f);

    [Theory]
    [InlineData(GameType.Survival, BlockSet.Egg, "Chicken", 4, 2)]
    [InlineData(GameType.Creative, BlockSet.Egg, "Chicken", 0, 3)]
    [InlineData(GameType.Creative, BlockSet.MobSpawnerId, "Sheep", 1, 3)]
    public void What_is_thrown_at_a_wall_hatches_before_it(GameType gameType, byte item, string kind, int hatched, int left)
    {
        using var land = new Pasture(gameType);
        land.Fill(BlockSet.STONE_ID, (0, 0), (0, 2), (4, 4));
        ItemStack stack = Pasture.Hold(item, 3);
        // Fixed dice give the same brood in each run: four from an egg in survival, none in
        // creative.
        Chance.Source = new LowDice();
        stack.OnItemUse(land.World.Map, new Ray(Eyes, Vector3.UnitZ));
        land.Tick();
        Assert.Empty(Pasture.All<ThrowableEntity>());
        Assert.Equal((hatched, left), (Pasture.All<Mob>().Count, stack.StackSize));
        Assert.All(Pasture.All<Mob>(), mob => Assert.Equal((kind, new Vector3i(0, 65, 3)), (mob.Id, mob.Position3i)));
    }

    [Fact]
    public void A_creature_that_is_hit_takes_no_harm_but_knows_who_threw()
    {
        using var land = new Pasture();
        Horse horse = land.PutMindless<Horse>(0f, 8f);
        // A throw that missed the horse would end at this wall and could hatch there too, so the
        // revenge target is what proves the hit.
        land.Fill(BlockSet.STONE_ID, (-1, 1), (0, 2), (10, 10));
        Pasture.Hold(BlockSet.MobSpawnerId).OnItemUse(land.World.Map, new Ray(Eyes, Vector3.UnitZ));
        land.TickUntil(static () => Pasture.All<Sheep>().Count == 1, limit: 10);
        Assert.Equal((horse.MaxHealth, land.Player), (horse.Health, horse.RevengeTarget));
    }

    [Theory]
    [InlineData(0f, 1f, 1f)]
    [InlineData(0f, 0f, 0f)]
    public void Nothing_flies_for_ever(float x, float y, float z)
    {
        using var land = new Pasture();
        // The zero vector stays zero here instead of becoming NaN, so that egg starts without a
        // direction and must still end.
        Pasture.Hold(BlockSet.Egg).OnItemUse(land.World.Map, new Ray(Eyes, new Vector3(x, y, z).NormalizedOrZero()));
        EggEntity egg = Assert.Single(Pasture.All<EggEntity>());
        land.TickUntil(() => egg.IsDestroyed, limit: 100);
    }
}
