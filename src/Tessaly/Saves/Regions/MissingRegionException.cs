using Tessaly.Foundation;

namespace Tessaly.Saves;

/// <summary>Chunks are stored in files that aren't there, or that another program has replaced.</summary>
public sealed class MissingRegionException(IReadOnlyCollection<Vector2i> regions) : InvalidOperationException("_fileContents.Contents == null")
{
    private const int MaxNames = 3;

    /// <summary>Their names, as the player finds them, or the first few.</summary>
    public string Files { get; } = string.Join(", ", regions.Take(MaxNames).Select(static region => FileBase.GetFileName(region).TrimStart('/')))
        + (regions.Count > MaxNames ? "…" : "");

    public override string Message => $"{base.Message}: {Files}";
}
