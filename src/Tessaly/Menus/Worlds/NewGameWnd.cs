using Engine.Widgets;
using Tessaly.Ads;
using Tessaly.Foundation;
using Tessaly.Sounds;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>Asks for the name and the kind of a new world. A choice that it doesn't show keeps its value from the last time.</summary>
public sealed class NewGameWnd : InputWnd
{
    private bool _creativeWasChecked;

    /// <summary>The kinds of land, in the order of <see cref="MapType"/>.</summary>
    public required PopupList PopupList { get; init; }

    /// <summary>With monsters, then peaceful.</summary>
    public required PopupList PopupListMobs { get; init; }

    public required Toggle CreativeChkBx { get; init; }

    public required Toggle SurvivalChkBx { get; init; }

    /// <summary>Warns of survival on the flat land that was chosen before, with a button that takes it back.</summary>
    public required SceneObject FlatWarning { get; init; }

    public required UIButtonAdv RandomLandButton { get; init; }

    /// <summary>Says what the chosen kind of game means.</summary>
    public required Label Hint { get; init; }

    public GameType GameType { get; private set; }

    public MapType Map { get; private set; }

    public MobType Mob { get; private set; }

    public override bool Enabled
    {
        get => base.Enabled;
        set
        {
            base.Enabled = value;
            if (!value)
                return;
            ShowChoices();
            AdsManager.ShowBannerAd(LocationType.CreateWorld);
        }
    }

    /// <summary>Sets the window to a creative world that comes with the game.</summary>
    public void ChoosePredefined()
    {
        CreativeChkBx.Value = true;
        PopupList.SelectedIndex = (int)MapType.Saved;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        CreativeChkBx.Changed += _ => OnToggled();
        PopupList.Clicked += Audio.PlayButtonClick;
        PopupListMobs.Clicked += Audio.PlayButtonClick;
        PopupList.Changed += _ => OnChosen();
        PopupListMobs.Changed += _ => OnChosen();
        RandomLandButton.Clicked += () =>
        {
            Map = MapType.Random;
            PopupList.SelectedIndex = (int)Map;
            ShowChoices();
        };
    }

    protected override void OnClosed(Result result)
    {
        GameType = CreativeChkBx.Value ? GameType.Creative : GameType.Survival;
        if (CreativeChkBx.Value)
            Map = (MapType)PopupList.SelectedIndex;
        else
            Mob = PopupListMobs.SelectedIndex == 1 ? MobType.Peaceful : MobType.Normal;
        base.OnClosed(result);
    }

    private void OnToggled()
    {
        if (CreativeChkBx.Value == _creativeWasChecked)
            return;
        _creativeWasChecked = CreativeChkBx.Value;
        OnChosen();
    }

    private void OnChosen()
    {
        Audio.PlayButtonClick();
        ShowChoices();
    }

    private void ShowChoices()
    {
        bool isCreative = CreativeChkBx.Value;
        PopupList.SceneObject.SetActive(isCreative);
        PopupListMobs.SceneObject.SetActive(!isCreative);
        FlatWarning.SetActive(!isCreative && Map == MapType.Flat);
        Hint.SceneObject.SetActive(!FlatWarning.IsActiveSelf);
        Hint.Text = Language.Get(!isCreative ? "Front_SURVIVAL_HINT"
            : PopupList.SelectedIndex == (int)MapType.Saved ? "Front_PREDEFINED_HINT" : "Front_CREATIVE_HINT");
    }
}
