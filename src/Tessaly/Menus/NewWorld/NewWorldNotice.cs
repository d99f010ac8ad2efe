/*
 * Watches the name field and the chosen land on each frame and, when either has changed, looks up
 * the world that the name would open and words a notice about it.
 */
using Engine.Widgets;
using Tessaly.Foundation;
using Tessaly.Saves;
using Tessaly.Texts;

namespace Tessaly.Menus;

/// <summary>Says on the page of a new world what the player might not expect of the Start button.</summary>
public sealed class NewWorldNotice : Component
{
    private (string Name, MapType Land)? _shown;

    public required GameType Mode { get; init; }

    public required TextField Name { get; init; }

    public required Label Label { get; init; }

    /// <summary>
    /// Forgets what was shown, so that worlds made or deleted meanwhile are looked up again.
    /// </summary>
    protected override void OnEnabled() => _shown = null;

    protected override void OnFrame()
    {
        if (_shown == (Name.Value, Globals.MapType))
            return;
        _shown = (Name.Value, Globals.MapType);
        Label.Color = FrontLook.Accent;
        Label.HasTags = false;
        Label.Text = GetNotice(Name.Value.Trim());
    }

    private string GetNotice(string name)
    {
        SavedGame? world = WorldNames.FindFault(name) == null ? WorldNames.FindToOpen(name, Mode) : null;
        if (world is not { LevelFile.Exists: true })
            return Mode == GameType.Survival && Globals.MapType == MapType.Flat ? Language.Get("Front_FLAT_SURVIVAL") : "";
        // A corrupt world counts as existing whatever its mode. Otherwise a creative world named
        // on the survival page gives the notice that it is creative.
        if (world.IsCorrupt || world.GameType == Mode)
            return Language.Format("Front_WORLD_EXISTS", world.GameName);
        return Language.Format(world.GameType == GameType.Creative ? "Front_WORLD_IS_CREATIVE" : "Front_WORLD_IS_SURVIVAL", world.GameName);
    }
}
