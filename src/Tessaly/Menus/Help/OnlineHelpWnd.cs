/*
 * Ties each web button to its address through one name: on creation the object name of a button is
 * parsed to a HelpType, and that value picks both the caption and the link. The address is looked
 * up at the click, not before. The back button and the page's Back action share Close, which ends
 * in the Closed event; the main menu listens to it to show the home page again.
 */
using Tessaly.Ads;
using Tessaly.Foundation;
using Tessaly.Settings;
using Tessaly.Sounds;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>A page of buttons that open the game's pages on the web.</summary>
public sealed class OnlineHelpWnd : MenuPage
{
    public enum HelpType
    {
        Wiki,
        Forum,
        Videos,
        WebSite,
        Updates,
        Facebook,
        Twitter,
        Support,
    }

    public event Action? Closed;

    public static bool IsShowing => WindowStack.IsShowing<OnlineHelpWnd>();

    /// <summary>Each button's object is named after its <see cref="HelpType"/>.</summary>
    public required IReadOnlyList<UIButtonAdv> Buttons { get; init; }

    public required UIButtonAdv BackBtn { get; init; }

    public static string GetLink(HelpType type) => type switch
    {
        HelpType.Wiki => Constants.Links.Wiki,
        HelpType.Forum => Constants.Links.Forum,
        HelpType.Videos => Constants.Links.Videos,
        HelpType.WebSite => Constants.Links.WebSite,
        HelpType.Updates => Constants.Links.Updates,
        HelpType.Facebook => Constants.Links.Facebook,
        HelpType.Twitter => Constants.Links.Twitter,
        HelpType.Support => PlatformDependentConstants.SupportLink,
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, null),
    };

    public void Close()
    {
        Audio.PlayButtonClick();
        Enabled = false;
        // Raised last, when this page is already off, so a listener can show another page without
        // the two overlapping.
        Closed?.Invoke();
    }

    protected override void OnCreated()
    {
        Back = Close;
        DefaultButton = BackBtn;
        BackBtn.Clicked += Close;
        foreach (UIButtonAdv button in Buttons)
        {
            // The object name must match a HelpType member exactly, or Parse throws. An object
            // named "Wiki" gets the text "OnlineHelpWnd_Wiki" and the link of HelpType.Wiki.
            HelpType type = Enum.Parse<HelpType>(button.SceneObject.Name);
            button.Text = Language.Get($"OnlineHelpWnd_{type}");
            button.Clicked += FrontLook.WithClick(() => Application.OpenAddress(GetLink(type)));
        }
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        AdsManager.ShowBannerAd(LocationType.Help);
    }
}
