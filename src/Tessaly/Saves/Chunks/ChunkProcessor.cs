using System.Text;
using Tessaly.Creatures;
using Tessaly.Foundation;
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
    private Vector2i _saveRegion;

    /// <param name="versionPlatform">What wrote the world: some blocks had other numbers once.</param>
    public void Init(VersionPlatform versionPlatform)
    {
        _version = versionPlatform.Version;
        _loadFileContents = new FileContents(Vector2i.Zero, null);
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
                _loadFileContents = LoadFile(Vector2i.Zero);
                try
                {
                    return FindSize(_loadFileContents.Contents ?? new RegionFile([]));
                }
                catch (InvalidDataException error)
                {
                    throw new FileProcessorException("Region is corrupted!", error);
                }
            }
    }

    private static string GetPath(Vector2i region) => SavedGame.RegionDirectory.FullName + GetFileName(region);

    private static FileContents LoadFile(Vector2i region) => new(region, RegionFile.Load(GetPath(region)));

    private Vector2i FindSize(RegionFile file)
    {
        var size = new Vector2i(-1, -1);
        for (int i = 0; i < RegionFile.Width * RegionFile.Width; i++)
        {
            if (_nbtLoadFileProcessor.LoadFile(file, new Vector2i(i % RegionFile.Width, i / RegionFile.Width)) is not { Coords: var chunk })
                continue;
            // The world may come from anywhere, and its size decides how much will be loaded.
            if (GetFileCoords(chunk) != Vector2i.Zero)
                throw new InvalidDataException($"The chunk {chunk} lies in the wrong region.");
            size = new Vector2i(Math.Max(size.X, chunk.X), Math.Max(size.Z, chunk.Z));
        }
        return size.X >= 0 ? size : throw new InvalidDataException("The world has no chunks.");
    }

    private void LoadRegion(IGrouping<Vector2i, Vector2i> region, List<Chunk> chunks)
    {
        if (_loadFileContents.Contents == null || _loadFileContents.Coordinates != region.Key)
            _loadFileContents = LoadFile(region.Key);
        if (_loadFileContents.Contents == null)
            throw new InvalidOperationException("_fileContents.Contents == null");
        int count = chunks.Count;
        foreach (Vector2i position in region)
            if (_nbtLoadFileProcessor.LoadFile(_loadFileContents.Contents, position) is { } record)
                LoadChunk(record, chunks);
        if (chunks.Count == count)
            throw new InvalidOperationException(DescribeMissing(region));
    }

    private void LoadChunk(NbtFile record, List<Chunk> chunks)
    {
        Chunk chunk = ChunkRecord.CreateChunk(record, _version);
        chunks.Add(chunk);
        EntityRecord.Read(record, chunk);
        TileEntityRecord.Read(record, chunk);
        foreach (Chunklet chunklet in chunk.Chunklets)
            chunklet.EnableEntities(false);
    }

    private void SaveRegion(IGrouping<Vector2i, Chunk> region, List<Chunk> saved)
    {
        _saveRegion = region.Key;
        RegionFile file = LoadFile(region.Key).Contents ?? new RegionFile([]);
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
            NbtFile record = FindRecord(chunk.Position, file);
            if (!ChunkRecord.Write(chunk, record))
                return false;
            if (_nbtSaveFileProcessor.SaveFile(file, chunk.Position, record))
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
            if (_nbtSaveFileProcessor.LoadFile(file, position) is { } record && record.Coords == position)
                return record;
        }
        catch (InvalidDataException error)
        {
            EngineLog.Warning($"The old record of the chunk {position} is damaged and will be replaced: {error.Message}");
        }
        return new NbtFile();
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
