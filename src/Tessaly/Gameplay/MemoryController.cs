using Tessaly.Menus;
using Tessaly.Settings;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Gameplay;

/// <summary>
/// Guards against a lack of memory: it passes on the system's warning, and lowers the view distance by one when the last run
/// was cut off.
/// </summary>
public sealed class MemoryController : Component
{
    private DialogWnd? _dialogWnd;
    private MainMenu? _mainMenu;

    /// <summary>The system runs short of memory.</summary>
    public event Action? MemoryWarning;

    /// <summary>The player wants to choose another view distance. The dialog offers it only when someone listens.</summary>
    public event Action? ChangeViewDistanceClicked;

    /// <summary>The panel that shows the dialog.</summary>
    public required SceneObject UiCameraPanel { get; init; }

    public DialogWnd DialogWnd =>
        _dialogWnd ??= WindowTemplates.Dialog.Clone<DialogWnd>(UiCameraPanel, new Vector3(0f, 0f, -320f), isActive: false);

    public void DecrementChunkletLookRadius()
    {
        if (OptionsStorage.ChunkletLookRadius > OptionsStorage.MinChunkRadius)
            OptionsStorage.ChunkletLookRadius--;
    }

    public void ReceivedMemoryWarning() => MemoryWarning?.Invoke();

    /// <summary>Lowers the view distance and says so, unless it is at its least already.</summary>
    public void ApplicationCrashedLastTime()
    {
        int oldRadius = OptionsStorage.ChunkletLookRadius;
        DecrementChunkletLookRadius();
        if (OptionsStorage.ChunkletLookRadius == oldRadius)
            return;
        DialogWnd.OnceClosed(OnDialogClosed);
        _mainMenu = Scenes.Find<MainMenu>() is { Home.Enabled: true } menu ? menu : null;
        _mainMenu?.LeaveMainPage();
        DialogWnd.Show(
            Language.Get("MemeoryController_Crashed"),
            string.Format(Language.Get("MemeoryController_Reducing"), oldRadius, OptionsStorage.ChunkletLookRadius),
            Language.Get("Common_OK"),
            ChangeViewDistanceClicked == null ? null : Language.Get("Common_CHANGE"),
            scale: 1f);
    }

    protected override void OnLowMemory() => ReceivedMemoryWarning();

    protected override void OnFirstFrame()
    {
        if (Immortal.Instance is not { HasCrashed: true } run)
            return;
        run.HasCrashed = false;
        ApplicationCrashedLastTime();
    }

    private void OnDialogClosed(DefaultWnd.Result result)
    {
        _mainMenu?.ShowMainPage();
        if (result != DefaultWnd.Result.RightButton)
            return;
        EngineLog.Information("Change Clicked");
        ChangeViewDistanceClicked?.Invoke();
    }
}
