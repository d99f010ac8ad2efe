namespace Tessaly.Tests.Window;

/// <summary>A test with a data folder for its <see cref="PlayedGame"/>s, which outlives each of them.</summary>
[Collection(ApplicationCollection.Name)]
public abstract class PlayedTest : IDisposable
{
    protected string Folder { get; } = Directory.CreateTempSubdirectory("tessaly-play-").FullName;

    public virtual void Dispose()
    {
        Directory.Delete(Folder, recursive: true);
        GC.SuppressFinalize(this);
    }

    /// <summary>The next game in the folder begins on the home page.</summary>
    protected void SkipProfile(string? playerName = null) => File.WriteAllText(
        Path.Combine(Folder, "preferences.txt"), playerName == null ? "FirstTime=0\n" : $"FirstTime=0\nPlayerName={playerName}\n");
}
