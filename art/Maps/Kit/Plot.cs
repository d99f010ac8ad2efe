using Tessaly.Blocks;
using Tessaly.Foundation;

namespace Art.Maps;

/// <summary>A world while it is built: its cells in map space, and where the player begins.</summary>
public sealed class Plot
{
    /// <summary>Cells each way: as large as a new creative world.</summary>
    public const int Size = 128;

    private const int GroundLevel = 32;

    private readonly (byte Id, byte Data)[] _cells = new (byte, byte)[Size * Size * Size];

    /// <summary>The middle of the world at ground level. Map space is mirrored, so its right is -x.</summary>
    public Site Middle => new(this, new Vector3i(Size / 2 - 1, GroundLevel, Size / 2), Vector3i.Right, Vector3i.Forward);

    /// <summary>The cell of the player's feet.</summary>
    public Vector3i Start { get; set; }

    /// <summary>The cell in the middle of the first view.</summary>
    public Vector3i Sight { get; set; }

    /// <summary>A cell of each thing that is meant to hang in the air.</summary>
    public List<Vector3i> Hovering { get; } = [];

    public static IEnumerable<Vector3i> Cells =>
        Enumerable.Range(0, Size * Size * Size).Select(i => new Vector3i(i / (Size * Size), i % Size, i / Size % Size));

    /// <summary>Outside the world lies bedrock, which stays as it is.</summary>
    public (byte Id, byte Data) this[Vector3i cell]
    {
        get => Contains(cell) ? _cells[Index(cell)] : (BlockSet.BEDROCK_ID, (byte)0);
        set
        {
            if (Contains(cell))
                _cells[Index(cell)] = value;
        }
    }

    /// <summary>The lowest layer is bedrock in every world, so it counts as outside.</summary>
    public static bool Contains(Vector3i cell) => (uint)cell.X < Size && (uint)cell.Z < Size && cell.Y is > 0 and < Size;

    /// <summary>A cell as a builder names it.</summary>
    public static (int X, int Y, int Z) FromMiddle(Vector3i cell) => (Size / 2 - 1 - cell.X, cell.Y - GroundLevel, cell.Z - Size / 2);

    /// <summary>A whole opaque block, which can carry a torch or a door.</summary>
    public bool IsFirm(Vector3i cell) => BlockSet.Instance[this[cell].Id] is { Transparent: false, Id: not BlockSet.SLAB_ID };

    private static int Index(Vector3i cell) => (cell.X * Size + cell.Z) * Size + cell.Y;
}
