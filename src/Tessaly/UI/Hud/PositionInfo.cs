/*
 * Writes the player's direction and the position of his chunk into three labels. Each time the
 * component is enabled, OnEnabled starts Refresh, which writes at once and then again every half
 * second. The labels, the compass and the background have to be assigned from outside before that.
 */
using System.Globalization;
using Engine.Widgets;
using Tessaly.Foundation;
using Tessaly.Gameplay;

namespace Tessaly.UI;

/// <summary>Tells where the player is and which way he faces.</summary>
public sealed class PositionInfo : Component
{
    private const float RefreshSeconds = 0.5f;
    private Player? _player;

    public Label DirectionLabel { get; set; } = null!;

    public Label ChunkLabelX { get; set; } = null!;

    public Label ChunkLabelZ { get; set; } = null!;

    public SceneObject Compas { get; set; } = null!;

    public Sprite Background { get; set; } = null!;

    /// <summary>The height of the backing in screen pixels.</summary>
    public int Height => (int)MathF.Ceiling(Background.SceneObject.LocalScale.X * Background.Height / Tools.Ratio);

    public bool IsCompasVisible
    {
        set => Compas.SetActive(value);
    }

    public bool Enabled
    {
        get => SceneObject.IsActiveSelf;
        set => SceneObject.SetActive(value);
    }

    protected override void OnEnabled() => StartRoutine(Refresh());

    private IEnumerator<Wait?> Refresh()
    {
        while (true)
        {
            // Keeps the known player while Alive accepts him and otherwise asks for
            // Player.Instance again, so a new player is picked up at the next pass.
            _player = Alive(_player) ?? Player.Instance;
            // Without a player or a chunk the labels keep their last texts, and the loop tries
            // again after the wait.
            if (_player?.Chunk is { } chunk)
            {
                // Takes the first letter of the direction's name in code, so a value called North
                // would show "N" in every language.
                DirectionLabel.Text = _player.GetPlayerDirection().ToString()[..1];
                // This is the position of the chunk, not of the player within it. The invariant
                // culture keeps the minus sign the same on all systems.
                ChunkLabelX.Text = chunk.Position.X.ToString(CultureInfo.InvariantCulture);
                ChunkLabelZ.Text = chunk.Position.Z.ToString(CultureInfo.InvariantCulture);
            }
            yield return Wait.Seconds(RefreshSeconds);
        }
    }
}
