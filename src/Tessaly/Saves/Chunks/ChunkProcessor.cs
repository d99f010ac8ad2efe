using System.Collections.Concurrent;
using System.Text;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Saves;

/// <summary>
/// Moves chunks between the running world and the region files of the world being played. A chunk that is to be saved is kept
/// in memory until a save has brought it to the disk, and is loaded from there meanwhile: a save that fails loses nothing, and
/// no load waits for one.
/// </summary>
public sealed class ChunkProcessor : FileBase
{
    private static readonly Vector2i UsualSize = new(7, 7);

    // Taken in this order, before the lock of the files.
    private readonly Lock _saving = new();
    private readonly Lock _loading = new();

    private readonly ConcurrentDictionary<Vector2i, ChunkSnapshot> _unsaved = [];
    private readonly NbtFileProcessor _nbtLoadFileProcessor = new();
    private readonly NbtFileProcessor _nbtSaveFileProcessor = new();
    private readonly HashSet<Vector2i> _salvagedRegions = [];
    private readonly RegionWatch _watch = new();

    // Their records hold things that this game can't use, and that a save would write over.
    private readonly PositionSet _partlyLoaded = new();

    // Whatever version wrote the world, these records are of this one now.
    private readonly HashSet<Vector2i> _rewritten = [];
    private float _version;

    // The region that was loaded from last: as a rule the next load needs it too.
    private FileContents _loadFileContents = new(Vector2i.Zero, null);
    private Vector2i _saveRegion;

    /// <summary>A chunk's record held far more than play can make, and a part was left out. Any thread may raise this.</summary>
    public event Action? TooMuchFound;

    /// <summary>The chunks that have a record, on disk or in memory. Loads of all others are in vain.</summary>
    public PositionSet Stored { get; } = new();

    /// <summary>What the next save has to write.</summary>
    internal ChunkSnapshot[] Unsaved => [.. _unsaved.Values];

    /// <param name="versionPlatform">What wrote the world: some blocks had other numbers once.</param>
    public void Init(VersionPlatform versionPlatform)
    {
        _version = versionPlatform.Version;
        _rewritten.Clear();
        _loadFileContents = new FileContents(Vector2i.Zero, null);
    }

    /// <summary>The chunks that the tables of the region files name.</summary>
    public static List<Vector2i> ReadTables()
    {
        var chunks = new List<Vector2i>();
        string folder = SavedGame.RegionDirectory.FullName;
        foreach (string path in Directory.Exists(folder) ? Directory.GetFiles(folder) : [])
            if (RegionFile.ParseName(path) is { } region)
                chunks.AddRange(RegionFile.ReadTable(path).Select(place => ToChunk(region, place)));
        return chunks;
    }

    /// <summary>The regions come in the order of their first chunk.</summary>
    public static ILookup<Vector2i, Vector2i> GroupCoordsByRegion(IEnumerable<Vector2i> coords) => coords.ToLookup(GetFileCoords);

    /// <summary>Loads those of the chunks that were saved, region by region.</summary>
    /// <exception cref="MissingRegionException">The file of a region is away.</exception>
    /// <exception cref="InvalidOperationException">A region has none of them.</exception>
    /// <exception cref="InvalidDataException">A record is corrupt.</exception>
    public List<Chunk> LoadChunks(IReadOnlyCollection<Vector2i> coords)
    {
        Log("ChunkProcessor - LoadChunks - enter");
        if (coords.Count == 0)
            throw new ArgumentException("Must give coords", nameof(coords));
        var chunks = new List<Chunk>(coords.Count);
        try
        {
            foreach (IGrouping<Vector2i, Vector2i> region in GroupCoordsByRegion(coords))
                Holding(_loading, () => LoadRegion(region, chunks));
            return chunks;
        }
        catch
        {
            chunks.ForEach(static chunk => chunk.Dispose());
            throw;
        }
    }

    /// <summary>Whether a chunk waits in memory for a save.</summary>
    public bool IsKept(Vector2i chunk) => _unsaved.ContainsKey(chunk);

    /// <summary>The regions whose chunks are stored in files that aren't there.</summary>
    public Vector2i[] FindMissingRegions() =>
        [.. Stored.ToArray().Select(GetFileCoords).Distinct().Where(static region => !File.Exists(GetPath(region)))];

    /// <summary>The world goes on without the file of a region. But for what is in memory, there is new land from now on.</summary>
    public void DoWithout(Vector2i region)
    {
        Stored.RemoveWhere(chunk => GetFileCoords(chunk) == region && !IsKept(chunk));
        FileProcessor.Instance.SavedChunks?.Forget(region);
        _watch.Leave(region);
    }

    /// <summary>Whether a chunk differs from what would be loaded or generated. While its file is away, nothing would be loaded.</summary>
    public bool NeedsSaving(Chunk chunk) =>
        chunk.NeedsSaving || (_watch.IsMissed(GetFileCoords(chunk.Position)) && Stored.Contains(chunk.Position));

    /// <summary>Notes the chunks as they are now, with what lives in them, for the next save. Main thread only.</summary>
    public void Keep(IEnumerable<Chunk> chunks)
    {
        foreach (Chunk chunk in chunks)
        {
            if (ChunkSnapshot.Take(chunk) is not { } snapshot)
                continue;
            _unsaved[chunk.Position] = snapshot;
            Stored.Add(chunk.Position);
        }
    }

    /// <summary>Copies the cells of all kept chunks, so that those which left the map give their arrays back.</summary>
    public void CopyKeptCells()
    {
        foreach ((_, ChunkSnapshot snapshot) in _unsaved)
            snapshot.CopyCells();
    }

    /// <summary>Writes the chunks and nothing else of the world, at once. A running game saves through <see cref="FileProcessor"/>.</summary>
    public void SaveChunks(IReadOnlyCollection<Chunk> chunks)
    {
        Keep(chunks);
        Commit(Unsaved, Time.RealNow, static (_, _) => { });
    }

    /// <summary>Keeps a copy of the region file of a chunk that can't be loaded, before anything is saved in its place.</summary>
    /// <returns>False when there is no such file.</returns>
    public bool SalvageRegionOf(Vector2i chunk)
    {
        Vector2i region = GetFileCoords(chunk);
        lock (_salvagedRegions)
        {
            if (!_salvagedRegions.Contains(region) && Salvage.KeepCopy(SavedGame.Path.FullName, GetPath(region)))
                _salvagedRegions.Add(region);
            return _salvagedRegions.Contains(region);
        }
    }

    /// <summary>The largest X and Z of the chunks in a world that was saved whole.</summary>
    /// <exception cref="FileProcessorException">None of them can be read.</exception>
    public Vector2i GetMapSize()
    {
        lock (_loading)
        {
            string step = $"GetMapSize - LoadFile open: {Vector2i.Zero}";
            Log(step);
            OpenToLoad(Vector2i.Zero);
            Log(step);
            Exception? cause = _loadFileContents.Contents == null ? new MissingRegionException([Vector2i.Zero]) : null;
            return FindSize(_loadFileContents.Contents ?? new RegionFile([])) ?? throw new FileProcessorException("Region is corrupted!", cause);
        }
    }

    /// <summary>The chunk at a place of a region.</summary>
    internal static Vector2i ToChunk(Vector2i region, Vector2i place) => region * RegionFile.Width + place;

    /// <summary>The tree of a chunk, or null when the region has none.</summary>
    /// <exception cref="InvalidDataException">It is corrupt, or that of another chunk.</exception>
    internal static NbtFile? ReadRecord(NbtFileProcessor processor, RegionFile file, Vector2i position)
    {
        NbtFile? record = processor.LoadFile(file, position);
        return record == null || record.Coords == position
            ? record
            : throw new InvalidDataException($"The record of the chunk {record.Coords} lies in the place of {position}.");
    }

    /// <summary>
    /// Writes the chunks as they were at a time, in one step with the files that the caller adds, who is told which chunks are among them.
    /// </summary>
    internal void Commit(ChunkSnapshot[] chunks, double time, Action<SaveTransaction, List<Vector2i>> addFiles)
    {
        Log("ChunkProcessor -SaveChunks - enter");
        Holding(_saving, () =>
        {
            // Also where the disk is full: until then they hold the arrays of their chunks.
            Array.ForEach(chunks, static chunk => chunk.CopyCells());
            var transaction = new SaveTransaction(SavedGame.Path.FullName);
            var written = new List<ChunkSnapshot>(chunks.Length);
            ILookup<Vector2i, ChunkSnapshot> regions = GroupChunksByRegion(chunks);
            var missing = new List<Vector2i>();
            // Where nothing has changed, what is loaded may still be all that is left.
            IEnumerable<Vector2i> gone = _watch.Met.Where(static region => !File.Exists(GetPath(region)));
            foreach (Vector2i region in regions.Select(static region => region.Key).Union(_watch.Missed).Union(gone))
                if (FindFile(region, time) is not { } file)
                    missing.Add(region);
                else if (regions.Contains(region))
                    WriteRegion(region, regions[region], file, transaction, written);
            if (missing.Count > 0)
                throw new MissingRegionException(missing);
            addFiles(transaction, written.ConvertAll(static chunk => chunk.Position));
            transaction.Commit();
            foreach (IGrouping<Vector2i, ChunkSnapshot> region in regions)
                _watch.Confirm(region.Key);
            Forget(written);
            // Such a chunk must not keep the others from being saved, but the player has to hear of it.
            if (written.Count < chunks.Length)
                throw new IOException($"The chunk {chunks.Except(written).First().Position} is too large to be saved.");
        });
    }

    /// <summary>In order, so that the same chunks always give the same files.</summary>
    private static ILookup<Vector2i, ChunkSnapshot> GroupChunksByRegion(ChunkSnapshot[] chunks) =>
        chunks.OrderBy(static chunk => (chunk.Position.X, chunk.Position.Z)).ToLookup(static chunk => GetFileCoords(chunk.Position));

    /// <summary>Works under the lock of one direction. The log shows who had to wait for it.</summary>
    private static void Holding(Lock gate, Action work)
    {
        if (!gate.TryEnter())
        {
            Log("ChunkProcessor - LoadChunks - semaphore wait");
            gate.Enter();
        }
        try
        {
            Log("ChunkProcessor - LoadChunks - semaphore lock");
            work();
        }
        finally
        {
            Log("ChunkProcessor - LoadChunks - semaphore release");
            gate.Exit();
        }
    }

    private static void Log(string text) => Logger.Log(Logger.LogComponents.IO, text);

    private static string GetPath(Vector2i region) => SavedGame.RegionDirectory.FullName + GetFileName(region);

    private static FileContents LoadFile(Vector2i region) => new(region, RegionFile.Load(GetPath(region)));

    private Vector2i? FindSize(RegionFile file)
    {
        var size = Vector2i.Zero;
        bool isAnyReadable = false;
        // From the far corner: in a whole world the first record tells the size, and none of the others need be unpacked.
        for (int i = RegionFile.Width * RegionFile.Width - 1; i >= 0; i--)
        {
            var chunk = new Vector2i(i % RegionFile.Width, i / RegionFile.Width);
            if (isAnyReadable && chunk.X <= size.X && chunk.Z <= size.Z)
                continue;
            try
            {
                if (ReadRecord(_nbtLoadFileProcessor, file, chunk) == null)
                    continue;
                isAnyReadable = true;
            }
            catch (InvalidDataException)
            {
                // A corrupt chunk still belongs to the world, but a flipped bit of the table makes it no larger.
                if (chunk.X > UsualSize.X || chunk.Z > UsualSize.Z)
                    continue;
            }
            size = new Vector2i(Math.Max(size.X, chunk.X), Math.Max(size.Z, chunk.Z));
        }
        return isAnyReadable ? size : null;
    }

    private void LoadRegion(IGrouping<Vector2i, Vector2i> region, List<Chunk> chunks)
    {
        int count = chunks.Count;
        foreach (Vector2i position in region)
        {
            if (_unsaved.TryGetValue(position, out ChunkSnapshot? snapshot))
            {
                var kept = new NbtFile();
                ChunkRecord.Write(snapshot, kept);
                LoadChunk(kept, VersionPlatform.Current.Version, chunks);
                continue;
            }
            if (_loadFileContents.Contents == null || _loadFileContents.Coordinates != region.Key)
                OpenToLoad(region.Key);
            if (_loadFileContents.Contents is not { } file)
            {
                _watch.Miss(region.Key);
                throw new MissingRegionException([region.Key]);
            }
            if (ReadRecord(_nbtLoadFileProcessor, file, position) is not { } record)
                continue;
            // In a room nothing is saved, and its records are small.
            bool hadDoubles = !Globals.IsMultiplayerMode && TileEntityRecord.RemoveDoubles(record);
            LoadChunk(record, _rewritten.Contains(position) ? VersionPlatform.Current.Version : _version, chunks);
            if (hadDoubles)
                OnTooMuchFound(chunks[^1]);
        }
        if (chunks.Count == count)
            throw new InvalidOperationException(DescribeMissing(region));
    }

    private void OpenToLoad(Vector2i region)
    {
        _loadFileContents = LoadFile(region);
        if (_loadFileContents.Contents is { } file)
            _watch.Meet(region, file);
    }

    private void LoadChunk(NbtFile record, float version, List<Chunk> chunks)
    {
        Chunk chunk = ChunkRecord.CreateChunk(record, version);
        chunks.Add(chunk);
        EntityRecord.Read(record, chunk, OnTooMuchFound);
        if (!TileEntityRecord.Read(record, chunk))
            _partlyLoaded.Add(chunk.Position);
        foreach (Chunklet chunklet in chunk.Chunklets)
            chunklet.EnableEntities(false);
    }

    /// <summary>The next save keeps a copy of the file and writes the chunk without the rest, so this is told once.</summary>
    private void OnTooMuchFound(Chunk chunk)
    {
        _partlyLoaded.Add(chunk.Position);
        chunk.WasChanged = true;
        TooMuchFound?.Invoke();
    }

    /// <summary>
    /// The file that a save writes to. Null when another program has just taken it away or replaced it: the next save brings all that
    /// is loaded there, and does without the rest if it has to.
    /// </summary>
    private RegionFile? FindFile(Vector2i region, double time)
    {
        RegionFile? file = LoadFile(region).Contents;
        if (file != null && !_watch.IsMissed(region) && _watch.IsAsLeft(region, file))
            return file;
        if (!_watch.IsPreparedFor(region, file != null, time) && (_watch.HadFile(region) || HoldsMore(region)))
        {
            _watch.Miss(region);
            return null;
        }
        if (file == null)
        {
            DoWithout(region);
            return new RegionFile([]);
        }
        // It has come back, perhaps as it was long ago.
        if (_watch.IsAsLeft(region, file))
            SalvageRegionOf(ToChunk(region, Vector2i.Zero));
        else
            Salvage.KeepCopy(SavedGame.Path.FullName, GetPath(region));
        Stored.AddRange(file.Places.Select(place => ToChunk(region, place)));
        _watch.Leave(region, file.GetTablesSum());
        return file;
    }

    /// <summary>Whether chunks of a region are stored that aren't in memory. Those of a new one all are.</summary>
    private bool HoldsMore(Vector2i region) => Stored.Any(chunk => GetFileCoords(chunk) == region && !IsKept(chunk));

    private void WriteRegion(
        Vector2i region, IEnumerable<ChunkSnapshot> chunks, RegionFile file, SaveTransaction transaction, List<ChunkSnapshot> written)
    {
        _saveRegion = region;
        string found = file.GetTablesSum();
        if (file.IsSuspect || chunks.Any(chunk => _partlyLoaded.Contains(chunk.Position)))
            SalvageRegionOf(chunks.First().Position);
        foreach (ChunkSnapshot chunk in chunks)
        {
            NbtFile record = FindRecord(chunk.Position, file);
            ChunkRecord.Write(chunk, record);
            if (_nbtSaveFileProcessor.SaveFile(file, chunk.Position, record))
                written.Add(chunk);
        }
        Log("NBT - SaveFile - _saveStream.Open();");
        transaction.Add(Path.GetFileName(GetPath(region)), file.Contents);
        _watch.Leave(region, found, file.GetTablesSum());
    }

    /// <summary>The chunk's older tree, which may hold more than this game knows, or a new one.</summary>
    private NbtFile FindRecord(Vector2i position, RegionFile file)
    {
        try
        {
            return ReadRecord(_nbtSaveFileProcessor, file, position) ?? new NbtFile();
        }
        catch (InvalidDataException)
        {
            SalvageRegionOf(position);
            return new NbtFile();
        }
    }

    /// <summary>From now on these are loaded from their files, unless they were kept anew meanwhile.</summary>
    private void Forget(List<ChunkSnapshot> written)
    {
        lock (_loading)
        {
            _loadFileContents = new FileContents(_loadFileContents.Coordinates, null);
            foreach (ChunkSnapshot chunk in written)
            {
                _rewritten.Add(chunk.Position);
                _unsaved.TryRemove(KeyValuePair.Create(chunk.Position, chunk));
            }
        }
    }

    private string DescribeMissing(IGrouping<Vector2i, Vector2i> region)
    {
        var text = new StringBuilder("Chunks don't loaded\r\n");
        text.AppendLine($"Current player's pos: {Player.Instance?.Position3i}");
        text.AppendLine($"Current _loadFileContents:{_loadFileContents.Coordinates}");
        text.AppendLine($"Current _saveFileContents:{_saveRegion}");
        text.AppendLine($"\r\nRequested region: {region.Key}");
        text.AppendLine("Requested chunks:");
        foreach (Vector2i chunk in region)
            text.AppendLine($"\r\n{chunk} Exist: {FileProcessor.Instance.SavedChunks?.Contains(chunk) ?? false}");
        return text.ToString();
    }
}
