/*
 * Makes a dome of stars from the world's seed and fades it with the game clock. The first frame
 * builds the mesh, then the base class starts the cycle, which runs through Day over and over. A
 * phase whose period doesn't contain the present time ends at once, so a game entered at midnight
 * passes on to the night phase. The dome's turn is worked out from the clock each time, not added
 * up, so it stays right when the clock jumps.
 */
using Tessaly.Foundation;
using Tessaly.Meshing;

namespace Tessaly.World;

/// <summary>The stars of the world's seed on a dome that turns slowly. They come out at night.</summary>
public sealed class StarsController : SkyController
{
    /// <summary>
    /// Slightly more than Distance, so sun and moon are nearer than the stars.
    /// </summary>
    private const float StarsRadius = 77f;
    private const int StarsCount = 100;
    /// <summary>
    /// The night from 20:00 to 4:00 has 8000 ticks and turns the dome by 80 degrees.
    /// </summary>
    private const float TicksPerDegree = 100f;

    // The side of a star's picture, whose glow leaves most of it empty.
    private const float StarSide = 5f;

    /// <summary>
    /// The four periods join without a gap. In a gap no phase would hold the cycle.
    /// </summary>
    private static readonly TimeDatePeriod StarsAppearsTimePeriod = new(new TimeDate(19, 0, 0), new TimeDate(20, 0, 0));
    private static readonly TimeDatePeriod NightTimePeriod = new(new TimeDate(20, 0, 0), new TimeDate(4, 0, 0));
    private static readonly TimeDatePeriod StarsDisappearsTimePeriod = new(new TimeDate(4, 0, 0), new TimeDate(5, 0, 0));
    private static readonly TimeDatePeriod DayTimePeriod = new(new TimeDate(5, 0, 0), new TimeDate(19, 0, 0));

    /// <summary>Draws the dome. It is on this component's own object.</summary>
    public required MeshRenderer Dome { get; init; }

    /// <summary>Makes the dome: each star is a square that faces the middle.</summary>
    public static Mesh CreateStars(int seed)
    {
        // The same seed gives the same stars only while the order of the draws below stays as it
        // is.
        var random = new SeededRandom(seed);
        var stars = new MeshData();
        for (int i = 0; i < StarsCount; i++)
        {
            (float sinTheta, float cosTheta) = MathF.SinCos(random.Next(0, 200) * Rotations.DegreesToRadians);
            (float sinPhi, float cosPhi) = MathF.SinCos(random.Next(0, 180) * Rotations.DegreesToRadians);
            // A unit vector: 90 degrees for both angles gives (0, 1, 0), the zenith.
            var direction = new Vector3(sinTheta * cosPhi, sinTheta * sinPhi, cosTheta);
            // From 0.2 to 0.5, which makes squares with sides of 1 to 2.5.
            float scale = 0.2f + 0.3f * (float)random.NextDouble();
            AddStar(stars, direction * StarsRadius, StarSide * scale);
        }
        return stars.ToMesh()!;
    }

    protected override void OnFirstFrame()
    {
        Dome.Mesh = CreateStars(Map.Instance!.Seed);
        AtEnd(Dome.Mesh.Destroy);
        RotateStars();
        base.OnFirstFrame();
    }

    /// <summary>
    /// Code between two yields runs only when the phase before it is over.
    /// </summary>
    protected override IEnumerable<IEnumerator<Wait?>> Day()
    {
        Dome.IsEnabled = false;
        yield return Sleep(DayTimePeriod);
        Dome.IsEnabled = true;
        yield return Animate(StarsAppearsTimePeriod, Show);
        yield return Animate(NightTimePeriod, _ => RotateStars());
        yield return Animate(StarsDisappearsTimePeriod, t => Show(1f - t));
    }

    private static void AddStar(MeshData stars, Vector3 position, float size)
    {
        Quaternion rotation = Rotations.Look(-position);
        ReadOnlySpan<Vector2> corners = [new(1f, 0f), new(1f, 1f), new(0f, 1f), new(0f, 0f)];
        // Must come before the vertices are added: the count is then the index of this star's
        // first corner.
        BuildUtils.AddFaceIndices(stars.Vertices.Count, stars.Indices[0]);
        foreach (Vector2 corner in corners)
        {
            var local = new Vector3((corner - new Vector2(0.5f)) * size, 0f);
            stars.Vertices.Add(position + Vector3.Transform(local, rotation));
            stars.UV.Add(corner);
            stars.Colors.Add(Color32.White);
        }
    }

    private void Show(float alpha)
    {
        Material material = Dome.Material!;
        material.Color = material.Color.WithAlpha(alpha);
        RotateStars();
    }

    private void RotateStars() => SceneObject.LocalRotation = Rotations.FromEuler(0f, Now.Ticks / TicksPerDegree, 0f);
}
