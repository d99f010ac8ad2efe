/*
 * Checks the life of farm animals: feeding, love, birth, growing up, shearing, milking, following
 * food and fleeing. The tests put animals on a Pasture, often set InLove or GrowingAge directly to
 * skip the waiting, and then run ticks. A negative GrowingAge marks a child and rises to 0, while
 * parents get a positive one after a birth that falls again. Growing up replaces the child with a
 * new adult object, so tests must look the animal up again through Pasture.All.
 */
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;

namespace Tessaly.Tests.Creatures;

[Collection(ApplicationCollection.Name)]
public sealed class FarmTests : IDisposable
{
    private readonly Pasture _land = new();

    public void Dispose() => _land.Dispose();

    [Fact]
    public void Food_from_the_hand_costs_one_item_gives_love_and_never_hurts()
    {
        ItemStack wheat = Pasture.Hold(BlockSet.Wheat, 5);
        Cow cow = _land.Put<Cow>(3f, 0f);
        Calf calf = _land.Put<Calf>(-3f, 0f);
        foreach (Cow hit in new[] { cow, cow, calf })
            hit.DamageEntity(1, _land.Player);
        // Three hits cost one wheat: the first puts the cow in love, the second finds it in love
        // already, and the calf takes none. None of them does damage.
        Assert.Equal((4, 600, 10, 0, 6), (wheat.StackSize, cow.InLove, cow.Health, calf.InLove, calf.Health));
        Assert.True(cow.Model.Hearts.IsPlaying);
        // A hit without an attacker is a real one although the player still holds wheat; it ends
        // the love and takes 10 health to 9.
        cow.DamageEntity(1, null);
        Assert.Equal((4, 0, 9), (wheat.StackSize, cow.InLove, cow.Health));

        Pasture.Hold(BlockSet.Carrot);
        // A carrot is no food for a cow, so this hit hurts like any other.
        cow.DamageEntity(1, _land.Player);
        Assert.Equal((0, 8, false), (cow.InLove, cow.Health, cow.Model.Hearts.IsPlaying));
    }

    [Theory]
    [InlineData("Pig", "Pig", "Piglet")]
    [InlineData("Sheep", "Sheep", "Lamb")]
    [InlineData("Chicken", "Chicken", "Chick")]
    [InlineData("Horse", "Horse", "Foal")]
    [InlineData("Turkey", "Turkey", "Turkey")]
    [InlineData("Cow", "Horse", null)]
    public void Two_of_a_kind_in_love_have_one_child_that_grows_into_their_kind(string first, string second, string? young)
    {
        AnimalEntity[] parents = [(AnimalEntity)_land.Put(first, 4f, 8f), (AnimalEntity)_land.Put(second, 9f, 8f)];
        parents[0].InLove = parents[1].InLove = 600;
        _land.Tick(300);
        // SingleOrDefault throws if there is more than one child and gives null for the cow and
        // the horse, which have none.
        AnimalEntity? child = Pasture.All<AnimalEntity>().Except(parents).SingleOrDefault();
        Assert.Equal(young, child?.Id);
        if (child == null)
            return;
        // The child starts at -24000 and the parents at 6000, each moving one step per tick
        // towards 0, so 300 ticks bound both ranges.
        Assert.InRange(child.GrowingAge, -24000, -23700);
        Assert.All(parents, static parent => Assert.InRange(parent.GrowingAge, 5700, 6000));
        int skin = child.MetaData;
        Assert.Contains(skin, parents.Select(static parent => parent.MetaData));

        // One step before adulthood. The skin was kept in a local because the child object is
        // about to be replaced.
        child.GrowingAge = -1;
        _land.Tick(2);
        Assert.Equal(skin, Pasture.All<AnimalEntity>().Except(parents).Single().MetaData);
        Assert.Equal([first, first, first], Pasture.All<Mob>().Where(static mob => !mob.IsChild).Select(static mob => mob.Id));
        Assert.Equal(3, MobGenerator.GetMobCountOnMap(parents[0].CreatureType));
    }

    [Theory]
    [InlineData(-5000, "Calf", -3800)]
    [InlineData(-1200, "Cow", 0)]
    [InlineData(-500, "Cow", 0)]
    public void Grass_makes_a_child_grow(int age, string kind, int newAge)
    {
        Calf calf = _land.Put<Calf>(5f, 5f);
        calf.GrowingAge = age;
        calf.EatGrassBonus();
        Cow cow = Assert.Single(Pasture.All<Cow>());
        // Grass adds 1200 and stops at 0: -5000 becomes -3800, while -500 would reach 700 and
        // gives 0. The change into a Cow needs no tick.
        Assert.Equal((kind, newAge), (cow.Id, cow.GrowingAge));
    }

    [Fact]
    public void A_foal_that_grows_up_at_the_wall_stays_in_its_stable()
    {
        _land.Fill(BlockSet.STONE_ID, (3, 8), (0, 2), (3, 8));
        // Hollows out 4 × 4 × 3 cells and leaves a wall one block thick. Cell 21, for example,
        // gives X -5, Y 65, Z 5. X is negative because Remove takes map coordinates, which run
        // against the scene's X.
        for (int cell = 0; cell < 4 * 4 * 3; cell++)
            _land.World.Remove(-4 - cell % 4, 64 + cell / 16, 4 + cell / 4 % 4);
        _land.Put<Foal>(4f, 4f).GrowingAge = -1;
        for (int i = 0; i < 1500; i++)
        {
            _land.Tick();
            // Checked on every tick, as a horse could be stuck in the wall for only a moment.
            Assert.Empty(_land.World.Map.GetAllCollidingBoundingBoxes(Assert.Single(Pasture.All<Horse>()).BoundingBox));
        }
    }

    /// <summary>A fence is thin: whoever leans on it stands in its cell, whose middle lies half outside.</summary>
    [Theory]
    [InlineData("Piglet")]
    [InlineData("Lamb")]
    [InlineData("Calf")]
    [InlineData("Chick")]
    [InlineData("Foal")]
    public void An_animal_that_leans_on_its_fence_grows_up_and_has_children_inside(string kind)
    {
        _land.Fill(BlockSet.FenceId, (6, 6), (0, 0), (0, 10));
        float width = EntityList.GetMobTemplateById(kind)!.Width;
        ((AgeableEntity)_land.Put(kind, 5.93f - width / 2f, 5f)).GrowingAge = -1;
        _land.Tick();
        AgeableEntity adult = Assert.Single(Pasture.All<AgeableEntity>());
        Assert.False(adult.IsChild);
        AgeableEntity child = adult.CreateChild(adult)!;
        // An edge beyond 5.94 would mean that the adult or the child was pushed into or through
        // the fence.
        Assert.All([adult, child], static animal => Assert.InRange(animal.BoundingBox.MaxX, 5.5f, 5.94f));
    }

    [Fact]
    public void A_foal_in_a_narrow_stall_stays_one_until_there_is_room_for_a_horse()
    {
        _land.Fill(BlockSet.STONE_ID, (3, 6), (0, 2), (3, 6));
        _land.Clear((4, 4), (0, 1), (4, 4));
        _land.Put<Foal>(4f, 4f).GrowingAge = -1;
        _land.Tick(100);
        // A Foal is also a Horse, so the query finds both; IsType accepts only the exact class.
        Assert.IsType<Foal>(Assert.Single(Pasture.All<Horse>()));
        _land.Clear((4, 5), (0, 1), (4, 5));
        // Nothing sets the age again: the foal must retry by itself once the stall is two cells
        // wide.
        _land.Tick(25);
        Assert.IsType<Horse>(Assert.Single(Pasture.All<Horse>()));
    }

    [Fact]
    public void A_shorn_sheep_has_no_wool_to_give_until_it_has_grazed()
    {
        _land.Fill(BlockSet.DIRT_WITH_GRASS_ID, (-31, 16), (-1, -1), (-16, 31));
        Sheep sheep = _land.Put<Sheep>(-8f, 8f);
        ItemStack shears = Pasture.Hold(BlockSet.SHEARS_ID);
        Assert.False(shears.OnItemUse(_land.World.Map, _land.Put<Lamb>(8f, -8f)));
        Pasture.All<Lamb>()[0].Dispose();
        Assert.True(shears.OnItemUse(_land.World.Map, sheep));
        Assert.False(shears.OnItemUse(_land.World.Map, sheep));
        Assert.InRange(Pasture.Lying(BlockSet.WOOL_ID), 1, 3);
        // Loot is checked as well as the shears, so killing a shorn sheep gives no second wool.
        Assert.Empty(sheep.GetLoot());

        _land.TickUntil(() => !sheep.IsSheared, limit: 30000);
        // The ground must still be grass when the wool is back, so grazing does not use it up.
        Assert.Equal(BlockSet.DIRT_WITH_GRASS_ID, _land.World.Map.GetBlockData(sheep.Position3i + Vector3i.Down).Id);
    }

    [Fact]
    public void A_cow_fills_a_bucket()
    {
        ItemStack bucket = Pasture.Hold(BlockSet.BucketEmpty);
        Assert.False(bucket.OnItemUse(_land.World.Map, _land.Put<Pig>(3f, 0f)));
        Assert.True(bucket.OnItemUse(_land.World.Map, _land.Put<Cow>(-3f, 0f)));
        // Read from the inventory, since filling may put another stack in the hand than the one in
        // the local.
        Assert.Equal(BlockSet.BucketMilk, _land.Player.Inventory.CurrentItem!.ItemId);
    }

    [Fact]
    public void An_animal_follows_its_food_and_a_child_follows_the_animal()
    {
        Pasture.Hold(BlockSet.Carrot);
        Pig pig = _land.Put<Pig>(0f, 9f);
        Chick chick = _land.Put<Chick>(0f, 13f);
        _land.Tick(250);
        Assert.InRange(MathF.Sqrt(pig.GetDistanceSqrToEntity(_land.Player)), 2f, 2.5f);
        // They started 4 apart and the pig has walked about 7, so the chick must have come along,
        // though the pig is not of its kind.
        Assert.InRange(MathF.Sqrt(chick.GetDistanceSqrToEntity(pig)), 0f, 4f);
    }

    [Fact]
    public void A_hurt_animal_runs_for_five_seconds()
    {
        Pig pig = _land.Put<Pig>(0f, 2f);
        _land.Tick(3);
        pig.DamageEntity(1, _land.Player);
        _land.TickUntil(() => pig.SpeedModifier == 2f, limit: 3);
        // TickUntil returns the ticks it ran; 100 are five seconds at 20 ticks a second.
        Assert.Equal(100, _land.TickUntil(() => pig.SpeedModifier == 1f));
        // The distance is squared, so 25 means more than 5 blocks from the player.
        Assert.True(pig.GetDistanceSqrToEntity(_land.Player) > 25f);
    }

    [Fact]
    public void A_chicken_survives_any_fall_and_lays_within_ten_minutes()
    {
        // Keeps the player far from the egg, which would otherwise be picked up before Lying could
        // count it.
        _land.Player.SetPosition(new Vector3(0f, 100f, 0f));
        _land.Player.IsGravity = false;
        Chicken chicken = _land.Put<Chicken>(8f, 8f, height: 30f);
        _land.TickUntil(static () => Pasture.Lying(BlockSet.Egg) == 1, limit: 12000);
        Assert.Equal(chicken.MaxHealth, chicken.Health);
    }
}
