using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Store;

/// <summary>Leads the player through an export: asks first, saves the picture, and offers to show it.</summary>
public sealed class ExportPrompt(SceneObject? parent)
{
    private readonly Prompts _prompts = new(parent);

    /// <summary>True while the picture is being saved and no dialog shows: the time for a spinner.</summary>
    public event Action<bool>? BusyChanged;

    /// <summary>The last dialog was closed.</summary>
    public event Action? Closed;

    public void Show() => _prompts.Ask(
        Language.Get("OptionsWnd_EXPORTTOVEDEZEZUZ"), Language.Get("OptionsWnd_EXPORTTOVEDEZEZUZ_Message"),
        LangResources.Windows.Export, LangResources.Windows.Cancel, Export, OnClosed);

    /// <summary>Asks and tells nothing more. An export that has begun still ends with its picture.</summary>
    public void Hide()
    {
        One<ExportSkin>.Instance?.ExportFinished -= OnExportFinished;
        _prompts.Hide();
    }

    private void Export()
    {
        BusyChanged?.Invoke(true);
        ExportSkin export = ExportSkin.Instance;
        export.ExportFinished += OnExportFinished;
        export.StartRoutine(export.Export());
    }

    private void OnExportFinished(bool success)
    {
        ExportSkin.Instance.ExportFinished -= OnExportFinished;
        BusyChanged?.Invoke(false);
        if (!success)
        {
            _prompts.Tell(LangResources.Store.ProblemOccurred, Language.Get("SkinListWnd_ExportFailed"), OnClosed);
            return;
        }
        // Not every desktop has a program that shows a folder.
        _prompts.Ask(
            LangResources.Messages.OpenPhotoGallery, string.Format(LangResources.Messages.OpenPhotoGalleryDialog, GalleryService.Folder),
            LangResources.Windows.Yes, LangResources.Windows.No, OpenGallery, OnClosed);
    }

    private void OpenGallery()
    {
        OnClosed();
        GalleryService.OpenGallery();
    }

    private void OnClosed() => Closed?.Invoke();
}
