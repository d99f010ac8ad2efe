using System.Collections.Concurrent;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Saves;

/// <summary>
/// Moves chunks between the running world and the region files of the world being played. A chunk that is to be saved is kept
/// in memory until a save has brought it to the disk, and is loaded from there meanwhile: a save that fails loses nothing, and
/// no load waits for one.
/// <para>
/// The game owns the open world. What it has read or written of the regions around the player stays in memory, and each save brings
/// their files to that state, whatever other programs have done to them. Only what was built later on another machine counts more.
/// </para>
/// </summary>
public sealed class ChunkProcessor : FileBase
{
    // So many regions away from the player's own one, each is still kept in memory.
    private const int Near = 2;

    private static readonly Vector2i UsualSize = new(7, 7);

    // Taken in this order, before the lock of the files.
    private readonly Lock _saving = new();
    private readonly Lock _loading = new();

    private readonly ConcurrentDictionary<Vector2i, ChunkSnapshot> _unsaved = [];
    private readonly NbtFileProcessor _nbtLoadFileProcessor = new();
    private readonly NbtFileProcessor _nbtSaveFileProcessor = new();
    private readonly HashSet<Vector2i> _salvagedRegions = [];

    // Belongs to _loading. A save changes a copy, and puts that in the region's place.
    private readonly Dictionary<Vector2i, RegionFile> _regions = [];

    // Another machine has built there later than this one, so these are no longer saved.
    private readonly PositionSet _outdated = new();

    // Their records hold things that this game can't use, and that a save would write over.
    private readonly PositionSet _partlyLoaded = new();

    // Whatever version wrote the world, these records are of this one now.
    private readonly HashSet<Vector2i> _rewritten = [];
    private float _version;

    /// <summary>A chunk's record held far more than play can make, and a part was left out. Any thread may raise this.</summary>
    public event Action? TooMuchFound;

    /// <summary>
    /// The world was played on another machine after this game. From now on all that was left there counts, but for what was built here
    /// later, and the world has to be opened anew.
    /// </summary>
    public bool IsOutdated { get; set; }

    /// <summary>The chunks that have a record on the disk, as far as the game knows.</summary>
    public PositionSet Stored { get; } = new();

    /// <summary>What the next save has to write.</summary>
    internal ChunkSnapshot[] Unsaved => [.. _unsaved.Values];

    /// <param name="versionPlatform">What wrote the world: some blocks had other numbers once.</param>
    public void Init(VersionPlatform versionPlatform)
    {
        _version = versionPlatform.Version;
        _rewritten.Clear();
        Stored.AddRange(ReadTables());
    }

    /// <summary>The chunks that the tables of the region files name.</summary>
    public static List<Vector2i> ReadTables() =>
        [.. FindRegions().SelectMany(static file => RegionFile.ReadTable(file.Path).Select(place => ToChunk(file.Region, place)))];

    /// <summary>The region files that name no chunk, as a copy that was broken off leaves them. No save does.</summary>
    public static IEnumerable<string> FindEmptyFiles() =>
        FindRegions().Where(static file => RegionFile.ReadTable(file.Path) is []).Select(static file => Path.GetFileName(file.Path));

    /// <summary>Whether a chunk can be loaded, from the disk or from memory. A save adds it to the first before it leaves the second.</summary>
    public bool HasRecord(Vector2i chunk) => _unsaved.ContainsKey(chunk) || Stored.Contains(chunk);

    /// <summary>The regions come in the order of their first chunk.</summary>
    public static ILookup<Vector2i, Vector2i> GroupCoordsByRegion(IEnumerable<Vector2i> coords) => coords.ToLookup(GetFileCoords);

    /// <summary>Loads those of the chunks that were saved, region by region.</summary>
    /// <exception cref="InvalidOperationException">The file of a region is away, or has none of them.</exception>
    /// <exception cref="InvalidDataException">A record is corrupt.</exception>
    public List<Chunk> LoadChunks(IReadOnlyCollection<Vector2i> coords)
    {
        Logger.Log(Logger.LogComponents.IO, "ChunkProcessor - LoadChunks - enter");
        if (coords.Count == 0)
            throw new ArgumentException("Must give coords", nameof(coords));
        var chunks = new List<Chunk>(coords.Count);
        try
        {
            foreach (IGrouping<Vector2i, Vector2i> region in GroupCoordsByRegion(coords))
                lock (_loading)
                    LoadRegion(region, chunks);
            return chunks;
        }
        catch
        {
            chunks.ForEach(static chunk => chunk.Dispose());
            throw;
        }
    }

    /// <summary>Notes the chunks as they are now, with what lives in them, for the next save. Main thread only.</summary>
    public void Keep(IEnumerable<Chunk> chunks)
    {
        foreach (Chunk chunk in chunks)
            if (ChunkSnapshot.Take(chunk) is { } snapshot)
                _unsaved[chunk.Position] = snapshot;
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
        Commit(Unsaved, static () => { }, static (_, _) => { });
    }

    /// <summary>Keeps a copy of a chunk's region file, once, before the game saves over what it can't use or doesn't know.</summary>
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
            RegionFile? file = Disk.Read(() => Open(Vector2i.Zero));
            return (file == null ? null : FindSize(file)) ?? throw new FileProcessorException(
                "Region is corrupted!", file == null ? new FileNotFoundException(null, GetFileOf(Vector2i.Zero)) : null);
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
    /// Writes the chunks in one step with the files that the caller adds, who is told which chunks are among them. Before, the caller looks
    /// at the level, right before the last look at the land.
    /// </summary>
    internal void Commit(ChunkSnapshot[] chunks, Action checkLevel, Action<SaveTransaction, List<Vector2i>> addFiles)
    {
        Logger.Log(Logger.LogComponents.IO, "ChunkProcessor -SaveChunks - enter");
        lock (_saving)
        {
            // Also where the disk is full: until then they hold the arrays of their chunks.
            Array.ForEach(chunks, static chunk => chunk.CopyCells());
            var transaction = new SaveTransaction(SavedGame.Path.FullName);
            ILookup<Vector2i, ChunkSnapshot> byRegion = GroupChunksByRegion(chunks);
            var written = new List<ChunkSnapshot>(chunks.Length);
            Dictionary<Vector2i, RegionFile?> files;
            lock (_loading)
                files = byRegion.Select(static region => region.Key).Union(_regions.Keys)
                    .ToDictionary(static region => region, _regions.GetValueOrDefault);
            // All that another program holds share one wait. What it holds for longer counts as unchanged.
            var isStored = new Dictionary<Vector2i, bool?>();
            Disk.WaitFor(LookAtLand);
            // Another machine's files may have come meanwhile.
            checkLevel();
            LookAtLand();
            foreach ((Vector2i region, RegionFile? known) in files)
                files[region] = SaveRegion(region, known, isStored[region] != false, byRegion[region], transaction, written);
            addFiles(transaction, written.ConvertAll(static chunk => chunk.Position));
            transaction.Commit();
            Settle(files, written);
            // Such a chunk must not keep the others from being saved, but the player has to hear of it.
            if (written.Count < chunks.Length)
                throw new IOException($"The chunk {chunks.Except(written).First().Position} is too large to be saved.");

            bool LookAtLand()
            {
                foreach ((Vector2i region, RegionFile? known) in files)
                    isStored[region] = (known == null ? false : known.IsStoredIn(GetPath(region))) ?? isStored.GetValueOrDefault(region);
                return !isStored.ContainsValue(null);
            }
        }
    }

    /// <summary>In order, so that the same chunks always give the same files.</summary>
    private static ILookup<Vector2i, ChunkSnapshot> GroupChunksByRegion(ChunkSnapshot[] chunks) =>
        chunks.OrderBy(static chunk => (chunk.Position.X, chunk.Position.Z)).ToLookup(static chunk => GetFileCoords(chunk.Position));

    private static IEnumerable<(string Path, Vector2i Region)> FindRegions()
    {
        string folder = SavedGame.RegionDirectory.FullName;
        foreach (string path in Directory.Exists(folder) ? Directory.GetFiles(folder) : [])
            if (RegionFile.ParseName(path) is { } region)
                yield return (path, region);
    }

    private static string GetPath(Vector2i region) => SavedGame.RegionDirectory.FullName + GetFileName(region);

    private static bool IsFar(Vector2i region) => Player.Instance is { } player
        && !new Bounds2i(GetFileCoords(Chunk.ToChunkPosition(Vector3i.Scene2MapPosition(player.SafePosition))), Near).Contains(region);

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
            RegionFile file = Open(region.Key) ?? throw new InvalidOperationException("_fileContents.Contents == null");
            if (ReadRecord(_nbtLoadFileProcessor, file, position) is not { } record)
                continue;
            // In a room nothing is saved, and its records are small.
            bool hadDoubles = !Globals.IsMultiplayerMode && TileEntityRecord.RemoveDoubles(record);
            LoadChunk(record, _rewritten.Contains(position) ? VersionPlatform.Current.Version : _version, chunks);
            if (hadDoubles)
                OnTooMuchFound(chunks[^1]);
        }
        if (chunks.Count == count)
            throw new InvalidOperationException($"Chunks don't loaded\r\nRequested chunks: {string.Join(", ", region)}");
    }

    /// <summary>Null while the file is away.</summary>
    private RegionFile? Open(Vector2i region)
    {
        if (!_regions.TryGetValue(region, out RegionFile? file) && (file = RegionFile.Load(GetPath(region))) != null)
            _regions[region] = file;
        return file;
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

    /// <summary>Brings a region to the disk as the game knows it, with the chunks that have changed.</summary>
    /// <returns>What lies there once the save is done. Null where nothing has to be done.</returns>
    private RegionFile? SaveRegion(
        Vector2i region, RegionFile? known, bool isThere, IEnumerable<ChunkSnapshot> chunks, SaveTransaction transaction,
        List<ChunkSnapshot> written)
    {
        string path = GetPath(region);
        if (isThere && !IsOutdated && !chunks.Any())
            return null;
        RegionFile? found = isThere && !IsOutdated ? known : Disk.Read(() => RegionFile.Load(path));
        bool isReplaced = known != null && !isThere;
        if (isReplaced || found is { IsSuspect: true } || chunks.Any(chunk => _partlyLoaded.Contains(chunk.Position)))
            SalvageRegionOf(ToChunk(region, Vector2i.Zero));
        var file = new RegionFile((known ?? found)?.Contents.ToArray() ?? []);
        if (found != null)
            TakeOthers(region, file, found);
        foreach (ChunkSnapshot chunk in chunks)
            if (_outdated.Contains(chunk.Position) || Write(chunk, file))
                written.Add(chunk);
        transaction.Add(Path.GetFileName(path), file.Contents);
        return file;
    }

    /// <summary>Takes what another machine has built later. Once it has, its animals and furnaces count as well.</summary>
    private void TakeOthers(Vector2i region, RegionFile file, RegionFile found)
    {
        var mender = new RegionMender(SavedGame.Path.FullName);
        foreach (Vector2i chunk in found.Places.Select(place => ToChunk(region, place)))
        {
            int time = found.GetTime(chunk), own = file.GetTime(chunk);
            bool isNewer = time > own || !Stored.Contains(chunk);
            if ((!isNewer && !(IsOutdated && time == own && !found.HasSame(file, chunk)))
                || mender.FindSound(found, chunk) is not { } record || !file.Write(chunk, record, time) || !isNewer)
                continue;
            _outdated.Add(chunk);
            IsOutdated = true;
        }
    }

    /// <summary>The record's time tells when somebody has last built there or used a chest. Who only walks through leaves it.</summary>
    private bool Write(ChunkSnapshot chunk, RegionFile file)
    {
        NbtFile record = FindRecord(chunk.Position, file);
        byte[] older = ChunkRecord.GetWork(record);
        ChunkRecord.Write(chunk, record);
        bool isSame = ChunkRecord.GetWork(record).SequenceEqual(older);
        return (isSame && IsOutdated) || _nbtSaveFileProcessor.SaveFile(file, chunk.Position, record, isSame ? file.GetTime(chunk.Position) : null);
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

    /// <summary>
    /// From now on the written chunks are loaded from their regions, unless they were kept anew meanwhile. What is far from the player
    /// and has long been on the disk is let go.
    /// </summary>
    private void Settle(Dictionary<Vector2i, RegionFile?> files, List<ChunkSnapshot> written)
    {
        lock (_loading)
        {
            foreach ((Vector2i region, RegionFile? file) in files)
                if (file != null)
                    _regions[region] = file;
                else if (IsFar(region))
                    _regions.Remove(region);
            foreach (ChunkSnapshot chunk in written)
            {
                _rewritten.Add(chunk.Position);
                Stored.Add(chunk.Position);
                _unsaved.TryRemove(KeyValuePair.Create(chunk.Position, chunk));
            }
        }
    }
}
