/*
 * Sends each attacker at a player in a prepared spot and checks whether the player is hurt in
 * time. Places pairs the name of a spot with the player's height and the expected result, and
 * Build turns the same name into blocks. Each combination of attacker and start gets its own
 * Pasture, so that no damage or block carries over. Two more tests cover a doorway and a floor
 * between attacker and player.
 */
using Tessaly.Blocks;
using Tessaly.Creatures;

namespace Tessaly.Tests.Creatures;

/// <summary>Whom the kinds that strike by touch get at, and what keeps them off.</summary>
[Collection(ApplicationCollection.Name)]
public sealed class ReachTests
{
    private const byte Stone = BlockSet.STONE_ID;
    private static readonly string[] Attackers = ["Zombie", "Wolf", "Spider"];

    // Where a straight way used to end within a block of the player, and out of reach.
    private static readonly (float X, float Z)[] Starts = [(5f, 0f), (0f, -5f)];

    /// <summary>
    /// The height must fit what Build makes of the name: 1 on top of the step, -1 in the hole, -0.5
    /// on the slab. A name without a case in Build, such as "the open", leaves the land as it is.
    /// </summary>
    public static TheoryData<string, float, bool> Places => new()
    {
        { "the open", 0f, true },
        { "a step", 1f, true },
        { "a hole", -1f, true },
        { "half a hole", -0.5f, true },
        { "a pillar at a corner", 0f, true },
        { "a cell", 0f, false },
    };

    [Theory]
    [MemberData(nameof(Places))]
    public void An_attacker_neither_stands_idle_beside_the_player_nor_strikes_through_stone(string place, float height, bool isReached)
    {
        foreach (string kind in Attackers)
            foreach ((float x, float z) in Starts)
            {
                using var land = new Pasture();
                land.MakeNight();
                Build(land, place);
                land.Player.SetPosition(new Vector3(0.19f, Pasture.Ground + height, 0.19f));
                land.Put(kind, x, z);
                // Ends with the first wound or after 250 ticks. For the cell the whole time has to
                // pass without one.
                for (int tick = 0; tick < 250 && land.Player.Health == 20; tick++)
                    land.Tick();
                Assert.True(land.Player.Health < 20 == isReached, $"{kind} from {x}, {z}: {land.Player.Health}");
            }
    }

    [Theory]
    [InlineData(-1.5f)]
    [InlineData(-0.5f)]
    [InlineData(0.5f)]
    [InlineData(1.5f)]
    public void A_zombie_comes_in_through_a_doorway(float x)
    {
        // The doorway is one cell wide, so the player stands a little to either side of its middle
        // while the zombie starts off its axis.
        foreach (float playerX in new[] { -0.2f, 0f, 0.2f })
        {
            using var land = new Pasture();
            land.MakeNight();
            land.Fill(Stone, (-4, 4), (0, 2), (0, 0));
            land.Clear((0, 0), (0, 1), (0, 0));
            land.Player.SetPosition(new Vector3(playerX, Pasture.Ground, 3f));
            land.Put<Zombie>(x, -4f);
            land.TickUntil(() => land.Player.Health < 20, limit: 300);
        }
    }

    [Fact]
    public void A_spider_does_not_strike_through_the_floor()
    {
        using var land = new Pasture();
        land.MakeNight();
        // Hollows out layer -2 and leaves layer -1 as the floor between the spider and the player.
        land.Clear((-6, 6), (-2, -2), (-6, 6));
        Spider spider = land.Put<Spider>(3f, 0f, height: -2f);
        land.Tick(200);
        // The spider must also still be below, since full health would prove nothing if it had
        // left the hollow.
        Assert.Equal((20, true), (land.Player.Health, spider.NextPosition.Y < Pasture.Ground - 1f));
    }

    private static void Build(Pasture land, string place)
    {
        switch (place)
        {
            case "a step":
                land.Fill(Stone, (0, 0), (0, 0), (0, 0));
                break;
            case "a hole":
                land.Clear((0, 0), (-1, -1), (0, 0));
                break;
            case "half a hole":
                // The slab takes the place of a ground block, so the surface sinks by half a
                // block.
                land.Fill(BlockSet.SLAB_ID, (0, 0), (-1, -1), (0, 0));
                break;
            case "a pillar at a corner":
                land.Fill(Stone, (1, 1), (0, 2), (-1, -1));
                break;
            case "a cell":
                // First a solid block of three by three by three, then a space two high in its
                // middle, which leaves walls and a roof. In the other order the space would be
                // filled again.
                land.Fill(Stone, (-1, 1), (0, 2), (-1, 1));
                land.Clear((0, 0), (0, 1), (0, 0));
                break;
        }
    }
}
