using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Settings;
using Tessaly.World;

namespace Tessaly.Meshing;

/// <summary>
/// Spares the cameras what rock hides from the player: caves below the ground, or the land above a cave. A look is a straight
/// line, so from chunklet to chunklet it only leads away from the eye. What no such way reaches can't be seen, and neither can
/// what lies beyond the fog.
/// </summary>
public sealed class ChunkletSight : Component
{
    private const int Height = Map.MaxChunkletY;

    // The sides through which a look leaves each chunklet, around that of the eye.
    private byte[] _exits = [];
    private int _radius;

    // On the map.
    private Vector2 _eye;

    protected override void OnLateFrame()
    {
        if (Player.Instance?.Camera is not { } camera || Map.Instance is not { } map)
            return;
        _radius = OptionsStorage.ChunkletLookRadius + 1;
        int side = 2 * _radius + 1;
        if (_exits.Length != side * side * Height)
            _exits = new byte[side * side * Height];

        Vector3 position = camera.SceneObject.Position;
        _eye = new Vector2(-position.X, position.Z);
        Vector3i eye = Chunklet.ToChunkletPosition(Vector3i.Scene2MapPosition(position));
        // Always outwards, so that what lies nearer is known.
        for (int x = 0; x <= _radius; x++)
            for (int z = 0; z <= _radius; z++)
            {
                LookAt(map, eye, x, z);
                if (x > 0)
                    LookAt(map, eye, -x, z);
                if (z > 0)
                    LookAt(map, eye, x, -z);
                if (x > 0 && z > 0)
                    LookAt(map, eye, -x, -z);
            }
    }

    private void LookAt(Map map, Vector3i eye, int x, int z)
    {
        Chunk chunk = map.GetChunk(new Vector2i(eye.X + x, eye.Z + z));
        // From above or below the world one looks at all of it.
        bool isOutside = (uint)eye.Y >= Height;
        int middle = isOutside ? 0 : eye.Y;
        bool isInFog = IsInFog(new Vector2(eye.X + x, eye.Z + z) * Chunklet.SizeX);
        for (int y = middle; y < Height; y++)
            LookAt(chunk, x, y, z, y - middle, isOutside, isInFog);
        for (int y = middle - 1; y >= 0; y--)
            LookAt(chunk, x, y, z, y - middle, isOutside, isInFog);
    }

    /// <summary>Whether the fog hides all of the chunk that begins there.</summary>
    private bool IsInFog(Vector2 corner)
    {
        Vector2 first = corner - new Vector2(0.5f);
        Vector2 nearest = Vector2.Clamp(_eye, first, first + new Vector2(Chunklet.SizeX));
        return Vector2.Distance(_eye, nearest) >= OptionsStorage.FogDistance;
    }

    private void LookAt(Chunk chunk, int x, int y, int z, int up, bool isOutside, bool isInFog)
    {
        ChunkletGO? shown = chunk.IsStub ? null : chunk.Chunklets[y].ChunkletGo;
        bool isStart = isOutside || (x == 0 && z == 0 && up == 0);
        int entries = isStart ? Passages.AllSides : GetEntries(x, y, z, up);
        _exits[At(x, y, z)] = (byte)(isStart ? entries : (shown?.Passages ?? Passages.Everywhere).GetExits(entries));
        if (shown != null)
            shown.IsInSight = entries != 0 && !isInFog;
    }

    /// <summary>The sides at which a look comes in from those neighbours that are nearer to the eye.</summary>
    private int GetEntries(int x, int y, int z, int up)
    {
        int entries = 0;
        if (z != 0)
            entries |= GetEntry(At(x, y, z - Math.Sign(z)), z > 0 ? CardinalDirections.North : CardinalDirections.South);
        if (x != 0)
            entries |= GetEntry(At(x - Math.Sign(x), y, z), x > 0 ? CardinalDirections.West : CardinalDirections.East);
        if (up != 0)
            entries |= GetEntry(At(x, y - Math.Sign(up), z), up > 0 ? CardinalDirections.Top : CardinalDirections.Bottom);
        return entries;
    }

    /// <summary>A look that leaves a chunklet in a direction comes in at the opposite side of the next.</summary>
    private int GetEntry(int neighbour, CardinalDirections direction) =>
        (_exits[neighbour] >> (int)direction & 1) << (int)direction.Inverse();

    private int At(int x, int y, int z) => ((x + _radius) * (2 * _radius + 1) + z + _radius) * Height + y;
}
