using System.Globalization;
using Engine.Widgets;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Saves;
using Tessaly.World;

namespace Tessaly.Hud;

/// <summary>
/// Shows on its label the time of day, the player's chunk and the region file that holds it. For developers: the Tab key shows
/// and hides it, and other builds have none.
/// </summary>
public sealed class PlayerDebug : Component
{
    private const string ShownKey = "DEBUG_INFO";

    protected override void OnFirstFrame()
    {
        SceneObject panel = SceneObject.GetInParents<Panel>()!.SceneObject;
        // A world that was refused has no player.
        if (!Application.IsDevelopmentBuild || Player.Instance is not { } player)
        {
            panel.Destroy();
            return;
        }
        panel.SetActive(Preferences.GetInt(ShownKey, 1) != 0);
        // A hidden panel would end a routine of its own label.
        player.StartRoutine(Refresh(panel, SceneObject.Get<Label>()!));
    }

    private static IEnumerator<Wait?> Refresh(SceneObject panel, Label label)
    {
        while (!panel.IsDestroyed)
        {
            if (Input.IsDown(Key.Tab))
            {
                panel.SetActive(!panel.IsActiveSelf);
                Preferences.SetInt(ShownKey, panel.IsActiveSelf ? 1 : 0);
            }
            if (Player.Instance?.Chunk is { } chunk)
            {
                string time = ((DateTime)TimeController.Instance!.Now).ToString("h:mm tt", CultureInfo.InvariantCulture);
                Vector2i file = FileBase.GetFileCoords(chunk.Position);
                label.Text = $"time: {time}\r\nChnk:{chunk.Position.X},{chunk.Position.Z}, fl:{file.X},{file.Z}";
            }
            yield return Wait.Seconds(1);
        }
    }
}
