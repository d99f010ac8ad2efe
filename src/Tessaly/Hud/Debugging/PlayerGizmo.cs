/*
 * Late in each frame, draws the current player's cell, body box and motion afresh, and draws
 * nothing while there is no player.
 */
using Tessaly.Creatures;
using Tessaly.Foundation;

namespace Tessaly.Hud;

/// <summary>Draws the player's cell, body and motion as <see cref="DebugLines"/>.</summary>
public sealed class PlayerGizmo : Component
{
    private static readonly Color Cyan = new(0f, 1f, 1f);

    protected override void OnLateFrame()
    {
        if (Player.Instance is not { } player)
            return;
        // Bounds takes half sizes, so 0.5 makes a cube one unit wide.
        DrawBounds.ForDebug(new Bounds(Vector3i.Map2ScenePosition(player.Position3i), new Vector3(0.5f)), Color.White);
        DrawBounds.ForDebug(new Bounds(player.BoundingBox.Center, player.BoundingBox.Size / 2f), Cyan);
        DrawArrow.ForGizmo(player.BoundingBox.Center, player.Motion, Cyan);
    }
}
