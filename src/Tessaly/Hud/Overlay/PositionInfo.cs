using System.Globalization;
using Engine.Widgets;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Texts;

namespace Tessaly.Hud;

/// <summary>Shows the player's chunk and facing direction.</summary>
public sealed class PositionInfo : Component
{
    private const float RefreshSeconds = 0.5f;
    private Player? _player;

    public required Label DirectionLabel { get; init; }

    /// <summary>The exact place, for those who build the game: the Tab key shows and hides it.</summary>
    public required Label PositionLabel { get; init; }

    public required Label ChunkLabelX { get; init; }

    public required Label ChunkLabelZ { get; init; }

    public required SceneObject Compas { get; init; }

    public required Sprite Background { get; init; }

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

    protected override void OnFirstFrame()
    {
#if DEBUG
        if (Preferences.GetInt("DEBUG_INFO", 1) == 0)
            PositionLabel.SceneObject.SetActive(false);
#else
        PositionLabel.SceneObject.Destroy();
#endif
    }

    private IEnumerator<Wait?> Refresh()
    {
        while (true)
        {
            _player = Alive(_player) ?? Player.Instance;
            if (_player?.Chunk is { } chunk)
            {
                DirectionLabel.Text = Language.Get($"Compass_{_player.GetPlayerDirection()}");
                ChunkLabelX.Text = chunk.Position.X.ToString(CultureInfo.InvariantCulture);
                ChunkLabelZ.Text = chunk.Position.Z.ToString(CultureInfo.InvariantCulture);
            }
#if DEBUG
            if (Input.IsDown(Key.Tab))
                PositionLabel.SceneObject.SetActive(!PositionLabel.SceneObject.IsActiveSelf);
            if (_player?.Position3i is { } cell)
                PositionLabel.Text = $"{cell.X}, {cell.Y}, {cell.Z}";
            yield return Wait.Seconds(RefreshSeconds);
#endif
            yield return Wait.Seconds(RefreshSeconds);
        }
    }
}
