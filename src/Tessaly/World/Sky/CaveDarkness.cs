using System.Runtime.InteropServices;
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

    // Just inside the farthest that the camera draws.
    private const float Nearness = 0.998f;

    // Sky light at the eyes: daylight ends with the first, and it's wholly dark from the second on.
    private const float DaylightEnd = 11f;
    private const float DarkFrom = 9f;

    private const double SecondsBetweenLooks = 0.2;
    private const float FadeSpeed = 4f;

    private readonly Mesh _mesh = new();
    private readonly Vector3[] _directions = new Vector3[(Columns + 1) * (Rows + 1)];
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
        _mesh.SetVertices(_directions);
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
        SceneObject.LocalScale = new Vector3(OptionsStorage.FogDistance * Nearness);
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
        for (int i = 0; i < _directions.Length; i++)
            _skyParts[i] = GetSkyPart(Eyes.Position + _directions[i] * OptionsStorage.FogDistance);
        for (int row = 0; row <= Rows; row++)
            for (int column = 0; column <= Columns; column++)
                _colors[At(row, column)] = new Color32(0, 0, 0, Fog.GetAlpha(GetSkyPartAround(row, column)));
        _indices.Clear();
        for (int row = 0; row < Rows; row++)
            for (int column = 0; column < Columns; column++)
                AddQuad(At(row, column), At(row + 1, column), At(row + 1, column + 1), At(row, column + 1));
        _mesh.SetColors(_colors);
        _mesh.SetIndices(0, CollectionsMarshal.AsSpan(_indices));
    }

    private void AddQuad(int a, int b, int c, int d)
    {
        if (Math.Min(Math.Min(_colors[a].A, _colors[b].A), Math.Min(_colors[c].A, _colors[d].A)) < byte.MaxValue)
            _indices.AddRange([a, b, c, a, c, d]);
    }

    private float GetSkyPart(Vector3 place)
    {
        Vector3i cell = Vector3i.Scene2MapPosition(place);
        if (cell.Y >= Map.MaxBlockY)
            return 1f;
        // Beyond the edge of a small world it goes on as it ends.
        cell.X = Math.Clamp(cell.X, Map.Limits.Min.X * Chunk.SizeX, (Map.Limits.Max.X + 1) * Chunk.SizeX - 1);
        cell.Z = Math.Clamp(cell.Z, Map.Limits.Min.Z * Chunk.SizeZ, (Map.Limits.Max.Z + 1) * Chunk.SizeZ - 1);
        return FaceLight.GetSkyPart(Map.GetBlockData(cell));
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
