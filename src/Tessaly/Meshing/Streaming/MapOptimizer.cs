using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Settings;
using Tessaly.World;

namespace Tessaly.Meshing;

/// <summary>
/// Decides which chunks are loaded around the player and which chunklets are shown. It builds the first view behind the
/// loading panel, then follows the player.
/// </summary>
public sealed partial class MapOptimizer : Component
{
    /// <summary>In whose column a new world begins.</summary>
    public static readonly Vector3i DefaultPlayerPosition = new(58, 80, 68);

    private const float RebuildAngle = 30f;
    private const float SameRotation = 0.999999f;
    private const double LookPeriod = 1d;
    private const int PatientLooks = 10;

    // Chunks are asked for on several workers. Looking whether one is there and loading it are one step.
    private readonly Lock _loadLock = new();
    private int _lookDistance;
    private int _loadDistance;
    private bool _isLoadAllMap;
    private Bounds2i _mapLimits;
    private PlayerTransform _prevTransform;
    private bool _isBuilt;
    private bool _wasPlayerAhead;

    /// <summary>The world stands. Raised once, on the main thread.</summary>
    public event Action? InitialBuildCompleted;

    /// <summary>How far the first build is, in percent.</summary>
    public event Action<int>? InitialBuildProgressChanged;

    /// <summary>The first build has lit the land and begins with its meshes.</summary>
    public event Action? InitialMeshesStarted;

    /// <summary>Land still waits for a file after some seconds. Another program has taken it away, or holds it.</summary>
    public event Action<string>? LandMissed;

    public required Map Map { get; init; }

    public required Player Player { get; init; }

    public ChunkProviderBase ChunkProvider { get; private set; } = null!;

    /// <summary>The room of the scene that the world fills, a little inside its outer faces.</summary>
    public Bounds PlayerLimit { get; private set; }

    /// <summary>Opens the world around the player and starts to build it.</summary>
    /// <param name="chunkProvider">Where chunks come from and where they are saved.</param>
    /// <param name="seed">The seed of the world.</param>
    /// <param name="playerPosition">Where the player stands in the scene, or null for a new player.</param>
    /// <param name="mapLimits">The chunks that belong to the world.</param>
    public void Init(ChunkProviderBase chunkProvider, int seed, Vector3? playerPosition, Bounds2i mapLimits)
    {
        ChunkProvider = chunkProvider;
        _isLoadAllMap = mapLimits != Bounds2i.Infinite;
        _lookDistance = OptionsStorage.ChunkletLookRadius;
        _loadDistance = _lookDistance + 1;
        _mapLimits = mapLimits;
        PlayerLimit = GetPlayerLimit(mapLimits);
        Vector3i start = playerPosition is { } position ? Vector3i.Scene2MapPosition(position) : DefaultPlayerPosition;
        Map.Init(GetLoadBounds(start), mapLimits, seed);
        StartRoutine(InitialBuild(playerPosition));
    }

    /// <summary>The chunks that are to be loaded when the player stands in a cell.</summary>
    public Bounds2i GetLoadBounds(Vector3i cell) =>
        _isLoadAllMap ? _mapLimits : new Bounds2i(Chunk.ToChunkPosition(cell), _loadDistance);

    /// <summary>Gives up what is under way for the present surroundings.</summary>
    public void StopRebuilding() => _newestRebuild++;

    /// <summary>Whether the player has entered another chunklet or turned away since then.</summary>
    public bool IsPlayerTransformChanged(PlayerTransform transform)
    {
        if (Chunklet.ToChunkletPosition(transform.Position) != Chunklet.ToChunkletPosition(Player.Position3i))
            return true;
        float dot = Quaternion.Dot(transform.Rotation, Player.Rotation);
        return dot <= SameRotation && GetAngle(dot) > RebuildAngle;
    }

    protected override void OnFirstFrame() => _prevTransform = GetPlayerTransform();

    protected override void OnFrame()
    {
        if (!_isBuilt || Player.IsDestroyed || !(Player.Enabled || IsPlayerAhead()) || !IsPlayerTransformChanged(_prevTransform))
            return;
        Rebuild(GetPlayerTransform());
    }

    /// <summary>Land whose file was out of reach comes as soon as that is back, also to a player who stands still.</summary>
    private IEnumerator<Wait?> LookForLateLand()
    {
        var pause = Wait.RealSeconds(LookPeriod);
        int looks = 0;
        while (true)
        {
            yield return pause;
            // The dead look where they are to start again.
            looks = ChunkProvider.LateFile == null || Player.IsDead ? 0 : looks + 1;
            if (looks == 0)
                continue;
            if (looks == PatientLooks)
                LandMissed?.Invoke(ChunkProvider.LateFile!);
            ChunkProvider.LateFile = null;
            Rebuild(GetPlayerTransform());
        }
    }

    /// <summary>
    /// A fast player can outrun the workers. A chunklet that is still switched off switches off whoever enters it, and the
    /// player must not stay so for ever.
    /// </summary>
    private bool IsPlayerAhead()
    {
        Vector3i chunklet = Chunklet.ToChunkletPosition(Player.Position3i);
        // From there they may even be taken to where no land is loaded yet.
        bool isOff = !Map.IsChunkPresent((Vector2i)chunklet) || Map.GetChunkletData(chunklet).IsDisabled;
        // A dead player would die once more.
        if (_wasPlayerAhead && !isOff && !Player.IsDead)
            Player.Enable();
        _wasPlayerAhead = isOff;
        return isOff;
    }

    /// <summary>What is shown around a chunklet: whole columns, since one sees down to the ground from any height.</summary>
    private ChunkletsBounds3i GetLookBox(Vector3i center)
    {
        var reach = new Vector3i(_lookDistance, Map.MaxChunkletY, _lookDistance);
        return new ChunkletsBounds3i(center - reach, center + reach);
    }

    private PlayerTransform GetPlayerTransform() => new(Player.Position3i, Player.Rotation);

    private static Bounds GetPlayerLimit(Bounds2i chunks)
    {
        const int Size = Chunklet.SizeX;
        const float Reach = 0.4f;
        return Bounds.FromCorners(
            new Vector3(-(Size * chunks.Min.X - Reach), 0f, Size * chunks.Min.Z - Reach),
            new Vector3(-(Size * chunks.Max.X + Size - 1 + Reach), HighestStart, Size * chunks.Max.Z + Size - 1 + Reach));
    }

    private static float GetAngle(float dot)
    {
        float cosine = MathF.Min(MathF.Abs(dot), 1f);
        return cosine > SameRotation ? 0f : 2f * MathF.Acos(cosine) * Rotations.RadiansToDegrees;
    }
}
