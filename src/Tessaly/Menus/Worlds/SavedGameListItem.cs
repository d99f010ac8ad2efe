/*
 * Fills one reusable row of the world list and passes its button clicks on. The list hands the
 * same row one world after another through Init, so Init sets again what depends on the world,
 * while OnCreated hooks up the handlers apart from that. Clicks carry the row, and the listener
 * reads the world back from its value.
 */
using System.Globalization;
using Engine.Widgets;
using Tessaly.Foundation;
using Tessaly.Saves;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>One world in the list: its picture, name, date and mode, and what can be done with it.</summary>
public sealed class SavedGameListItem : ListItem
{
    private static readonly Color SurvivalColor = new(1f, 0.74f, 0.5f);
    private static readonly Color CreativeColor = new(0.62f, 0.86f, 1f);
    private static readonly Color CorruptColor = new(1f, 0.58f, 0.52f);

    public event Action<ListItem>? OnDeleteClick;

    public event Action<ListItem>? OnUploadOnlineButtonClick;

    public required UIButtonAdv DeleteButton { get; init; }

    public required UIButtonAdv UploadOnlineButton { get; init; }

    public required WorldPicture ScreenshotTexture { get; init; }

    public required Label DateLabel { get; init; }

    public required Label GameTypeLbl { get; init; }

    public void Init(SavedGame world)
    {
        // The list compares this by reference to skip a row that already shows its world.
        SetValue(world);
        Text = world.GameName;
        DateLabel.Text = world.DateTime.ToString(Language.Get("Language_DATE"), CultureInfo.InvariantCulture);
        (string mode, GameTypeLbl.Tint) = world switch
        {
            { IsCorrupt: true } => ("SinglePlayerWnd_DAMAGED", CorruptColor),
            { GameType: GameType.Creative } => ("NewGameWnd_CREATIVE", CreativeColor),
            _ => ("NewGameWnd_SURVIVAL", SurvivalColor),
        };
        GameTypeLbl.Text = Language.Get(mode);
        // A damaged creative world gets no upload, just as the switch tests damage before the mode
        // and labels it damaged.
        UploadOnlineButton.Enabled = world is { IsCorrupt: false, GameType: GameType.Creative };
        ScreenshotTexture.Show(world);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        DeleteButton.Clicked += () => OnDeleteClick?.Invoke(this);
        UploadOnlineButton.Clicked += () => OnUploadOnlineButtonClick?.Invoke(this);
        // The TouchBox must already be on this object here.
        SceneObject.Get<TouchBox>()!.Hovered += isHovered => Background!.Tint = isHovered ? FrontLook.Hover : Color.White;
    }
}
