using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Store;

/// <summary>Leads the player through an export: asks first, saves the picture, and offers to show it.</summary>
public sealed class ExportPrompt(SceneObject? parent)
{
    private readonly DialogWnd _dialogWnd = WindowTemplates.Dialog.Clone<DialogWnd>(parent, isActive: false);

    /// <summary>True while the picture is being saved and no dialog shows: the time for a spinner.</summary>
    public event Action<bool>? BusyChanged;

    /// <summary>The last dialog was closed.</summary>
    public event Action? Closed;

    public void Show()
    {
        _dialogWnd.Closed += OnConfirmed;
        _dialogWnd.Show(Language.Get("OptionsWnd_EXPORTTOVEDEZEZUZ"), Language.Get("OptionsWnd_EXPORTTOVEDEZEZUZ_Message"),
            LangResources.Windows.Export, LangResources.Windows.Cancel, 1f);
    }

    /// <summary>Asks and tells nothing more. An export that has begun still ends with its picture.</summary>
    public void Hide()
    {
        _dialogWnd.Closed -= OnConfirmed;
        _dialogWnd.Closed -= OnGalleryAnswered;
        One<ExportSkin>.Instance?.ExportFinished -= OnExportFinished;
        _dialogWnd.Hide();
    }

    private void OnConfirmed(DefaultWnd.Result result)
    {
        _dialogWnd.Closed -= OnConfirmed;
        if (result != DefaultWnd.Result.LeftButton)
        {
            Closed?.Invoke();
            return;
        }
        BusyChanged?.Invoke(true);
        ExportSkin export = ExportSkin.Instance;
        export.ExportFinished += OnExportFinished;
        export.StartRoutine(export.Export());
    }

    private void OnExportFinished(bool success)
    {
        ExportSkin.Instance.ExportFinished -= OnExportFinished;
        BusyChanged?.Invoke(false);
        _dialogWnd.Closed += OnGalleryAnswered;
        // Without a picture there is no left button, which would lead to the gallery.
        if (success)
            _dialogWnd.Show(LangResources.Messages.OpenPhotoGallery, LangResources.Messages.OpenPhotoGalleryDialog, LangResources.Windows.Yes, LangResources.Windows.No, 1f);
        else
            _dialogWnd.Show(LangResources.Store.ProblemOccurred, Language.Get("SkinListWnd_ExportFailed"), null, LangResources.Windows.Ok, 1f);
    }

    private void OnGalleryAnswered(DefaultWnd.Result result)
    {
        _dialogWnd.Closed -= OnGalleryAnswered;
        Closed?.Invoke();
        if (result == DefaultWnd.Result.LeftButton)
            GalleryService.OpenGallery();
    }
}
