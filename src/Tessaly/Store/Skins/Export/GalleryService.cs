using Tessaly.Foundation;

namespace Tessaly.Store;

/// <summary>The game's folder among the player's pictures.</summary>
public static class GalleryService
{
    private const string GameFolder = "Tessaly";

    /// <summary>A picture can be seen in the gallery now.</summary>
    public static event Action? FileSaved;

    public static string Folder => GameSettings.Get("PicturesFolder") is { Length: > 0 } chosen
        ? chosen
        : Path.Combine(Pictures, GameFolder);

    private static string Pictures =>
        Environment.GetFolderPath(Environment.SpecialFolder.MyPictures, Environment.SpecialFolderOption.DoNotVerify);

    /// <summary>A desktop shows whatever lies in the folder, so there is nothing to register or to wait for.</summary>
    public static IEnumerator<Wait?> SaveFileToGallery(string filePath)
    {
        EngineLog.Information($"Save existing file to gallery {filePath}");
        OnFileSaved();
        yield break;
    }

    public static void OpenGallery() => Application.OpenFolder(Folder);

    public static void OnFileSaved() => FileSaved?.Invoke();
}
