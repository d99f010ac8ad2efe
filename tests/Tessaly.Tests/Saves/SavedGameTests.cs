/*
 * Checks how a saved game's folder is described, how version texts are parsed and how chunks are
 * assigned to region files. The folder test walks a SavedGame from a missing folder through Init
 * to Delete.
 */
using Tessaly.Foundation;
using Tessaly.Saves;

namespace Tessaly.Tests.Saves;

[Collection(ApplicationCollection.Name)]
public sealed class SavedGameTests : IDisposable
{
    private readonly TestApplication _application = new();

    public void Dispose() => _application.Dispose();

    [Fact]
    public void A_folder_is_described_as_it_was_when_looked_at()
    {
        string path = Path.Combine(_application.DataFolder, "Saved", "Creative", "Home");
        var game = new SavedGame(path, "Home");
        Assert.Equal((false, false, GameType.Survival), (game.Exists, game.IsCorrect, game.GameType));

        Directory.CreateDirectory(Path.Combine(path, "region"));
        var level = new NbtFile([new NbtCompound("Data") { new NbtInt("MobType", 1) }]);
        new NbtFileProcessor().SaveCompressedFile(Path.Combine(path, "level.dat"), level);
        // The folder is there by now, but the description stays as it was until Init looks again.
        Assert.False(game.Exists);
        game.Init();
        Assert.Equal((true, true, GameType.Creative, MobType.Normal), (game.Exists, game.IsCorrect, game.GameType, game.MobType));
        // Neither a trailing separator nor another name makes it a different game.
        Assert.Equal(new SavedGame(path + Path.DirectorySeparatorChar, "x"), game);

        game.Delete();
        Assert.False(game.Exists || Directory.Exists(path));
    }

    /// <summary>
    /// Digits after the first dot are joined, so 1.7.3 becomes 1.73. Without a version text the
    /// platform letter decides, and its case matters: J and j both give 2.8, but only J has the
    /// newer level file.
    /// </summary>
    [Theory]
    [InlineData("2.9", "u", 2.9f, true)]
    [InlineData("1.7.3", "u", 1.73f, true)]
    [InlineData("3", "u", 3f, true)]
    [InlineData("1.2", "u", 1.2f, false)]
    [InlineData("", "u", 1.2f, false)]
    [InlineData("", "J", 2.8f, true)]
    [InlineData("", "j", 2.8f, false)]
    public void Versions_are_read_from_their_text(string version, string platform, float expected, bool isNewer)
    {
        var parsed = new VersionPlatform(version, platform);
        Assert.Equal((expected, isNewer), (parsed.Version, parsed.HasNewerLevelFile));
    }

    [Fact]
    public void Chunks_lie_in_regions_of_32()
    {
        // Region coordinates round down: chunk -1 belongs to region -1, while a plain division by
        // 32 would give 0.
        Assert.Equal(new Vector2i(1, -1), FileBase.GetFileCoords(new Vector2i(33, -1)));
        Assert.Equal("/r.1.-1.mcr", FileBase.GetFileName(new Vector2i(1, -1)));
    }
}
