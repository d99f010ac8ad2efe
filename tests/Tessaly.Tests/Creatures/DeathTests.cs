/*
 * Hurts or kills creatures on a Pasture and checks what follows: when the body goes, what loot it
 * leaves, where it lands and what a fall costs. A test puts a mob, calls DamageEntity or lets it
 * drop, runs ticks and reads the mob or the static Pasture queries. xUnit builds the class anew
 * for each case, so no case sees another's Pasture.
 */
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.World;

namespace Tessaly.Tests.Creatures;

[Collection(ApplicationCollection.Name)]
public sealed class DeathTests : IDisposable
{
    private readonly Pasture _land = new();

    public void Dispose() => _land.Dispose();

    [Theory]
    [InlineData(20f, false, 10)]
    [InlineData(10f, false, 110)]
    [InlineData(20f, true, 10)]
    public void The_dead_fall_leave_their_loot_and_near_the_player_their_soul(float distance, bool isSwitchedOff, int ticks)
    {
        Pig pig = _land.PutMindless<Pig>(0f, distance);
        pig.DamageEntity(pig.Health, _land.Player);
        if (isSwitchedOff)
            pig.Disable();
        // The deadly hit takes the pig out of the mob list at once, while its loot falls only when
        // the body goes.
        Assert.Empty(Pasture.All<Mob>());
        Assert.Equal(0, Pasture.Lying(BlockSet.RAW_PORKCHOP_ID));
        Assert.InRange(_land.TickUntil(() => pig.IsDestroyed), ticks, ticks + 2);
        Assert.InRange(Pasture.Lying(BlockSet.RAW_PORKCHOP_ID), 1, 3);
        Assert.Equal(0, MobGenerator.GetMobCountOnMap(CreatureType.Creature));
    }

    [Fact]
    public void A_spider_that_is_killed_in_its_leap_does_not_hang_in_the_air()
    {
        Spider spider = _land.Put<Spider>(5f, 5f, height: 2f);
        spider.Motion = new Vector3(0.3f, 0.3f, 0f);
        spider.DamageEntity(spider.Health, _land.Player);
        _land.Tick(20);
        // X must still be 5, so death stops the sideways 0.3 of the leap as well as the climb.
        Assert.Equal(new Vector3(5f, Pasture.Ground, 5f), spider.NextPosition);
    }

    [Theory]
    [InlineData(3f, 0)]
    [InlineData(3.5f, 1)]
    [InlineData(4f, 1)]
    public void A_fall_of_more_than_three_blocks_hurts(float height, int damage)
    {
        Pig pig = _land.Put<Pig>(5f, 5f, height);
        _land.Tick(20);
        // The height beyond three blocks is rounded up: 3.5 leaves 0.5, which costs 1, just as 4
        // does.
        Assert.Equal(pig.MaxHealth - damage, pig.Health);
    }

    /// <summary>Each item that a kind can leave, as id × the most of it.</summary>
    [Theory]
    [InlineData("Piglet", true, "68×3")]
    [InlineData("Sheep", true, "35×1")]
    [InlineData("Calf", true, "69×3 152×1")]
    [InlineData("Chicken", true, "161×1 163×1")]
    [InlineData("Turkey", true, "161×1")]
    [InlineData("Foal", true, "152×1")]
    [InlineData("Lamb", true, "")]
    [InlineData("Chick", true, "")]
    [InlineData("Spider", true, "172×2 173×1")]
    [InlineData("Spider", false, "172×2")]
    [InlineData("Zombie", true, "70×2 107×1 166×1 168×1")]
    [InlineData("PumpkinHead", false, "86×2")]
    public void Rare_loot_needs_a_recent_hit(string kind, bool isHit, string expected)
    {
        Mob mob = _land.Put(kind, 5f, 5f);
        mob.DamageEntity(1, isHit ? _land.Player : null);
        // Rare items need many rolls to turn up. Groups are sorted by id, so expected strings must
        // list ids in ascending order.
        IEnumerable<string> loot = Enumerable.Range(0, 2000).SelectMany(_ => mob.GetLoot())
            .GroupBy(static stack => stack.ItemId).OrderBy(static item => item.Key)
            .Select(static item => $"{item.Key}×{item.Max(static stack => stack.StackSize)}");
        Assert.Equal(expected, string.Join(' ', loot));
    }
}
