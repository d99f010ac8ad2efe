/*
 * Turns the cells of one chunklet into vertices, texture coordinates, indices and colours, or into
 * colours alone for a light-only build. The constructor picks up working buffers kept per thread;
 * Run then copies the surroundings, lets the search mark what can be seen and visits the marked
 * cells. Ordinary cubes queue up and are written together, while other blocks write themselves
 * through their own Build. Both kinds of build must visit and cut off the same cells, since the
 * colours of a light-only build are laid over vertices made earlier.
 */
using System.Runtime.CompilerServices;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Meshing;

/// <summary>One run through the cells of a chunklet. The caller holds its chunk meanwhile.</summary>
internal ref struct ChunkletBuild
{
    /// <summary>
    /// One length serves all three axes. The shifts by 4 and masks of 15 below rely on its being
    /// 16.
    /// </summary>
    private const int Size = Chunklet.SizeX;

    /// <summary>
    /// Both buffers are made on a thread's first build and overwritten by each later one, so
    /// nothing may keep a reference to their contents after Run. An initializer here would run on
    /// one thread only, hence the ??= in the constructor.
    /// </summary>
    [ThreadStatic]
    private static ChunkletSurroundings? _threadSurroundings;

    [ThreadStatic]
    private static FaceSearch? _threadSearch;

    private readonly Chunklet _chunklet;
    private readonly MeshData _mesh;
    private readonly bool _onlyLight;
    private readonly ChunkletSurroundings _around;
    private readonly FaceSearch _search;
    private readonly OrdinaryCubes _cubes;
    private readonly bool _isShownInPart;

    // The sun's offset when the build began, and the colour of each face at each level of light.
    private readonly int _offset;
    private readonly LightColors _colors;

    // The cubes that wait in the search's list, and all their faces.
    private int _cubeCount;
    private int _faceCount;

    public ChunkletBuild(Chunklet chunklet, MeshData mesh, bool onlyLight)
    {
        _chunklet = chunklet;
        _mesh = mesh;
        _onlyLight = onlyLight;
        _cubes = OrdinaryCubes.Instance;
        // Only a full build asks the budget. A light-only build reuses the stored answer, because
        // a different one would give a number of colours that no longer fits the mesh.
        if (!onlyLight)
            chunklet.IsShownInPart = Chunklet.Map!.ViewBudget.IsSpent();
        _isShownInPart = chunklet.IsShownInPart;
        _around = _threadSurroundings ??= new ChunkletSurroundings();
        _search = _threadSearch ??= new FaceSearch();
        _offset = SunLightController.CurrentLightLevelOffset;
        for (int face = 0; face < 6; face++)
            for (int level = 0; level <= LightComputer.MaxLight; level++)
                _colors[face << 4 | level] = FaceLight.GetColor(level, CubicBlockBuilder.BaseFaceLight[face]);
    }

    public void Run()
    {
        // The search reads the cells that Load copies, so Load comes first.
        _around.Load(Chunklet.Map!, _chunklet);
        _search.Run(_around.Cells);
        for (int z = 0; z < Size; z++)
            for (int y = 0; y < Size; y++)
                for (int found = _search.Found[z << 4 | y]; found != 0; found &= found - 1)
                    BuildCell(BitOperations.TrailingZeroCount(found), y, z);
        // Writes the cubes still waiting after the last block of another kind.
        BuildCubes();
        HideUnseen();
        // A light-only build leaves Passages unset, and ChunkletGO.SetMesh then keeps those of the
        // last full build.
        if (_onlyLight)
            return;
        _mesh.Passages = _search.FindPassages();
        _chunklet.CountVertices(_mesh.Vertices.Count);
    }

    // Ordinary cubes wait until another block comes in between, so that most faces are appended at one go.
    private void BuildCell(int x, int y, int z)
    {
        // Counts colours, not vertices, because both kinds of build append them and so stop at the
        // same cell. Waiting faces count too, at four colours each. Skipped cells do not go into
        // Unseen, so they are not hidden from later builds.
        if (_isShownInPart && _mesh.Colors.Count + _faceCount * 4 >= ViewBudget.MostInChunklet)
            return;
        BlockData cell = _around.Cells[ChunkletSurroundings.CellAt(x, y, z)];
        if (_cubes.Contains(cell.Id))
        {
            // The same packing as the index of Faces: x 3, y 2, z 1 gives 256 + 32 + 3 = 291.
            int place = z << 8 | y << 4 | x;
            _search.Cubes[_cubeCount++] = (ushort)place;
            _faceCount += BitOperations.PopCount(_search.Faces[place]);
            return;
        }
        BuildCubes();
        // The position mixes two counts: x and z are local, y is the height in the world.
        if (!BuildBlock(cell, x, y, z))
            _search.Unseen.Add(new BlockDataPosition(cell, new Vector3i(x, _chunklet.Position.Y * Size + y, z)));
    }

    private bool BuildBlock(BlockData cell, int x, int y, int z)
    {
        if (cell.Block is not { } block)
            return false;
        var local = new Vector3i(x, y, z);
        Vector3i world = Chunklet.ToWorldPosition(_chunklet.Position, local);
        // The local position is mirrored because the scene's +x is map -x; the world position
        // stays in map terms.
        return block.Build(local.InvertXCoord(), world, Chunklet.Map!, _mesh, _onlyLight, cell);
    }

    /// <summary>Does for the cubes that wait what <see cref="CubicBlockBuilder.BuildSimpleCube"/> does for any block.</summary>
    private void BuildCubes()
    {
        ReadOnlySpan<ushort> cubes = _search.Cubes.AsSpan(0, _cubeCount);
        if (!_onlyLight)
            AddFaces(cubes);
        AddColors(cubes);
        // Both counts cover only waiting cubes, so they start again once those are written.
        _cubeCount = _faceCount = 0;
    }

    private void AddColors(ReadOnlySpan<ushort> cubes)
    {
        Span<Color32> colors = BuildUtils.Extend(_mesh.Colors, _faceCount * 4);
        ReadOnlySpan<int> steps = ChunkletSurroundings.Steps;
        ReadOnlySpan<int> columnSteps = ChunkletSurroundings.ColumnSteps;
        int bottom = _chunklet.Position.Y * Size;
        int i = 0;
        foreach (ushort cube in cubes)
        {
            (int x, int y, int z) = (cube & 15, cube >> 4 & 15, cube >> 8);
            int place = ChunkletSurroundings.CellAt(x, y, z);
            int column = ChunkletSurroundings.ColumnAt(x, z);
            for (int faces = _search.Faces[cube]; faces != 0; faces &= faces - 1, i += 4)
            {
                int face = BitOperations.TrailingZeroCount(faces);
                int faceY = bottom + y + Vector3i.Directions[face].Y;
                // With no sun offset, a face that looks into a cell open to the sky has full
                // light, and the cell need not be read. If the column's height is 70, a face at 70
                // takes this way and one at 69 does not.
                if (_offset == 0 && faceY >= _around.Heights[column + columnSteps[face]])
                {
                    colors.Slice(i, 4).Fill(_colors[face << 4 | LightComputer.MaxLight]);
                    continue;
                }
                BlockData cell = _around.Cells[place + steps[face]];
                Color32 color = _colors[face << 4 | FaceLight.GetLevel(cell, _offset)];
                colors.Slice(i, 4).Fill(color with { A = FaceLight.GetAlpha(cell) });
            }
        }
    }

    private void AddFaces(ReadOnlySpan<ushort> cubes)
    {
        // Has to be read before the list grows, as the new indices count from here. With 100
        // vertices present, the third new face starts at vertex 108.
        int start = _mesh.Vertices.Count;
        Span<Vector3> vertices = BuildUtils.Extend(_mesh.Vertices, _faceCount * 4);
        Span<Vector2> uv = BuildUtils.Extend(_mesh.UV, _faceCount * 4);
        Span<int> indices = BuildUtils.Extend(_mesh.Indices[0], _faceCount * 6);
        int i = 0;
        foreach (ushort cube in cubes)
        {
            (int x, int y, int z) = (cube & 15, cube >> 4 & 15, cube >> 8);
            BlockData cell = _around.Cells[ChunkletSurroundings.CellAt(x, y, z)];
            ReadOnlySpan<Vector2> corners = _cubes.GetCorners(cell.Id, cell.Data);
            var position = new Vector3(-x, y, z);
            for (int faces = _search.Faces[cube]; faces != 0; faces &= faces - 1, i++)
            {
                int face = BitOperations.TrailingZeroCount(faces);
                Vector3[] shape = CubicBlockBuilder.SimpleCubeVertices[face];
                Span<Vector3> quad = vertices.Slice(i * 4, 4);
                for (int corner = 0; corner < quad.Length; corner++)
                    quad[corner] = shape[corner] + position;
                corners.Slice(face * 4, 4).CopyTo(uv[(i * 4)..]);
                BuildUtils.FillFaceIndices(start + i * 4, indices.Slice(i * 6, 6));
            }
        }
    }

    /// <summary>Lets later builds pass over blocks that gave nothing, until the map shows them again.</summary>
    private void HideUnseen()
    {
        // Hiding comes before the look at Dirty. The other way round, an edit made between the two
        // steps would go unnoticed and its block would stay hidden.
        Chunk chunk = _chunklet.Chunk;
        foreach ((BlockData cell, Vector3i position) in _search.Unseen)
            chunk.HideBlock(cell, position.X, position.Y, position.Z);
        // An edit next door may have uncovered one of them meanwhile.
        if (_chunklet.Dirty != DirtyStatus.None)
            foreach ((_, Vector3i position) in _search.Unseen)
                chunk.ShowBlock(position.X, position.Y, position.Z);
    }

    /// <summary>
    /// Six faces by sixteen levels, at face &lt;&lt; 4 | level: face 5 at level 15 is the last
    /// place, 95. The array lies inside the struct and needs no allocation.
    /// </summary>
    [InlineArray(6 * 16)]
    private struct LightColors
    {
        private Color32 _first;
    }
}
