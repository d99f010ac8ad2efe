/*
 * Clones the HUD's windows from templates and keeps them. A property builds its window on the
 * first read and hands out the same one afterwards, so even a glance at it creates the window.
 * Most go through Make, under one shared node whose PageFit has the common width. Large pages get
 * a further PageFit that knows the banners, and the store hangs from the HUD itself.
 */
using Tessaly.Ads;
using Tessaly.Online;
using Tessaly.Store;
using Tessaly.UI;

namespace Tessaly.Hud;

// The windows over the game. Each is made when it is first asked for.
public sealed partial class HUD
{
    /// <summary>What most of the small windows need, with a margin.</summary>
    private const float WindowsWidth = 500f;

    private const float ChatInputWidth = 620f;

    public DialogWnd DialogWnd => field ??= Make<DialogWnd>(WindowTemplates.Dialog, new Vector3(0f, 60f, 0f));

    public MessageWnd MessageWnd => field ??= Make<MessageWnd>(WindowTemplates.Message, new Vector3(0f, 0f, -320f));

    public InputWnd InputWnd => field ??= Make<InputWnd>(WindowTemplates.Input, new Vector3(0f, 0f, -305f));

    public InputCheckboxWnd InputCheckboxWnd =>
        field ??= Make<InputCheckboxWnd>(WindowTemplates.InputCheckbox, new Vector3(0f, 0f, -305f));

    public GameMenuWnd GameMenuWnd => field ??= MakeGameMenu();

    /// <summary>
    /// The one window cloned active, so the first read of this property already brings it up.
    /// </summary>
    public DieWnd DieWnd => field ??= Make<DieWnd>(PauseTemplates.Die, Vector3.Zero, isActive: true);

    /// <summary>
    /// Hangs from the HUD's own node, outside the shared one, so the common width doesn't apply to
    /// it.
    /// </summary>
    public StoreWnd StoreWnd => field ??= StoreTemplates.Items.Clone<StoreWnd>(SceneObject, new Vector3(0f, 0f, -375f), isActive: false);

    public ChatInputMessageWindow ChatInputWindow => field ??= MakeChatInput();

    public PlayersListWnd PlayersListWnd => field ??= MakePlayersList();

    public ReportAbuseWnd ReportAbuseWnd => field ??= MakePage<ReportAbuseWnd>(OnlineTemplates.ReportAbuse);

    /// <summary>Turns in front of the faded screen.</summary>
    public Loader Loader => field ??= Make<Loader>(HudTemplate.Waiting, new Vector3(0f, 0f, FadeObject.SceneObject.LocalPosition.Z - 5f));

    private SceneObject Windows => field ??= new SceneObject("Windows", SceneObject).Add(new PageFit { PageWidth = WindowsWidth }).SceneObject;

    private GameMenuWnd MakeGameMenu()
    {
        GameMenuWnd menu = Make<GameMenuWnd>(PauseTemplates.GameMenu, new Vector3(0f, 0f, -200f));
        // Reading Loader makes it if nothing has yet, so the menu never comes without its spinner.
        menu.LoadingPanel = Loader.SceneObject;
        return menu;
    }

    private ChatInputMessageWindow MakeChatInput()
    {
        // The chat input is wider than the common 500, so it gets a node with its own fit beneath
        // the shared one.
        SceneObject fit = new SceneObject("Chat fit", Windows).Add(new PageFit { PageWidth = ChatInputWidth }).SceneObject;
        var window = OnlineTemplates.ChatInput.Clone<ChatInputMessageWindow>(fit, new Vector3(0f, -100f, -400f), isActive: false);
        window.SceneObject.LocalScale = new Vector3(0.8f);
        return window;
    }

    private PlayersListWnd MakePlayersList()
    {
        var window = MakePage<PlayersListWnd>(OnlineTemplates.PlayersList);
        // Runs once, as the window is made, with the name of the room joined at that moment.
        window.SetRoomName(Multiplayer.Instance.JoinedRoomName);
        return window;
    }

    /// <summary>A window so large that it has to shrink for a banner or a narrow screen.</summary>
    private T MakePage<T>(Template template) where T : Component
    {
        T window = Make<T>(template, Vector3.Zero);
        window.SceneObject.Add(new PageFit { Banners = AdsService });
        return window;
    }

    private T Make<T>(Template template, Vector3 position, bool isActive = false) where T : Component =>
        template.Clone<T>(Windows, position, isActive);
}
