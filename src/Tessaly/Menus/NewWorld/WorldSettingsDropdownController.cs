using Engine.Widgets;
using Tessaly.Ads;
using Tessaly.Foundation;
using Tessaly.Saves;

namespace Tessaly.Menus;

/// <summary>The choice of creatures and land for the next new world; it is remembered.</summary>
public sealed class WorldSettingsDropdownController : Component
{
    private const string MobKey = "SelectedMobType";
    private const string MapKey = "SelectedMapType";
    private const string SurvivalMapKey = "SelectedSurvivalMapType";
    private string _mapKey = MapKey;

    public required SceneObject Panel { get; init; }

    /// <summary>The row that asks for creatures.</summary>
    public required SceneObject MobRow { get; init; }

    public required PopupList MobDropdown { get; init; }

    public required PopupList WorldDropdown { get; init; }

    public MobType Mob { get; private set; } = MobType.Normal;

    public MapType Map { get; private set; } = MapType.Random;

    /// <summary>The text that the list of creatures shows.</summary>
    public string MobDropdownValue => MobDropdown.Value;

    /// <summary>The text that the list of lands shows.</summary>
    public string WorldDropdownValue => WorldDropdown.Value;

    /// <summary>Creatures matter in survival alone. It remembers a land of its own: on the flat land of builders it has no wood.</summary>
    public void Show(bool isSurvival)
    {
        Panel.SetActive(true);
        MobRow.SetActive(isSurvival);
        _mapKey = isSurvival ? SurvivalMapKey : MapKey;
        WorldDropdown.SelectedIndex = Preferences.GetInt(_mapKey, (int)MapType.Random) == (int)MapType.Flat ? 1 : 0;
        UpdateGlobalsAndSavedGame();
    }

    public void Hide() => Panel.SetActive(false);

    /// <summary>Hands on the choices, and the folder of the world's name once there is one.</summary>
    public void UpdateGlobalsAndSavedGame()
    {
        Globals.MobType = Mob;
        Globals.MapType = Map;
        // The name may still be that of a stranger's room.
        if (Globals.WorldName is { } name && WorldFolders.IsAllowedName(name))
            Globals.SavedGame = WorldNames.FindToOpen(name, Globals.GameType);
    }

    protected override void OnFirstFrame()
    {
        // What the last game was says nothing about a new world: a ready-made one has no monsters.
        Mob = (MobType)Preferences.GetInt(MobKey, (int)MobType.Normal) == MobType.Normal ? MobType.Normal : MobType.Peaceful;
        MobDropdown.SelectedIndex = Mob == MobType.Normal ? 0 : 1;
        MobDropdown.Changed += _ => OnMobDropdownChanged(MobDropdown.SelectedIndex);
        WorldDropdown.Changed += _ => OnWorldDropdownChanged(WorldDropdown.SelectedIndex);
        UpdateGlobalsAndSavedGame();
    }

    private void OnMobDropdownChanged(int index)
    {
        Mob = index == 1 ? MobType.Peaceful : MobType.Normal;
        Remember(MobKey, (int)Mob);
    }

    private void OnWorldDropdownChanged(int index)
    {
        Map = index == 1 ? MapType.Flat : MapType.Random;
        Remember(_mapKey, (int)Map);
    }

    private void Remember(string key, int value)
    {
        Preferences.SetInt(key, value);
        Preferences.Save();
        UpdateGlobalsAndSavedGame();
        VedeZezuzAdController.ShowAnalytics($"SelectedSettings_Mode_{Globals.GameType}_Mob_{MobDropdownValue}_Map_{WorldDropdownValue}");
    }
}
