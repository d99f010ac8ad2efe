/*
 * Changes land at random around the corner where four chunks meet, then has PlainLight.FindFault
 * go over the map and expects null. One test keeps building in a single game between saves, walks
 * and scene changes, while the other enters a room and receives one page of block changes. Both
 * draw from a seeded Random, so adding, dropping or reordering a draw turns every later one into a
 * different case.
 */
using Protocol;
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.Menus;
using Tessaly.World;
using Xunit.Abstractions;
using static Tessaly.Tests.ScriptedServer;

namespace Tessaly.Tests.Online;

/// <summary>Whoever sees a building, and on whatever day: it has the light that its blocks ask for.</summary>
public sealed class SameLightTests(ITestOutputHelper output) : OnlineTest(output)
{
    /// <summary>
    /// Zero is listed three times, so about 3 of 11 draws give it, and Build then removes blocks
    /// instead of placing them.
    /// </summary>
    private static readonly byte[] Materials =
    [
        0, 0, 0, BlockSet.STONE_ID, BlockSet.STONE_ID, BlockSet.GLASS_ID, BlockSet.LEAVES_ID, BlockSet.WATER_ID,
        BlockSet.SLAB_ID, BlockSet.TORCH_ID, BlockSet.GLOW_STONE_ID,
    ];

    [Theory]
    [InlineData(GameType.Creative, 3, 1)]
    [InlineData(GameType.Survival, 6, 2)]
    public void The_light_of_a_building_outlasts_saves_walks_and_kills(GameType gameType, int farthestChunk, int seed)
    {
        var random = new Random(seed);
        Game.Enter("Home", gameType, MapType.Random);
        Vector3i home = Game.Player.Position3i, site = FindSite(home);
        for (int i = 0; i < 12; i++)
        {
            Build(random, site, 4);
            if (random.Next(2) == 0)
                Game.Game.AutoSaver!.SaveSoon();
            // The land that comes next to this was not there when it changed.
            Build(random, site + new Vector3i(random.Next(-3, 4), 0, random.Next(-3, 4)) * Chunk.SizeX, 4);
            // A draw of 3 matches no case, so about a quarter of the rounds build on without a
            // break.
            switch (random.Next(4))
            {
                case 0:
                    // With farthestChunk 3 this goes 2 or 3 chunks away along X and 0 to 2 along
                    // Z.
                    GoTo(home + new Vector3i(random.Next(2, farthestChunk + 1) * Chunk.SizeX, 0, random.Next(3) * Chunk.SizeX));
                    GoTo(home);
                    break;
                case 1:
                    Game.SaveAndLeave();
                    Game.Enter("Home");
                    break;
                case 2:
                    // As after a kill, nothing more is saved.
                    Scenes.Load(MenuScene.Name);
                    Game.Enter("Home", gameType, MapType.Random);
                    break;
            }
        }
        Game.WaitFor("the end of all work", static () => ThreadProcessor.Instance is { IsIdle: true });
        Assert.Null(PlainLight.FindFault(Game.Map));
    }

    [Theory]
    [InlineData(40, 3)]
    [InlineData(400, 4)]
    public void Whoever_joins_a_room_late_sees_it_in_its_own_light(int changes, int seed)
    {
        var random = new Random(seed);
        EnterRoom(mapType: MapType.Random);
        Vector3i site = FindSite(Game.Player.Position3i);
        BlockInfo[] blocks =
        [
            .. Enumerable.Range(0, changes).Select(_ =>
            {
                // There are 12 * 10 * 12 = 1440 cells to draw from, so 400 changes all but surely
                // name some cell twice.
                Vector3i cell = site + new Vector3i(random.Next(-6, 6), random.Next(-6, 4), random.Next(-6, 6));
                return BlockInfo.At(cell.X, cell.Y, cell.Z, Materials[random.Next(Materials.Length)], 0);
            }),
        ];
        Receive(Page(blocks));
        Assert.Null(PlainLight.FindFault(Game.Map));
    }

    /// <summary>The ground where four chunks meet.</summary>
    private Vector3i FindSite(Vector3i near)
    {
        // The shift rounds down below zero too: X = -1 lies in chunk -1, where a division would
        // give chunk 0.
        Vector3i corner = new((near.X >> Chunk.SizeXBits) * Chunk.SizeX, 0, (near.Z >> Chunk.SizeZBits) * Chunk.SizeZ);
        return corner with { Y = LightComputer.GetHeightFromHeightMap(corner) };
    }

    private void Build(Random random, Vector3i site, int count)
    {
        for (int i = 0; i < count; i++)
        {
            // Corners start at -6 to 3 from the site, so the boxes fall on both sides of the chunk
            // borders.
            Vector3i corner = site + new Vector3i(random.Next(-6, 4), random.Next(-8, 4), random.Next(-6, 4));
            byte id = Materials[random.Next(Materials.Length)];
            foreach (Vector3i cell in new Bounds3i(corner, corner + new Vector3i(random.Next(5), random.Next(3), random.Next(5))))
                if (id == 0)
                    Game.Map.RemoveBlock(cell);
                else
                    Game.Place(id, cell);
        }
    }

    /// <summary>
    /// The position is set again at each check, which holds the player at the cell until the chunks
    /// around it are present.
    /// </summary>
    private void GoTo(Vector3i cell) => Game.WaitFor("the land there", () =>
    {
        Game.Player.SetPosition(cell);
        return Vector2i.Directions.All(side => Game.Map.IsChunkPresent(Chunk.ToChunkPosition(cell) + side));
    });
}
