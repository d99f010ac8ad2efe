/*
 * Cuts the chosen skin's cell out of its pack's sheet, rearranges it as the settings file says,
 * and writes it as a PNG into the gallery folder. The settings are read when the component is
 * created, and without them an export fails. Export runs as a routine over several frames and
 * reports through ExportFinished: directly on failure, by way of GalleryService.FileSaved on
 * success. Subscribe before starting the routine, since its first step can already report a
 * failure.
 */
using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using Tessaly.Foundation;
using Tessaly.Settings;

namespace Tessaly.Store;

/// <summary>Saves the chosen skin as a picture, in the layout that the export settings describe.</summary>
public sealed class ExportSkin : Component
{
    /// <summary>
    /// Pixels of one cell. With 4 cells a row and 8 rows, they fit a sheet of 512 by 512.
    /// </summary>
    private const int WidthSkin = 128;
    private const int HeightSkin = 64;
    private const string Extension = ".png";
    private const string SettingsFile = "skins/skinexportsettings.xml";

    private SkinExportSettings? _skinExportSettings;

    /// <summary>Ends every export, and tells whether there is a picture now.</summary>
    public event Action<bool>? ExportFinished;

    /// <summary>The one of the scene, made on first use.</summary>
    public static ExportSkin Instance => One<ExportSkin>.Instance ?? new SceneObject(nameof(ExportSkin)).Add<ExportSkin>();

    /// <summary>Returns null for settings that can't be read.</summary>
    public static SkinExportSettings? ParseSkinExportSettings(string text)
    {
        try
        {
            XElement root = XElement.Parse(text);
            // Width, height and scale are required: a missing one is parsed as empty text, which
            // throws and rejects the settings. The attributes of a point may be left out.
            return new SkinExportSettings(
                Number<int>(root.Attribute("width")?.Value), Number<int>(root.Attribute("height")?.Value),
                Number<float>(root.Attribute("scale")?.Value),
                [.. root.DescendantsAndSelf("point").Select(point => new TextureArea(
                    Point(point, "start"), Point(point, "end"), Point(point, "shift"),
                    Flag(point, "isclear"), Flag(point, "iscopy"), Flag(point, "ismirror")))]);
        }
        catch (Exception error) when (error is XmlException or FormatException or OverflowException)
        {
            Logger.Log(Logger.LogComponents.Exceptions, error.Message);
            return null;
        }
    }

    /// <summary>Takes a few frames, so that a spinner keeps turning.</summary>
    public IEnumerator<Wait?> Export()
    {
        if (_skinExportSettings is not { } settings)
        {
            OnExportFinished(false);
            yield break;
        }
        // Skin and sheet are both looked up before the first yield, so a choice changed during the
        // export can't mix two skins.
        Skin skin = SkinHelper.GetSkin(OptionsStorage.Skin);
        Texture sheet = SkinHelper.GetSkinPack(OptionsStorage.Skin).Material.Texture!;
        yield return Wait.EndOfFrame;

        // Counts from the sheet's lower left: on a 512 by 512 sheet, skin 5 is in the second row
        // and gives (128, 384).
        Vector2 corner = SkinHelper.GetSkinVector(skin.Index, sheet.Width, sheet.Height, HeightSkin);
        var cell = new Texture(WidthSkin, HeightSkin, sheet.GetPixels((int)corner.X, (int)corner.Y, WidthSkin, HeightSkin));
        yield return Wait.EndOfFrame;

        if (TryWrite(cell, settings, GetFileName(skin.Name)) is not { } path)
        {
            OnExportFinished(false);
            yield break;
        }
        yield return Wait.EndOfFrame;

        // Subscribed before the routine starts, because SaveFileToGallery raises the event as it
        // runs.
        GalleryService.FileSaved += OnFileSaved;
        StartRoutine(GalleryService.SaveFileToGallery(path));
    }

    public void OnExportFinished(bool success) => ExportFinished?.Invoke(success);

    /// <summary>Names come from texts that anybody may edit: whatever could lead out of the folder is replaced.</summary>
    internal static string GetFileName(string skinName) =>
        string.Concat(skinName.Select(letter => char.IsLetterOrDigit(letter) || letter is ' ' or '-' ? letter : '_'));

    protected override void OnCreated()
    {
        One.Claim(this, "Duplicating instance of the ExportSkin");
        string path = Application.ContentPath(SettingsFile);
        if (File.Exists(path))
            _skinExportSettings = ParseSkinExportSettings(File.ReadAllText(path));
    }

    private static T Number<T>(string? text) where T : IParsable<T> => T.Parse(text ?? "", CultureInfo.InvariantCulture);

    /// <summary>
    /// Missing or empty means false. Other text must be "true" or "false" in any case; "1" throws
    /// and so rejects the settings.
    /// </summary>
    private static bool Flag(XElement point, string name) => point.Attribute(name)?.Value is { Length: > 0 } text && bool.Parse(text);

    private static Vector2 Point(XElement point, string name)
    {
        // A missing point is (0, 0), but "4" alone throws, because the second number is then
        // parsed as empty text.
        if (point.Attribute(name)?.Value is not { Length: > 0 } text)
            return Vector2.Zero;
        string[] parts = text.Split(',', StringSplitOptions.RemoveEmptyEntries);
        return new Vector2(Number<int>(parts.ElementAtOrDefault(0)), Number<int>(parts.ElementAtOrDefault(1)));
    }

    /// <summary>Returns the path of the picture, or null if there is none.</summary>
    private static string? TryWrite(Texture cell, SkinExportSettings settings, string name)
    {
        try
        {
            // The scaled cell must be exactly as wide as the picture, since its pixels are copied
            // as one run: 128 by 64 at scale 2 needs a width of 256 and a height of at least 128.
            byte[] png = cell.ResizeTexture(settings.Scale).ReplaceTexture(settings.Width, settings.Height, settings.Items).ToPng();
            string folder = Directory.CreateDirectory(GalleryService.Folder).FullName;
            string path = Path.Combine(folder, name + Extension);
            // The player may have painted on the last one, and two skins may share a name.
            for (int i = 2; Path.Exists(path) && !Holds(path, png); i++)
                path = Path.Combine(folder, $"{name} {i}{Extension}");
            // A path that exists here already holds these bytes, so exporting an unchanged skin
            // again reuses its file.
            if (!Path.Exists(path))
                SafeFile.WriteAllBytes(path, png);
            return path;
        }
        catch (Exception error) when (Disk.IsFailure(error) || error is ArgumentException or OverflowException)
        {
            EngineLog.Warning($"The skin can't be saved as {name}: {error.Message}");
            return null;
        }
    }

    /// <summary>
    /// Comparing lengths first avoids reading files that can't match.
    /// </summary>
    private static bool Holds(string path, ReadOnlySpan<byte> contents) =>
        File.Exists(path) && new FileInfo(path).Length == contents.Length && contents.SequenceEqual(File.ReadAllBytes(path));

    private void OnFileSaved()
    {
        // The event is static: left subscribed, this handler would report again at the next save.
        GalleryService.FileSaved -= OnFileSaved;
        OnExportFinished(true);
    }
}
