/*
 * Works out the light of the loaded land a second time, by brute force, and compares it with what
 * the map holds. The constructor copies all cells, sets the sources of sky light and block light,
 * spreads both and then lights the half slabs from the finished result. FindFault makes one such
 * object and checks each chunk whose neighbours are loaded. All arrays share their indices: a
 * world position less _corner is the place in each of them.
 */
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Tests.Online;

/// <summary>The light that the blocks of the loaded land ask for, found from nothing else and in the plainest way.</summary>
internal sealed class PlainLight
{
    private readonly Map _map;
    /// <summary>
    /// World position of the array element [0, 0, 0].
    /// </summary>
    private readonly Vector3i _corner;
    private readonly BlockData[,,] _cells;
    private readonly int[,,] _sky;
    private readonly int[,,] _torches;

    private PlainLight(Map map)
    {
        _map = map;
        _corner = Chunk.ToWorldPosition(map.MinChunk, Vector3i.Zero);
        // MinChunk and MaxChunk both belong to the land, hence the added 1: chunks -2 to 2 are
        // five. One factor serves both axes, which takes chunks as long as they are wide.
        Vector2i size = (map.MaxChunk - map.MinChunk + new Vector2i(1, 1)) * Chunk.SizeX;
        _cells = new BlockData[size.X, Chunk.SizeY, size.Z];
        _sky = new int[size.X, Chunk.SizeY, size.Z];
        _torches = new int[size.X, Chunk.SizeY, size.Z];
        for (int x = 0; x < size.X; x++)
            for (int z = 0; z < size.Z; z++)
            {
                bool isOpen = true;
                // Goes down from the top of the column. The first cell that isn't clear ends the
                // open sky for itself and for all below it, which then start at the lowest level
                // and get sky light only from the side by spreading.
                for (int y = Chunk.SizeY - 1; y >= 0; y--)
                {
                    BlockData cell = _cells[x, y, z] = map.GetBlockData(_corner + new Vector3i(x, y, z));
                    isOpen &= cell is { IsTransparent: true, IsStub: false };
                    _sky[x, y, z] = isOpen ? LightComputer.MaxLight : LightComputer.MinLight;
                    _torches[x, y, z] = Math.Max(LightComputer.Emission(cell.Id), (int)LightComputer.MinLight);
                }
            }
        Spread(_sky);
        Spread(_torches);
        // Slabs read the levels around them, so those have to be final. What a slab gets here is
        // not spread into the open cells again.
        LightSlabs(_sky);
        LightSlabs(_torches);
    }

    /// <summary>Says what is wrong with the light of the map, or returns null. Land at the edge of what is loaded is left out.</summary>
    public static string? FindFault(Map map)
    {
        var light = new PlainLight(map);
        int faults = 0;
        string first = "";
        foreach (Chunk? chunk in map)
        {
            // Light may come in from a neighbour that isn't loaded, and then the result here would
            // be no fair measure.
            if (chunk == null || !light.HasAllNeighbours(chunk.Position))
                continue;
            Vector3i from = Chunk.ToWorldPosition(chunk.Position, Vector3i.Zero);
            foreach (Vector3i position in new Bounds3i(from, from + new Vector3i(Chunk.SizeX - 1, Chunk.SizeY - 1, Chunk.SizeZ - 1)))
            {
                BlockData cell = map.GetBlockData(position);
                Vector3i at = position - light._corner;
                (int, int) found = (cell.SkyLight, cell.BlockLight), expected = (light._sky[at.X, at.Y, at.Z], light._torches[at.X, at.Y, at.Z]);
                // The counter stands last in the condition, so it rises only for a real
                // difference, and the text is made only for the first. Cells that let no light in
                // aren't compared.
                if ((cell.IsTransparent || cell.IsPartlyTransparent) && found != expected && faults++ == 0)
                    first = $"{position} with block {cell.Id} has {found} instead of {expected}";
            }
        }
        return faults == 0 ? null : $"{faults} cells: {first}";
    }

    /// <summary>
    /// Diagonal neighbours count too, since light also travels around corners. A missing chunk
    /// outside the map's limits is no obstacle, as there is no land to wait for.
    /// </summary>
    private bool HasAllNeighbours(Vector2i chunk) =>
        Vector2i.Directions.Concat(Vector2i.DiagonalDirections)
            .All(side => _map.IsChunkPresent(chunk + side) || !_map.Limits.Contains(chunk + side));

    /// <summary>A half slab shows the brightest light around it, but for what is below. A covered one also has that of slabs beside it, less one level.</summary>
    private void LightSlabs(int[,,] levels)
    {
        List<Vector3i> slabs = [];
        for (int x = 0; x < levels.GetLength(0); x++)
            for (int y = 0; y < Chunk.SizeY; y++)
                for (int z = 0; z < levels.GetLength(2); z++)
                    if (_cells[x, y, z].IsPartlyTransparent)
                        slabs.Add(new Vector3i(x, y, z));
        // IsClear also drops neighbours outside the arrays, which would otherwise be a bad index.
        // The appended lowest level gives Max a value when no neighbour is clear, as it throws on
        // an empty sequence.
        foreach (Vector3i slab in slabs)
            levels[slab.X, slab.Y, slab.Z] = Vector3i.Directions.Where(static side => side != Vector3i.Down).Select(side => slab + side)
                .Where(IsClear).Select(side => levels[side.X, side.Y, side.Z]).Append(LightComputer.MinLight).Max();
        // Going downwards lets light pass along a row of covered slabs: beside one at 9, a slab at
        // 5 rises to 8, and in the next round it can give 7 to the one after it. The first four
        // entries of Directions are taken for the sides.
        for (int level = LightComputer.MaxLight; level > LightComputer.MinLight + 1; level--)
            foreach (Vector3i slab in slabs.Where(slab => levels[slab.X, slab.Y, slab.Z] < level - 1 && !IsClear(slab + Vector3i.Up)))
                if (Vector3i.Directions[..4].Select(side => slab + side).Any(side =>
                    IsInside(side) && _cells[side.X, side.Y, side.Z].IsPartlyTransparent && levels[side.X, side.Y, side.Z] == level))
                    levels[slab.X, slab.Y, slab.Z] = level - 1;
    }

    /// <summary>
    /// A negative number turns into a huge one as uint, so a single comparison catches both ends of
    /// the range.
    /// </summary>
    private bool IsInside(Vector3i cell) =>
        (uint)cell.X < _cells.GetLength(0) && (uint)cell.Y < Chunk.SizeY && (uint)cell.Z < _cells.GetLength(2);

    private bool IsClear(Vector3i cell) => IsInside(cell) && _cells[cell.X, cell.Y, cell.Z] is { IsTransparent: true, IsStub: false };

    /// <summary>Each level gives the next one to its neighbours, from the brightest down.</summary>
    private void Spread(int[,,] levels)
    {
        // A cell raised in one round gets the level of the next, so it is visited in time and no
        // queue is needed: a source of 9 gives 8 to its neighbours, and these give 7. The loop
        // ends above MinLight + 1, because that level could only hand out MinLight, which every
        // cell has at least.
        for (int level = LightComputer.MaxLight; level > LightComputer.MinLight + 1; level--)
            for (int x = 0; x < levels.GetLength(0); x++)
                for (int y = 0; y < Chunk.SizeY; y++)
                    for (int z = 0; z < levels.GetLength(2); z++)
                        if (levels[x, y, z] == level)
                            foreach (Vector3i direction in Vector3i.Directions)
                                if (new Vector3i(x, y, z) + direction is var side && IsClear(side) && levels[side.X, side.Y, side.Z] < level - 1)
                                    levels[side.X, side.Y, side.Z] = level - 1;
    }
}
