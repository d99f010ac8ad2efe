/*
 * Runs the given action once the agreement is accepted: at once if the stored setting says so,
 * else after the player's answer; a refusal is explained, then the window shows again.
 */
using Tessaly.Settings;
using Tessaly.Texts;

namespace Tessaly.Menus;

/// <summary>Shows the agreement until it is accepted, or the player goes back to the home page.</summary>
internal sealed class AgreementRoad(MainMenu menu)
{
    private Action? _accepted;

    /// <summary>
    /// The lambda subscribes, so it must run once for each window, or an answer would be handled
    /// twice.
    /// </summary>
    public EulaWnd EulaWnd => menu.GetWindow<EulaWnd>(HelpTemplates.Eula, window =>
    {
        window.Closed += OnClosed;
        window.Left += menu.ShowMainPage;
    });

    public void Start(Action accepted)
    {
        _accepted = accepted;
        if (OptionsStorage.EulaAccepted)
            accepted();
        else
            EulaWnd.Enabled = true;
    }

    private void OnClosed(EulaWnd.Result result)
    {
        if (result == EulaWnd.Result.Decline)
        {
            menu.Prompts.Tell(Language.Get("EulaWnd_TITLE"), Language.Get("EulaWnd_REFUSED"), () => EulaWnd.Enabled = true);
            return;
        }
        OptionsStorage.EulaAccepted = true;
        Preferences.Save();
        (_accepted ?? menu.ShowMainPage)();
    }
}
