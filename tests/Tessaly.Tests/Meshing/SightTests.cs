/*
 * Checks which sides of a chunklet can be seen from which others, first on hand-made cells and
 * then in a running game. Passages.Find takes 256 columns of 16 bits, indexed by x << 4 | y with z
 * as the bit, where a set bit is open. GetExits takes a mask of sides entered and returns the
 * sides reached.
 */
using Tessaly.Foundation;
using Tessaly.Meshing;
using Tessaly.World;
using Xunit.Abstractions;

namespace Tessaly.Tests.Meshing;

[Collection(ApplicationCollection.Name)]
public sealed class SightTests(ITestOutputHelper output)
{
    private const int Front = 0, Back = 1, Low = 2, High = 3, Top = 4, Bottom = 5;

    [Fact]
    public void One_sees_through_a_bent_tunnel_but_not_through_a_wall()
    {
        var tunnel = new ushort[256];
        for (int x = 0; x <= 8; x++)
            tunnel[x << 4 | 5] = 1 << 7;
        // The tunnel enters at x = 0, y = 5 and turns upwards at x = 8, so it joins Low and Top.
        for (int y = 5; y < 16; y++)
            tunnel[8 << 4 | y] = 1 << 7;
        Passages passages = Passages.Find(tunnel);
        Assert.Equal(1 << Low | 1 << Top, passages.GetExits(1 << Low));
        // Front is closed and adds nothing to what Top reaches.
        Assert.Equal(1 << Low | 1 << Top, passages.GetExits(1 << Top | 1 << Front));
        Assert.Equal(0, passages.GetExits(1 << High | 1 << Bottom));

        var wall = new ushort[256];
        Array.Fill(wall, (ushort)0xFFFF);
        for (int y = 0; y < 16; y++)
            wall[6 << 4 | y] = 0;
        passages = Passages.Find(wall);
        Assert.Equal(Passages.AllSides & ~(1 << High), passages.GetExits(1 << Low));
        // Back touches both halves, so together they reach all sides.
        Assert.Equal(Passages.AllSides, passages.GetExits(1 << Back));
    }

    [Fact]
    public void A_closed_cave_is_passed_over_until_a_shaft_leads_down_to_it()
    {
        using var game = new TestGame(output);
        game.Enter("Home");
        Vector3i ground = game.FindGround(12, 0);
        Vector3i cave = ground + new Vector3i(0, -8, 0);
        Dig(cave);
        WaitForWorkers();
        ChunkletGO shown = game.Map.GetChunkletData(Chunklet.ToChunkletPosition(cave)).ChunkletGo!;
        // The cave has a mesh, so being hidden isn't just a matter of being empty.
        Assert.False(shown.IsEmpty);
        Assert.True(IsHidden());

        for (int y = ground.Y; y > cave.Y; y--)
            Dig(cave with { Y = y });
        WaitForWorkers();
        Assert.False(IsHidden());

        bool IsHidden() => shown.SceneObject.Get<MeshRenderer>()!.IsHidden;

        void Dig(Vector3i cell) => game.Game.DigBlock(game.Map.GetBlock(cell), cell, light: 1f);

        void WaitForWorkers()
        {
            game.Step(2);
            game.WaitFor("the meshes", static () => ThreadProcessor.Instance is { IsIdle: true });
            game.Step(2);
        }
    }
}
