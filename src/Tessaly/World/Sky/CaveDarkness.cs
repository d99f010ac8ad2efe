using System.Runtime.InteropServices;
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.Meshing;
using Tessaly.Settings;

namespace Tessaly.World;

/// <summary>
/// Lets a long cave end in darkness. Fog and background have the sky's colour, and would shine at its far end like a way out.
/// While the eyes are out of daylight, the fog is black where no sky light falls, and a dome around them, where the fog is
/// thickest, hides the background wherever there is ground.
/// </summary>
public sealed class CaveDarkness : Component
{
    // The dome's quads, around and from the bottom to the top.
    private const int Columns = 120;
    private const int Rows = Columns / 2;
    private const float StepAngle = 2f * MathF.PI / Columns;

    // Just inside the end of the fog.
    private const float Nearness = 0.998f;

    // Sky light at the eyes: daylight ends with the first, and it's wholly dark from the second on.
    private const float DaylightEnd = 11f;
    private const float DarkFrom = 9f;

    // So far beside a window at the edge of a small world the house has ended.
    private const float HouseWidth = 12f;

    private const double SecondsBetweenLooks = 0.2;
    private const float FadeSpeed = 4f;

    private readonly Mesh _mesh = new();
    private readonly Vector3[] _directions = new Vector3[(Columns + 1) * (Rows + 1)];
    private readonly Vector3[] _ends = new Vector3[(Columns + 1) * (Rows + 1)];
    private readonly float[] _skyParts = new float[(Columns + 1) * (Rows + 1)];
    private readonly Color32[] _colors = new Color32[(Columns + 1) * (Rows + 1)];
    private readonly List<int> _indices = [];
    private double _nextLook;
    private float _darkness;

    public required SceneObject Eyes { get; init; }

    public required Map Map { get; init; }

    /// <summary>Shows the dome. It is on this component's own object.</summary>
    public required MeshRenderer Dome { get; init; }

    protected override void OnCreated()
    {
        for (int row = 0; row <= Rows; row++)
            for (int column = 0; column <= Columns; column++)
            {
                (float sin, float cos) = MathF.SinCos(column * StepAngle);
                (float height, float width) = MathF.SinCos(row * StepAngle - MathF.PI / 2f);
                _directions[At(row, column)] = new Vector3(sin * width, height, cos * width);
            }
        Dome.Mesh = _mesh;
        Dome.IsHidden = true;
        AtEnd(_mesh.Destroy);
        AtEnd(static () => Fog.Darkness = 0f);
    }

    protected override void OnLateFrame()
    {
        if (Time.Now >= _nextLook)
        {
            _nextLook = Time.Now + SecondsBetweenLooks;
            LookAround();
        }
        Fog.Darkness += Math.Clamp(_darkness - Fog.Darkness, -FadeSpeed * Time.Delta, FadeSpeed * Time.Delta);
        Dome.IsHidden = Fog.Darkness == 0f;
        SceneObject.Position = Eyes.Position;
    }

    private void LookAround()
    {
        BlockData cell = Map.GetBlockData(Vector3i.Scene2MapPosition(Eyes.Position));
        bool isOpen = cell.IsStub || cell.SkyLight == LightComputer.UnknownLight || Environment.GetEnvironment(cell) == EnvironmentType.Lava;
        _darkness = isOpen ? 0f : Math.Clamp((DaylightEnd - cell.SkyLight) / (DaylightEnd - DarkFrom), 0f, 1f);
        if (_darkness > 0f)
            UpdateDome();
    }

    private void UpdateDome()
    {
        Vector3 eyes = Eyes.Position;
        Bounds land = GetLand(Map.Limits);
        for (int i = 0; i < _directions.Length; i++)
        {
            Vector3 way = GetWay(eyes.Y, _directions[i]);
            _skyParts[i] = GetSkyPart(eyes, way, land);
            _ends[i] = way * Nearness;
        }
        for (int row = 0; row <= Rows; row++)
            for (int column = 0; column <= Columns; column++)
                _colors[At(row, column)] = new Color32(0, 0, 0, Fog.GetAlpha(GetSkyPartAround(row, column)));
        _indices.Clear();
        for (int row = 0; row < Rows; row++)
            for (int column = 0; column < Columns; column++)
                AddQuad(At(row, column), At(row + 1, column), At(row + 1, column + 1), At(row, column + 1));
        _mesh.SetVertices(_ends);
        _mesh.SetColors(_colors);
        _mesh.SetIndices(0, CollectionsMarshal.AsSpan(_indices));
    }

    private void AddQuad(int a, int b, int c, int d)
    {
        if (Math.Min(Math.Min(_colors[a].A, _colors[b].A), Math.Min(_colors[c].A, _colors[d].A)) < byte.MaxValue)
            _indices.AddRange([a, b, c, a, c, d]);
    }

    /// <summary>A look goes as far as the fog, or to the top or the bottom of the world.</summary>
    private static Vector3 GetWay(float height, Vector3 direction)
    {
        float toFog = OptionsStorage.FogDistance / new Vector2(direction.X, direction.Z).Length();
        float upOrDown = (direction.Y > 0f ? Map.MaxBlockY - height : height) / MathF.Abs(direction.Y);
        return direction * MathF.Min(toFog, upOrDown);
    }

    /// <summary>How open it is where a look ends, which it does before its time at the edge of a small world.</summary>
    private float GetSkyPart(Vector3 eyes, Vector3 way, Bounds land)
    {
        Vector3 parts = (land.Extents - (eyes - land.Center) * Vector3.CopySign(Vector3.One, way)) / Vector3.Abs(way);
        float gone = MathF.Min(1f, MathF.Min(parts.X, parts.Z));
        Vector3 end = eyes + way * gone;
        var cell = Vector3i.Scene2MapPosition(end);
        if (cell.Y >= Map.MaxBlockY)
            return 1f;
        float part = FaceLight.GetSkyPart(Map.GetBlockData(cell));
        if (gone == 1f || part == 1f)
            return part;
        // No daylight comes in over the edge, so a house there is as dark as a cave. But its windows lead out, and the land
        // beside it is open.
        if (HasGlass(cell, parts.X < parts.Z ? Vector3i.Forward : Vector3i.Right))
            return 1f;
        if (parts.X < parts.Z)
            end.Z += MathF.CopySign(HouseWidth, land.Center.Z - end.Z);
        else
            end.X += MathF.CopySign(HouseWidth, land.Center.X - end.X);
        return Map.CanBlockSeeTheSky(Vector3i.Scene2MapPosition(end)) ? 1f : part;
    }

    /// <summary>Looks at the neighbours on the edge too: from afar, two corners of the dome can be three blocks apart.</summary>
    private bool HasGlass(Vector3i cell, Vector3i along)
    {
        for (int i = -1; i <= 1; i++)
            for (int up = -1; up <= 1; up++)
                if (Map.GetBlockData(cell + along * i + Vector3i.Up * up).Id == BlockSet.GLASS_ID)
                    return true;
        return false;
    }

    /// <summary>The columns that belong to the world, up to just inside their outer faces.</summary>
    private static Bounds GetLand(Bounds2i chunks)
    {
        Vector3i first = Chunk.ToWorldPosition(chunks.Min, Vector3i.Zero);
        Vector3i last = Chunk.ToWorldPosition(chunks.Max, new Vector3i(Chunk.SizeX - 1, 0, Chunk.SizeZ - 1));
        Bounds centers = Bounds.FromCorners(Vector3i.Map2ScenePosition(first), Vector3i.Map2ScenePosition(last));
        return centers with { Extents = centers.Extents + new Vector3(0.49f) };
    }

    /// <summary>The most that a corner or one next to it has: darkness must not reach over the edge of the land, nor around a tree.</summary>
    private float GetSkyPartAround(int row, int column)
    {
        float most = 0f;
        for (int i = Math.Max(row - 1, 0); i <= Math.Min(row + 1, Rows); i++)
            for (int j = column - 1; j <= column + 1; j++)
                most = Math.Max(most, _skyParts[At(i, (j + Columns) % Columns)]);
        return most;
    }

    private static int At(int row, int column) => row * (Columns + 1) + column;
}
