/*
 * Checks conversions between scene and map coordinates, rounding, compass directions, quarter
 * turns and the table of headings. Map X is the negative of scene X, and this mirroring also
 * decides which way west lies and how angles grow.
 */
using Tessaly.Foundation;

namespace Tessaly.Tests.Foundation;

// It logs an error on purpose, which a test running beside it would take for its own.
[Collection(ApplicationCollection.Name)]
public sealed class CoordinateTests
{
    /// <summary>
    /// Halves round up before X is mirrored: 0.5 becomes 1 and then cell -1, while -0.5 becomes 0.
    /// Y and Z are rounded only.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 0f, 0f, -1, 0, 0)]
    [InlineData(-0.5f, 0f, 0f, 0, 0, 0)]
    [InlineData(2.5f, 0.49f, -0.5f, -3, 0, 0)]
    public void A_scene_point_lies_in_the_mirrored_cell_around_it(float x, float y, float z, int cellX, int cellY, int cellZ)
    {
        var cell = new Vector3i(cellX, cellY, cellZ);
        Assert.Equal(cell, Vector3i.Scene2MapPosition(new Vector3(x, y, z)));
        Assert.Equal(new Vector2i(cellX, cellZ), Vector2i.Scene2MapPosition(new Vector2(x, z)));
        Assert.Equal(new Vector3(-cellX, cellY, cellZ), Vector3i.Map2ScenePosition(cell));
    }

    [Fact]
    public void Rounding_goes_up_at_halves_and_plain_conversions_truncate()
    {
        // FastFloor goes down for negatives too, -0.5 to -1, whereas the cast below drops the
        // fraction, -1.2 to -1.
        Assert.Equal([-1, -1, 0, 2], new[] { -1f, -0.5f, 0.9f, 2f }.Select(MathUtils.FastFloor));
        Assert.Equal([-2, 0, 1, 3], new[] { -2.5f, -0.5f, 0.5f, 2.5f }.Select(MathUtils.RoundToInt));
        Assert.Equal(new Vector3i(0, 1, -1), (Vector3i)new Vector3(-0.7f, 1.9f, -1.2f));
    }

    /// <summary>
    /// When X and Z are equally large, Z decides: (1, 1) is north and (2, -2) is south.
    /// </summary>
    [Theory]
    [InlineData(1, 0, CardinalDirections.West)]
    [InlineData(-1, 0, CardinalDirections.East)]
    [InlineData(1, 1, CardinalDirections.North)]
    [InlineData(2, -2, CardinalDirections.South)]
    [InlineData(0, 0, CardinalDirections.None)]
    public void A_column_step_has_a_direction(int x, int z, CardinalDirections expected) =>
        Assert.Equal(expected, (CardinalDirections)new Vector2i(x, z));

    [Fact]
    public void Opposite_directions_cancel_out()
    {
        foreach (CardinalDirections direction in Enum.GetValues<CardinalDirections>())
            Assert.Equal(Vector3i.Zero, (Vector3i)direction + direction.Inverse());
        // Numbers such as 7 and -1 give None instead of throwing.
        Assert.Equal(CardinalDirections.None, ((CardinalDirections)7).Inverse());
        Assert.Equal(CardinalDirections.None, ((CardinalDirections)(-1)).Inverse());
    }

    [Fact]
    public void Unit_vectors_turn_by_quarters_and_nothing_else_does()
    {
        Assert.Equal(Vector3i.Right, Vector3i.Forward.RotateAroundYAxis(90));
        Assert.Equal(Vector3i.Left, Vector3i.Forward.RotateAroundYAxis(-90));
        Assert.Equal(Vector3i.Right, Vector3i.Left.RotateAroundYAxis(180));
        // A vector on the axis is returned for an angle that would be refused for Forward.
        Assert.Equal(Vector3i.Up, Vector3i.Up.RotateAroundYAxis(45));
        Assert.Throws<ArgumentException>(() => Vector3i.Forward.RotateAroundYAxis(45));
        // A full turn is refused as well, with another exception than an angle that is no quarter.
        Assert.Throws<InvalidOperationException>(() => Vector3i.Forward.RotateAroundYAxis(360));
        Assert.Throws<InvalidOperationException>(() => new Vector3i(1, 0, 1).RotateAroundYAxis(90));
    }

    [Fact]
    public void Headings_and_directions_invert_each_other()
    {
        using var errors = new LoggedErrors();
        // Announces the error that GetAt(7f) logs further down.
        LoggedErrors.Expect("no direction for the angle 7");
        // Angles grow from +Z towards -X, and straight ahead gives a full turn, not 0.
        Assert.Equal(MathF.Tau, Angles.GetAngle(0f, 1f), 6);
        Assert.Equal(MathF.PI / 2f, Angles.GetAngle(-1f, 0f), 6);
        Assert.Equal(MathF.PI, Angles.GetAngle(0f, -1f), 6);
        Assert.Equal(MathF.PI * 1.5f, Angles.GetAngle(1f, 0f), 6);
        Assert.Equal(MathF.PI / 4f, Angles.GetAngle(-0.5f, 0.5f), 6);
        Assert.Equal(0f, Angles.GetAngle(0f, 0f));
        Assert.Equal(0f, Angles.GetAngle(2f, 0f));

        // One entry for each hundredth from 0.00 to 6.28 makes 629.
        Assert.Equal(629, Angles.Map.Count);
        Assert.Equal(Angles.GetAt(0f), Angles.GetAt(6.28f));
        Assert.Equal(Angles.Map[1.57f], Angles.GetAt(1.571f));
        // An angle beyond the table gives the zero vector along with the logged error.
        Assert.Equal(Vector3.Zero, Angles.GetAt(7f));
        // Angles 0 and 6.28 share a direction, which can lead back to only one of them, so 6.28 is
        // exempt.
        foreach ((float angle, Vector3 direction) in Angles.Map)
            Assert.True(MathF.Abs(Angles.GetAngle(direction.X, direction.Z) - angle) <= 0.006f || angle == 6.28f);
    }
}
