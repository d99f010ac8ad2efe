/*
 * Guides the player through the pages for person, avatar and flag, and keeps the answers in the
 * preferences. Only one of the five panels shows at a time, which ShowOnly ensures. Choices are
 * held in fields while the pages are open and are written together by SaveProfile at the end. The
 * first-time flag decides which panel a start begins with and whether Finished is raised, so
 * methods that clear the flag read it beforehand.
 */
using Engine.Widgets;
using Tessaly.Ads;
using Tessaly.Settings;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>Asks a new player who they are, once; later starts go straight to the main panel.</summary>
public sealed class ProfileManager : Component
{
    private const string FirstTimeKey = "FirstTime";
    private const string NameKey = "PlayerName";
    private const string AgeKey = "PlayerAge";
    private const string GenderKey = "PlayerGender";
    private const string AvatarKey = "PlayerAvatar";
    private const string FlagKey = "PlayerFlag";
    /// <summary>
    /// -1 means that nothing is chosen. It equals no index, so no mark shows for it.
    /// </summary>
    private int _selectedAvatar = -1;
    private int _selectedFlag = -1;

    public required SceneObject ProfilePanel { get; init; }

    public required SceneObject AvatarPanel { get; init; }

    public required SceneObject FlagPanel { get; init; }

    public required SceneObject MainMenuPanel { get; init; }

    public required SceneObject LoadingPanel { get; init; }

    public required TextField NameInput { get; init; }

    public required TextField AgeInput { get; init; }

    public required PopupList GenderDropdown { get; init; }

    /// <summary>A button for each avatar, with the mark that shows the chosen one.</summary>
    public required (UIButtonAdv Button, SceneObject Mark)[] Avatars { get; init; }

    public required (UIButtonAdv Button, SceneObject Mark)[] Flags { get; init; }

    /// <summary>How long the profile seems to be stored, in seconds.</summary>
    public float LoadingTime { get; init; } = 2.5f;

    /// <summary>A new player has introduced themselves, or would rather not: the moment to explain the controls.</summary>
    public event Action? Finished;

    /// <summary>The player has neither filled in the profile nor passed it by.</summary>
    public static bool IsFirstTime => Preferences.GetInt(FirstTimeKey, 1) == 1;

    /// <summary>The number of the player's picture, or -1.</summary>
    public static int Avatar => Preferences.GetInt(AvatarKey, -1);

    /// <summary>The number of the player's flag, or -1.</summary>
    public static int Flag => Preferences.GetInt(FlagKey, -1);

    /// <summary>
    /// The stored profile is loaded only when coming from the main panel. On the way back from the
    /// avatars it is not, because that would overwrite what the player has typed but not yet saved.
    /// </summary>
    public void OpenProfilePanel()
    {
        // The options change the name too.
        if (MainMenuPanel.IsActive)
            LoadProfile();
        ShowOnly(ProfilePanel);
        NameInput.IsSelected = true;
        NameInput.SelectAll();
        VedeZezuzAdController.ShowAds("Profile_Panel_Open");
    }

    /// <summary>
    /// Passing the profile by also ends here, without writing the fields. The flag is read before
    /// it is cleared, so Finished is raised the first time and not on later visits.
    /// </summary>
    public void OpenMainMenuPanel()
    {
        bool isNew = IsFirstTime;
        ShowOnly(MainMenuPanel);
        Preferences.SetInt(FirstTimeKey, 0);
        VedeZezuzAdController.ShowAds("Main_Menu_Panel_Open");
        if (isNew)
            Finished?.Invoke();
    }

    public void OpenAvatarPanel() => ShowOnly(AvatarPanel);

    public void BackToProfile() => OpenProfilePanel();

    public void BackToAvatar() => OpenAvatarPanel();

    public void OpenFlagPanel()
    {
        VedeZezuzAdController.ShowInterAd("Open_Flag_Panel");
        ShowOnly(FlagPanel);
    }

    /// <summary>
    /// Changes only the field and the marks; the number reaches the preferences in SaveProfile.
    /// </summary>
    public void SelectAvatar(int index) => Mark(Avatars, _selectedAvatar = index);

    public void SelectFlag(int index) => Mark(Flags, _selectedFlag = index);

    public void FinishProfileFlow()
    {
        VedeZezuzAdController.ShowAnalytics("Main_Menu_Open");
        // SaveProfile clears the flag, so its value is taken first and carried into the routine,
        // which raises Finished after the wait.
        bool isNew = IsFirstTime;
        SaveProfile();
        StartRoutine(OpenMainMenuWithLoading(isNew));
    }

    protected override void OnFirstFrame()
    {
        // Each pass has its own index variable, so every button keeps its own number and not the
        // last one.
        foreach ((int index, (UIButtonAdv button, _)) in Avatars.Index())
            button.Clicked += () => SelectAvatar(index);
        foreach ((int index, (UIButtonAdv button, _)) in Flags.Index())
            button.Clicked += () => SelectFlag(index);
        if (!Preferences.Has(FirstTimeKey))
            Preferences.SetInt(FirstTimeKey, 1);
        if (IsFirstTime)
        {
            OpenProfilePanel();
            return;
        }
        // The flag is already 0 here, so this does not raise Finished. LoadProfile then fills the
        // fields and marks from the preferences.
        OpenMainMenuPanel();
        LoadProfile();
    }

    /// <summary>
    /// Exactly the mark at the index is switched on and the others off, so an earlier choice needs
    /// no clearing. With -1 all are off.
    /// </summary>
    private static void Mark((UIButtonAdv Button, SceneObject Mark)[] choices, int index)
    {
        for (int i = 0; i < choices.Length; i++)
            choices[i].Mark.SetActive(i == index);
    }

    private void SaveProfile()
    {
        Preferences.SetString(NameKey, NameInput.Value.Trim());
        Preferences.SetString(AgeKey, AgeInput.Value.Trim());
        Preferences.SetInt(GenderKey, GenderDropdown.SelectedIndex);
        Preferences.SetInt(AvatarKey, _selectedAvatar);
        Preferences.SetInt(FlagKey, _selectedFlag);
        Preferences.SetInt(FirstTimeKey, 0);
        Preferences.Save();
        // Comes after the name was written, so that the options can pick up the new one.
        OptionsStorage.LoadPlayerName();
    }

    private void LoadProfile()
    {
        NameInput.Value = Preferences.GetString(NameKey);
        AgeInput.Value = Preferences.GetString(AgeKey);
        // Keeps a stored number within the list: with three entries, 5 becomes 2 and -1 becomes 0.
        // The list needs at least one entry, since Clamp throws when the upper bound lies below
        // the lower.
        GenderDropdown.SelectedIndex = Math.Clamp(Preferences.GetInt(GenderKey), 0, GenderDropdown.Items.Count - 1);
        SelectAvatar(Avatar);
        SelectFlag(Flag);
    }

    /// <summary>
    /// The profile is already saved when this starts. The wait is only for show, and nothing is
    /// lost if the game ends during it.
    /// </summary>
    private IEnumerator<Wait?> OpenMainMenuWithLoading(bool isNew)
    {
        ShowOnly(LoadingPanel);
        yield return Wait.Seconds(LoadingTime);
        ShowOnly(MainMenuPanel);
        if (isNew)
            Finished?.Invoke();
    }

    /// <summary>
    /// The argument has to be one of the five panels; with another object all of them would be
    /// hidden.
    /// </summary>
    private void ShowOnly(SceneObject shown)
    {
        foreach (SceneObject panel in new[] { ProfilePanel, AvatarPanel, FlagPanel, MainMenuPanel, LoadingPanel })
            panel.SetActive(panel == shown);
    }
}
