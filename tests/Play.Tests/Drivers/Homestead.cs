/*
 * Builds a fixed farm into the world and tells where its parts are. The constructor clears a plot
 * of 30 by 20 cells, lays the floor and then sets hut, furniture, field and pens on it, with two
 * animals to a pen. Places are reckoned from one corner through At and not read from the map, so
 * they still hold after the world is loaded again. The animals in a pen, however, are looked up
 * afresh from the current map.
 */
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Tests.Play;

/// <summary>A farm on a floor of planks: a hut with a bed, chests, furnaces, a field around water, and a pen for each kind of animal.</summary>
internal sealed class Homestead
{
    private const int Width = 30;
    private const int Depth = 20;
    private const int HutSide = 6;
    private const int PenSide = 7;
    private readonly TestGame _game;
    private readonly Vector3i _corner;

    public Homestead(TestGame game, Vector3i corner)
    {
        _game = game;
        _corner = corner;
        Vector3i water = At(17, 5);
        // Nine by nine cells less the middle one, which is over the water: 80 plants.
        Field = [.. Square(At(13, 1), 9).Where(cell => cell != water)];
        Pens = [new(typeof(Cow), At(1, 12)), new(typeof(Sheep), At(8, 12)), new(typeof(Pig), At(15, 12)), new(typeof(Chicken), At(22, 12))];

        for (int x = 0; x < Width; x++)
            for (int z = 0; z < Depth; z++)
            {
                // From the top down, so that nothing loses its support before it goes.
                for (int height = 6; height >= 0; height--)
                    game.Map.RemoveBlock(At(x, z, height));
                game.Place(BlockSet.WOODEN_PLANKS_ID, At(x, z, -1));
            }
        // Three layers of wall without a door, then a full layer as roof; one gets in by being set
        // on Floor.
        for (int height = 0; height < 4; height++)
            foreach (Vector3i cell in height < 3 ? Rim(At(0, 0, height), HutSide) : Square(At(0, 0, height), HutSide))
                game.Place(BlockSet.STONE_ID, cell);
        game.Place(BlockSet.TORCH_ID, At(1, 1));
        Place(BlockSet.BED_ID, 2, Bed);
        Place(BlockSet.BED_ID, 10, Bed + Vector3i.Forward);
        foreach (Vector3i cell in Chests)
            game.Place(BlockSet.CHEST_ID, cell);
        foreach (Vector3i cell in Furnaces)
            game.Place(BlockSet.FURNACE_ID, cell);
        game.Place(BlockSet.STILL_WATER_ID, water + Vector3i.Down);
        foreach (Vector3i cell in Field)
        {
            // The soil comes first, since the crop stands on it.
            Place(BlockSet.FARMLAND_ID, 7, cell + Vector3i.Down);
            game.Place(BlockSet.CROPS_BLOCK_ID, cell);
        }
        foreach (Pen pen in Pens)
        {
            foreach (Vector3i cell in Rim(pen.Corner, PenSide))
                game.Place(BlockSet.FenceId, cell);
            // Two animals, at x 2 and 4 within the finished fence. Instantiate is given the name
            // of the type, so renaming the class changes what is asked for.
            for (int x = 2; x <= 4; x += 2)
                EntityList.Instance!.Instantiate(pen.Kind.Name, Ground(pen.Corner + new Vector3i(x, 0, 3)));
        }
    }

    public Vector3i Bed => At(2, 2);

    /// <summary>Where one stands in the hut.</summary>
    public Vector3i Floor => At(4, 2);

    public Vector3i Yard => At(9, 7);

    public Vector3i[] Chests => [At(7, 1), At(9, 1), At(11, 1)];

    public Vector3i[] Furnaces => [At(7, 3), At(9, 3)];

    public Vector3i[] Field { get; }

    public Pen[] Pens { get; }

    /// <summary>The middle of a cell's lower side, in the scene.</summary>
    public static Vector3 Ground(Vector3i cell) => Vector3i.Map2ScenePosition(cell) - new Vector3(0f, 0.5f, 0f);

    /// <summary>The animals within a fence, the young ones too.</summary>
    public IEnumerable<AnimalEntity> In(Pen pen) => _game.Map.OfType<Chunk>().SelectMany(static chunk => chunk.Entities).OfType<AnimalEntity>()
        .Where(animal => pen.Kind.IsInstanceOfType(animal) && Square(pen.Corner, PenSide).Contains(
            Vector3i.Scene2MapPosition(animal.NextPosition) with { Y = pen.Corner.Y }));

    private static IEnumerable<Vector3i> Square(Vector3i corner, int side) =>
        from x in Enumerable.Range(0, side) from z in Enumerable.Range(0, side) select corner + new Vector3i(x, 0, z);

    /// <summary>
    /// Keeps the cells on an edge of the square: with side 7, 24 of 49.
    /// </summary>
    private static IEnumerable<Vector3i> Rim(Vector3i corner, int side) => Square(corner, side)
        .Where(cell => cell.X == corner.X || cell.Z == corner.Z || cell.X == corner.X + side - 1 || cell.Z == corner.Z + side - 1);

    /// <summary>
    /// Takes z before height, unlike Vector3i. Height -1 is the floor of planks, 0 the cell on top
    /// of it.
    /// </summary>
    private Vector3i At(int x, int z, int height = 0) => _corner + new Vector3i(x, height, z);

    private void Place(byte id, byte data, Vector3i cell) =>
        _game.Map.SetBlockAndRecompute(new BlockData(id, data, 0, 0), cell, invokeEvent: true);

    /// <summary>A fenced square for one kind of animal.</summary>
    public sealed record Pen(Type Kind, Vector3i Corner);
}
