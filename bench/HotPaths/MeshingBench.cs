/*
 * Measures how fast ChunkletBuilder builds meshes for the chunklets that hold the surface of a
 * seeded world. SetUp generates the land, picks the chunklets and counts their faces before the
 * timing starts, and Surface then builds them all. The column in the report divides that count by
 * the mean time.
 */
using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Columns;
using BenchmarkDotNet.Configs;
using BenchmarkDotNet.Reports;
using BenchmarkDotNet.Running;
using Gallery;
using Tessaly.Foundation;
using Tessaly.Meshing;
using Tessaly.World;

namespace Bench;

/// <summary>Builds the meshes of all chunklets at the surface of a seeded world, on one core.</summary>
[InProcess]
[MemoryDiagnoser]
[Config(typeof(Columns))]
public class MeshingBench : ApplicationBench
{
    private const int Seed = 77;
    private const int Radius = 4;
    /// <summary>
    /// Static, as the column has no bench object to ask. This needs the benchmark to run in the
    /// process that prints the report, hence InProcess.
    /// </summary>
    private static int _faces;

    private readonly List<Chunklet> _chunklets = [];

    /// <summary>Whether the shapes stand and just their colours are new.</summary>
    [Params(false, true)]
    public bool OnlyLight { get; set; }

    protected override void SetUp()
    {
        Map map = SeededWorld.AddTo(new SceneObject("World"));
        SeededWorld.Generate(map, Seed, new Vector2i(8, 2), Radius);
        _faces = 0;
        // Counting builds each chunklet in full, so the kept ones have had their shapes built
        // before Surface asks for light alone.
        foreach (Chunk? chunk in map)
            foreach (Chunklet chunklet in chunk!.Chunklets)
                if (CountFaces(chunklet) is var faces and > 0 && HasSurface(chunklet))
                {
                    _chunklets.Add(chunklet);
                    _faces += faces;
                }
        Console.WriteLine($"// {_chunklets.Count} chunklets with {_faces / _chunklets.Count} faces each");
    }

    [Benchmark]
    public void Surface()
    {
        // One operation is the whole list, so its time belongs to all of _faces.
        foreach (Chunklet chunklet in _chunklets)
            ChunkletBuilder.Build(chunklet, MeshData.Dispose, OnlyLight);
    }

    private static int CountFaces(Chunklet chunklet)
    {
        int faces = 0;
        ChunkletBuilder.Build(
            chunklet,
            mesh =>
            {
                // Each face has four colours, one for each corner: 1,200 colours are 300 faces.
                // They are counted before the mesh is disposed of.
                faces = mesh.Colors.Count / 4;
                MeshData.Dispose(mesh);
            },
            onlyLight: false);
        return faces;
    }

    private static bool HasSurface(Chunklet chunklet)
    {
        // Counts heights above the bottom up to and including the top, so a height on a border
        // belongs to the lower chunklet alone.
        int bottom = chunklet.Position.Y * Chunklet.SizeY;
        return chunklet.Chunk.HeightMap.Any(height => height > bottom && height <= bottom + Chunklet.SizeY);
    }

    private sealed class Columns : ManualConfig
    {
        public Columns() => AddColumn(new FacesColumn());
    }

    private sealed class FacesColumn : IColumn
    {
        public string Id => nameof(FacesColumn);

        public string ColumnName => "Faces/s";

        public string Legend => "Lit faces built in a second";

        public bool AlwaysShow => true;

        public ColumnCategory Category => ColumnCategory.Custom;

        public int PriorityInCategory => 0;

        public bool IsNumeric => true;

        public UnitType UnitType => UnitType.Dimensionless;

        /// <summary>
        /// The mean is in nanoseconds, so faces times 1e3 over it gives millions a second: 600,000
        /// faces in 30,000,000 ns are 20.0 million. A case without results shows a dash.
        /// </summary>
        public string GetValue(Summary summary, BenchmarkCase benchmarkCase) =>
            summary[benchmarkCase]?.ResultStatistics is { } time ? $"{_faces * 1e3 / time.Mean:F1} million" : "-";

        public string GetValue(Summary summary, BenchmarkCase benchmarkCase, SummaryStyle style) => GetValue(summary, benchmarkCase);

        public bool IsDefault(Summary summary, BenchmarkCase benchmarkCase) => false;

        public bool IsAvailable(Summary summary) => true;
    }
}
