namespace Tessaly.Foundation;

/// <summary>Draws boxes as <see cref="DebugLines"/>.</summary>
public static class DrawBounds
{
    public static void ForDebug(Bounds box, Color color, float duration = 0f)
    {
        if (!DebugLines.AreShown)
            return;
        // The bits of a corner's number are its sides, and an edge joins two corners that differ in one.
        for (int corner = 0; corner < 8; corner++)
            for (int axis = 1; axis < 8; axis <<= 1)
                if ((corner & axis) == 0)
                    DebugLines.Draw(GetCorner(box, corner), GetCorner(box, corner | axis), color, duration);
    }

    private static Vector3 GetCorner(Bounds box, int corner) =>
        box.Center + box.Extents * (new Vector3(corner & 1, corner >> 1 & 1, corner >> 2) * 2f - Vector3.One);
}
