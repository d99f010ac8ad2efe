using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.World;

namespace Bench;

/// <summary>A house with its garden, a tree, a rock and a barn, on flat land and in any of eight turns and mirrorings.</summary>
/// <remarks>Points in it are told from a digit of the drawing, or from its A: x to the right, y up from the ground, z ahead.</remarks>
internal sealed class Yard(Map map, Vector3i middle)
{
    /// <summary>Seen from above. Whoever stands on a digit or on the A looks up the page.</summary>
    private static readonly string[] Drawing =
    [
        "............lll............",
        ".#########.llLll...........",
        ".#c_sss_c#.lLTLl...........",
        ".#_______#.llLll...........",
        ".#_______#..lll............",
        ".#_______#......rrr6rrr....",
        ".#cw___fs#...3..rrrrrrr....",
        ".##o#D#o##......rrrrrrr....",
        ".,*,............rrrrrrr....",
        "..***.***.......rrrrrrr....",
        "..***.***.......rrrrrrr....",
        ".....1..........rrrrrrr....",
        ".......2........rrr5rrr....",
        "...........................",
        ".#####D###.........4.......",
        ".#D###D###.................",
        "...........................",
        "...........................",
        ".7.........................",
        "...........................",
        "...........................",
        "..................8........",
        "...........................",
        ".rrrrrrr...................",
        ".r.....r...................",
        ".r.....r..~~~~~..==..==..==",
        ".r.....r..~~~~~..==..==..==",
        ".r.....r..~~~~~..==..==..==",
        ".r.....r...................",
        ".rrr9rrr....0...A..........",
    ];

    private Vector3 _right;
    private Vector3 _ahead;
    private Vector3 _origin;

    public bool IsMirrored { get; private set; }

    /// <summary>Builds the yard, or mends it, and puts the player on a digit.</summary>
    public void Build(int turn, char place)
    {
        IsMirrored = turn >= 4;
        _ahead = (turn % 4) switch { 0 => Vector3.UnitZ, 1 => Vector3.UnitX, 2 => -Vector3.UnitZ, _ => -Vector3.UnitX };
        _right = Vector3.Cross(Vector3.UnitY, _ahead) * (IsMirrored ? -1f : 1f);
        _origin = Vector3i.Map2ScenePosition(middle);
        Vector3 start = default;
        for (int row = 0; row < Drawing.Length; row++)
            for (int column = 0; column < Drawing[row].Length; column++)
            {
                var ground = new Vector3(column - Drawing[row].Length / 2, 0f, Drawing.Length / 2 - row);
                char mark = Drawing[row][column];
                if (mark == place)
                    start = Point(ground);
                for (int y = -8; y < 8; y++)
                    Put(FindBlock(mark, y), FindCell(ground + Vector3.UnitY * y));
            }
        _origin = start;
        Player.Instance!.SetPosition(Point(new Vector3(0f, FindColumn(place).Length - 0.5f, 0f)));
    }

    /// <summary>Where a point of the yard is in the scene. Cells have their middle on whole numbers, so the ground lies at -0.5.</summary>
    public Vector3 Point(Vector3 point) => _origin + _right * point.X + Vector3.UnitY * point.Y + _ahead * point.Z;

    /// <summary>Where a point of the scene is in the yard.</summary>
    public Vector3 Find(Vector3 point) =>
        new(Vector3.Dot(point - _origin, _right), point.Y - _origin.Y, Vector3.Dot(point - _origin, _ahead));

    /// <summary>Which cell of the map a cell of the yard is.</summary>
    public Vector3i FindCell(Vector3 cell) => Vector3i.Scene2MapPosition(Point(cell));

    public bool IsFree(Vector3 cell) => map.GetBlockData(FindCell(cell)).IsEmpty;

    private void Put(byte id, Vector3i cell)
    {
        if (map.GetBlockData(cell).Id == id)
            return;
        if (id == BlockSet.AIR_ID)
            map.RemoveBlock(cell);
        else
            map.SetBlockAndRecompute(new BlockData(id, 0, 0, 0), cell, invokeEvent: true);
    }

    private static byte FindBlock(char mark, int y) => y switch
    {
        -1 => mark == '~' ? BlockSet.FARMLAND_ID : BlockSet.DIRT_WITH_GRASS_ID,
        < 0 => BlockSet.DIRT_ID,
        _ => FindColumn(mark).ElementAtOrDefault(y),
    };

    /// <summary>What stands on the ground there, from below.</summary>
    private static byte[] FindColumn(char mark)
    {
        const byte air = BlockSet.AIR_ID, wall = BlockSet.WOODEN_PLANKS_ID, roof = BlockSet.PAVING_STONE_ID, shelf = BlockSet.BOOKSHELF_ID;
        const byte log = BlockSet.WOOD_ID, leaf = BlockSet.LEAVES_ID, rock = BlockSet.STONE_ID;
        return mark switch
        {
            '#' => [wall, wall, wall, wall, roof],
            'o' => [wall, BlockSet.GLASS_ID, wall, wall, roof],
            'D' => [air, air, wall, wall, roof],
            '_' => [air, air, air, air, roof],
            'c' => [BlockSet.CHEST_ID, air, air, air, roof],
            'w' => [BlockSet.WORK_BENCH_ID, air, air, air, roof],
            'f' => [BlockSet.FURNACE_ID, air, air, air, roof],
            's' => [shelf, shelf, air, air, roof],
            'T' => [log, log, log, log, leaf],
            'L' => [air, air, air, leaf, leaf],
            'l' => [air, air, air, leaf],
            'r' or '5' or '6' or '9' => [rock, rock, rock],
            '*' => [BlockSet.FLOWER_ID],
            ',' => [BlockSet.GRASS_ID],
            '=' => [BlockSet.DIRT_ID],
            _ => [],
        };
    }
}
