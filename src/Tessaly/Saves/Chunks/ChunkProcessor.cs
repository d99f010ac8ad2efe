using System.Text;
using Tessaly.Foundation;
using Tessaly.Gameplay;
using Tessaly.World;

namespace Tessaly.Saves;

/// <summary>
/// Moves chunks between the running world and the region files of the world being played. One thread may load while another
/// one saves, but never in the same region at the same time.
/// </summary>
public sealed class ChunkProcessor : FileBase
{
    // Taken in this order: one of the first two, then the third.
    private readonly Lock _loading = new();
    private readonly Lock _saving = new();
    private readonly Lock _sync = new();

    private readonly NbtFileProcessor _nbtLoadFileProcessor = new();
    private readonly NbtFileProcessor _nbtSaveFileProcessor = new();
    private float _version;

    // The region that was loaded from last: as a rule the next load needs it too.
    private FileContents _loadFileContents = new(Vector2i.Zero, null);
    private FileContents _saveFileContents = new(Vector2i.Zero, null);

    /// <param name="versionPlatform">What wrote the world: some blocks had other numbers once.</param>
    public void Init(VersionPlatform versionPlatform)
    {
        _version = versionPlatform.Version;
        _loadFileContents = _saveFileContents = new FileContents(Vector2i.Zero, null);
    }

    /// <summary>Loads those of the chunks that were saved, region by region.</summary>
    /// <exception cref="InvalidOperationException">A region has none of them.</exception>
    /// <exception cref="InvalidDataException">A record is damaged.</exception>
    public List<Chunk> LoadChunks(IReadOnlyCollection<Vector2i> coords)
    {
        if (coords.Count == 0)
            throw new ArgumentException("Must give coords", nameof(coords));
        var chunks = new List<Chunk>(coords.Count);
        try
        {
            lock (_loading)
                foreach (IGrouping<Vector2i, Vector2i> region in coords.GroupBy(GetFileCoords))
                    lock (_sync)
                        LoadRegion(region, chunks);
            return chunks;
        }
        catch
        {
            chunks.ForEach(static chunk => chunk.Dispose());
            throw;
        }
    }

    /// <summary>
    /// Writes the chunks with what lives in them. A region file is written whole, so that it holds all of its chunks or none
    /// of them as they are now.
    /// </summary>
    /// <returns>Those that were saved. The others keep their mark and will be tried again.</returns>
    public List<Chunk> SaveChunks(IReadOnlyCollection<Chunk> chunks)
    {
        var saved = new List<Chunk>(chunks.Count);
        lock (_saving)
            foreach (IGrouping<Vector2i, Chunk> region in chunks.GroupBy(static chunk => GetFileCoords(chunk.Position)))
                lock (_sync)
                    SaveRegion(region, saved);
        return saved;
    }

    /// <summary>The largest X and Z of the chunks in a world that was saved whole.</summary>
    /// <exception cref="FileProcessorException">There are none, or they are damaged.</exception>
    public Vector2i GetMapSize()
    {
        lock (_loading)
            lock (_sync)
            {
                try
                {
                    _loadFileContents = LoadFile(Vector2i.Zero);
                    _nbtLoadFileProcessor.LoadFile(_loadFileContents.Contents ?? new RegionFile([]), AllPositions());
                }
                catch (InvalidDataException error)
                {
                    throw new FileProcessorException("Region is corrupted!", error);
                }
                ICollection<Vector2i> positions = _nbtLoadFileProcessor.NbtFiles.Keys;
                return positions.Count > 0
                    ? new Vector2i(positions.Max(static position => position.X), positions.Max(static position => position.Z))
                    : throw new FileProcessorException("Region is corrupted!");
            }
    }

    private static string GetPath(Vector2i region) => SavedGame.RegionDirectory.FullName + GetFileName(region);

    private static IEnumerable<Vector2i> AllPositions() =>
        from x in Enumerable.Range(0, RegionFile.Width)
        from z in Enumerable.Range(0, RegionFile.Width)
        select new Vector2i(x, z);

    private static FileContents LoadFile(Vector2i region) => new(region, RegionFile.Load(GetPath(region)));

    private void LoadRegion(IGrouping<Vector2i, Vector2i> region, List<Chunk> chunks)
    {
        if (_loadFileContents.Contents == null || _loadFileContents.Coordinates != region.Key)
            _loadFileContents = LoadFile(region.Key);
        if (_loadFileContents.Contents == null)
            throw new InvalidOperationException("_fileContents.Contents == null");
        _nbtLoadFileProcessor.LoadFile(_loadFileContents.Contents, region);
        if (_nbtLoadFileProcessor.NbtFiles.Count == 0)
            throw new InvalidOperationException(DescribeMissing(region));
        foreach (NbtFile record in _nbtLoadFileProcessor.NbtFiles.Values)
        {
            Chunk chunk = ChunkRecord.CreateChunk(record, _version);
            chunks.Add(chunk);
            EntityRecord.Read(record, chunk);
            TileEntityRecord.Read(record, chunk);
            foreach (Chunklet chunklet in chunk.Chunklets)
                chunklet.EnableEntities(false);
        }
    }

    private void SaveRegion(IGrouping<Vector2i, Chunk> region, List<Chunk> saved)
    {
        _saveFileContents = LoadFile(region.Key);
        RegionFile file = _saveFileContents.Contents ?? new RegionFile([]);
        List<Chunk> written = [.. region.Where(chunk => TryWrite(chunk, file))];
        try
        {
            file.Save(GetPath(region.Key));
        }
        catch
        {
            written.ForEach(static chunk => chunk.WasChanged = true);
            throw;
        }
        if (_loadFileContents.Coordinates == region.Key)
            _loadFileContents = new FileContents(region.Key, null);
        saved.AddRange(written);
    }

    /// <summary>One chunk that can't be written must not keep the others from being saved.</summary>
    private bool TryWrite(Chunk chunk, RegionFile file)
    {
        // Before the cells are read: what the player builds from now on marks the chunk again.
        chunk.WasChanged = false;
        Interlocked.MemoryBarrier();
        try
        {
            if (!ChunkRecord.Write(chunk, FindRecord(chunk.Position, file)))
                return false;
            if (_nbtSaveFileProcessor.SaveFile(file, chunk.Position))
                return true;
            EngineLog.Error($"The chunk {chunk.Position} is too large to be saved.");
        }
        catch (Exception error)
        {
            EngineLog.Error($"The chunk {chunk.Position} can't be saved: {error}");
        }
        chunk.WasChanged = true;
        return false;
    }

    /// <summary>The chunk's older tree, which may hold more than this game knows, or a new one.</summary>
    private NbtFile FindRecord(Vector2i position, RegionFile file)
    {
        try
        {
            _nbtSaveFileProcessor.LoadFile(file, [position]);
        }
        catch (InvalidDataException error)
        {
            EngineLog.Warning($"The old record of the chunk {position} is damaged and will be replaced: {error.Message}");
        }
        return _nbtSaveFileProcessor.NbtFiles.GetValueOrDefault(position) ?? _nbtSaveFileProcessor.CreateFile(position);
    }

    private string DescribeMissing(IGrouping<Vector2i, Vector2i> region)
    {
        var text = new StringBuilder("Chunks don't loaded\r\n");
        text.AppendLine($"Current player's pos: {Player.Instance?.Position3i}");
        text.AppendLine($"Current _loadFileContents:{_loadFileContents.Coordinates}");
        text.AppendLine($"Current _saveFileContents:{_saveFileContents.Coordinates}");
        text.AppendLine($"\r\nRequested region: {region.Key}");
        text.AppendLine("Requested chunks:");
        foreach (Vector2i chunk in region)
            text.AppendLine($"\r\n{chunk} Exist: {FileProcessor.Instance.SavedChunks?.Contains(chunk) ?? false}");
        return text.ToString();
    }
}
