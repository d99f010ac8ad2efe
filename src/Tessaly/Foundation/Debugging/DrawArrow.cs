/*
 * Draws a shaft from the position to position plus direction, then two short lines back from the
 * tip. All overloads end in the last ForDebug, and those without a colour use white. The head
 * length is absolute and doesn't grow with the shaft.
 */
namespace Tessaly.Foundation;

/// <summary>Draws arrows as <see cref="DebugLines"/>. There is no editor with a view of its own, so gizmos are such lines too.</summary>
public static class DrawArrow
{
    private const float HeadLength = 0.25f;
    private const float HeadAngle = 20f;

    public static void ForGizmo(Vector3 position, Vector3 direction, float headLength = HeadLength, float headAngle = HeadAngle) =>
        ForDebug(position, direction, headLength, headAngle);

    public static void ForGizmo(Vector3 position, Vector3 direction, Color color, float headLength = HeadLength, float headAngle = HeadAngle) =>
        ForDebug(position, direction, color, headLength, headAngle);

    public static void ForDebug(Vector3 position, Vector3 direction, float headLength = HeadLength, float headAngle = HeadAngle) =>
        ForDebug(position, direction, Color.White, headLength, headAngle);

    public static void ForDebug(Vector3 position, Vector3 direction, Color color, float headLength = HeadLength, float headAngle = HeadAngle)
    {
        // A zero direction has no heading to turn the head lines by.
        if (!DebugLines.AreShown || direction == Vector3.Zero)
            return;
        Vector3 tip = position + direction;
        DebugLines.Draw(position, tip, color);
        // With 20 degrees these are 200 and 160, so both lines point backwards, 20 degrees to
        // either side of the shaft.
        foreach (float angle in (ReadOnlySpan<float>)[180f + headAngle, 180f - headAngle])
        {
            Quaternion turn = Rotations.Look(direction) * Rotations.FromEuler(0f, angle, 0f);
            DebugLines.Draw(tip, tip + Vector3.Transform(Vector3.UnitZ, turn) * headLength, color);
        }
    }
}
