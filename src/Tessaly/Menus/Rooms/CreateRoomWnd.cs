using Engine.Widgets;
using Tessaly.Ads;
using Tessaly.Saves;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>Asks for a new room's name, password and rules, and for the saved world that it is to hold.</summary>
public sealed class CreateRoomWnd : InputWnd
{
    /// <summary>The world to start with, when the player came from the list of worlds.</summary>
    public static SavedGame? SelectedItemGame { get; set; }

    /// <summary>Holds all but the chooser.</summary>
    public required SceneObject Form { get; init; }

    public required TextField PasswordInput { get; init; }

    public required Toggle ReadOnlyChkBx { get; init; }

    /// <summary>Bears the name of the chosen world, and opens the chooser.</summary>
    public required UIButtonAdv SelectRoomBtn { get; init; }

    /// <summary>The chooser.</summary>
    public required SceneObject SavedGamesList { get; init; }

    public required UITablePositioned SavedGamesTable { get; init; }

    public required UIButtonAdv SavedGamesCancelButton { get; init; }

    public string Password => PasswordInput.Value;

    public bool IsReadOnly => ReadOnlyChkBx.Value;

    /// <summary>The chooser's row of the chosen world.</summary>
    public ListItem? SelectedItem { get; private set; }

    /// <param name="savedGames">At least one.</param>
    public void Show(List<SavedGame> savedGames)
    {
        PasswordInput.Value = "";
        Show();
        SetControlsState(true);
        AddItems(savedGames);
        Input.AddSubmit(OnSubmit);
        SetFocusOnInput(true);
        AdsManager.ShowBannerAd(LocationType.UploadWorld);
    }

    /// <summary>True shows the form, false the chooser.</summary>
    public void SetControlsState(bool state)
    {
        Form.SetActive(state);
        SavedGamesList.SetActive(!state);
        Label.Text = Language.Get(state ? "CreateRoomWnd_CREATE_ROOM" : "CreateRoomWnd_SELECT_SAVED_ROOM");
        if (state)
            return;
        SavedGamesTable.Reposition();
        SavedGamesTable.SceneObject.GetInParents<ScrollView>()!.ResetPosition();
    }

    public override void PlayerInputOnEscapePressed()
    {
        if (SavedGamesList.IsActiveSelf)
            SetControlsState(true);
        else
            base.PlayerInputOnEscapePressed();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        SelectRoomBtn.Clicked += FrontLook.WithClick(() => SetControlsState(false));
        SavedGamesCancelButton.Clicked += FrontLook.WithClick(() => SetControlsState(true));
    }

    /// <summary>An earlier choice stays, unless the player came with another world.</summary>
    private void AddItems(List<SavedGame> savedGames)
    {
        SavedGame? wanted = SelectedItemGame ?? SelectedItem?.GetValue<SavedGame>();
        SelectedItemGame = null;
        SelectedItem = null;
        foreach (SceneObject old in SavedGamesTable.SceneObject.Children.ToArray())
            old.Destroy();
        foreach (SavedGame world in savedGames)
        {
            ListItem row = RoomTemplates.AddWorldRow(SavedGamesTable, world);
            row.OnClick += ListItemOnOnClick;
            if (SelectedItem == null || world.Equals(wanted))
                Choose(row);
        }
    }

    private void ListItemOnOnClick(ListItem row)
    {
        SetControlsState(true);
        Choose(row);
    }

    private void Choose(ListItem row)
    {
        SelectedItem = row;
        SelectRoomBtn.Text = row.Text;
    }
}
