/*
 * Checks the small helpers: angles, weighted picks, array searches, world folders, text
 * encryption, packed colours and the values that depend on the game mode. Random results are made
 * exact by Fixed, which answers every overridden draw with the same fraction. Tests that need a
 * data folder or an installation create their own TestApplication, and those that change static
 * state put it back.
 */
using Tessaly.Foundation;
using Tessaly.Saves;

namespace Tessaly.Tests.Foundation;

[Collection(ApplicationCollection.Name)]
public sealed class UtilityTests
{
    /// <summary>
    /// With a limit of 30, an angle of 100 comes down to 30 and one of 200 goes up to 330, which is
    /// 360 - 30; 340 is already in range and stays.
    /// </summary>
    [Theory]
    [InlineData(100, 30)]
    [InlineData(300, 330)]
    [InlineData(200, 330)]
    [InlineData(340, 340)]
    [InlineData(20, 20)]
    [InlineData(180, 180)]
    public void An_angle_stays_within_thirty_degrees_of_zero(float angle, float expected) =>
        Assert.Equal(expected, Tools.ClampAngle(angle, 30f));

    [Fact]
    public void Weighted_picks_use_one_draw()
    {
        ProbabilityItemF<string>[] floats = [new("a", 0.5f), new("b", 0.3f), new("c", 0.2f)];
        // The shares add up to 0.5, 0.8 and 1, so a draw of 0.9 falls to the last item.
        Assert.Equal("c", floats.GetRandomItem(new Fixed(0.9)));
        Assert.Equal("c", floats.GetRandomItem01(new Fixed(0.9)));
        ProbabilityItemI<string>[] whole = [new("a", 0), new("b", 5), new("c", 5)];
        // The weights sum to 10, so the draws become 0, 4, 5 and 9. The item of weight 0 is not
        // picked even by 0; b takes 0 to 4 and c takes 5 to 9.
        Assert.Equal(["b", "b", "c", "c"], new[] { 0, 0.4, 0.5, 0.9 }.Select(draw => whole.GetRandomItem(new Fixed(draw))));
    }

    [Fact]
    public void The_highest_draw_is_still_a_letter()
    {
        // The largest float below 1 passes unchanged through the cast in NextSingle, whereas the
        // largest double below 1 would round up to 1.
        Chance.Source = new Fixed(MathF.BitDecrement(1f));
        string text = Tools.RandomString(2);
        Chance.Source = Random.Shared;
        Assert.Equal("ZZ", text);
    }

    [Fact]
    public void The_first_free_place_is_before_the_last_index()
    {
        // The search covers indices 0 to 3, so the empty place at 4 does not count.
        Assert.Equal(-1, new[] { "a", "b", "c", "d", null }.FirstEmpty(4));
        Assert.Equal(2, new[] { "a", "b", null, "d", null }.FirstEmpty(4));
        // An array too short for the limit throws, even though its first place is empty.
        Assert.Throws<IndexOutOfRangeException>(() => new string?[3].FirstEmpty(4));
        // Wraps as in a ring: -1 becomes 23999 and 24000 becomes 0. A length of 0 gives 0 instead
        // of a division by zero.
        Assert.Equal([23999L, 0L, 0L], [Tools.RepeatIndex(-1, 24000), Tools.RepeatIndex(24000, 24000), Tools.RepeatIndex(5, 0)]);
    }

    /// <summary>
    /// Windows drops a trailing dot, so "Upload." would name the folder Upload, and it reserves
    /// device names even with an extension, as in COM1.old. Folder names are refused in any case,
    /// but a longer word such as Console passes.
    /// </summary>
    [Theory]
    [InlineData("My world 2", true)]
    [InlineData("region", true)]
    [InlineData("", false)]
    [InlineData(" ", false)]
    [InlineData(".", false)]
    [InlineData("..", false)]
    [InlineData("../x", false)]
    [InlineData("a:b", false)]
    [InlineData("saved", false)]
    [InlineData("Downloaded", false)]
    [InlineData("Upload.", false)]
    [InlineData("preferences.txt", false)]
    [InlineData("nul", false)]
    [InlineData("COM1.old", false)]
    [InlineData("Console", true)]
    [InlineData("The end.", false)]
    [InlineData("line\nbreak", false)]
    public void A_world_name_can_be_no_path_and_no_folder_of_the_game(string name, bool isAllowed) =>
        Assert.Equal(isAllowed, WorldFolders.IsAllowedName(name));

    [Fact]
    public void Only_folders_of_worlds_are_ever_deleted()
    {
        using var application = new TestApplication();
        string data = application.DataFolder;
        string world = Make("Saved/Creative/One");
        string loose = Make("Loose");
        string photos = Make("Photos", withLevel: false);

        // The dotted paths resolve to the Creative folder, the Saved folder and the parent of the
        // data folder. Photos is a plain folder without level.dat, the file that marks a world.
        foreach (string refused in new[] { data, $"{data}/Saved",
            $"{data}/Saved/Creative/.", $"{data}/Saved/Creative/..", $"{data}/..", photos })
            Assert.Throws<UnauthorizedAccessException>(() => WorldFolders.Delete(refused));
        WorldFolders.Delete(world);
        WorldFolders.Delete(loose);
        Assert.Equal((false, false, true), (Directory.Exists(world), Directory.Exists(loose), Directory.Exists(photos)));

        string Make(string name, bool withLevel = true)
        {
            string path = Directory.CreateDirectory(Path.Combine(data, name)).FullName;
            if (withLevel)
                File.WriteAllText(Path.Combine(path, "level.dat"), "");
            return path;
        }
    }

    [Fact]
    public void Texts_are_enciphered_under_a_phrase_of_this_installation()
    {
        using var application = new TestApplication();
        string cipher = CryptoUtils.EncryptString("");
        Assert.Equal(48, Convert.FromBase64String(cipher).Length);
        Assert.Equal("", CryptoUtils.DecryptString(cipher));
        // The same text gives a different cipher each time, so ciphers cannot be compared to find
        // equal texts.
        Assert.NotEqual(CryptoUtils.EncryptString("Grüße"), CryptoUtils.EncryptString("Grüße"));
        Assert.Equal("Grüße", CryptoUtils.DecryptString(CryptoUtils.EncryptString("Grüße")));
        Assert.Equal(
            "Input is not a valid Base64 string.", Assert.Throws<ArgumentException>(() => CryptoUtils.DecryptString("abc")).Message);
        // These 31 bytes are valid Base64, so they pass the first check and are refused by the one
        // for length.
        string tooShort = Convert.ToBase64String(new byte[31]);
        Assert.Equal("Encrypted text is too short or corrupted.",
            Assert.Throws<ArgumentException>(() => CryptoUtils.DecryptString(tooShort)).Message);
    }

    [Fact]
    public void Packed_colours_keep_their_channels()
    {
        int colour = Colour.PackInt(1, 2, 3, 4);
        Assert.Equal("1:2:3:4", Colour.ToString(colour));
        // The array holds the third channel before the second, unlike the text form.
        Assert.Equal([1 / 255f, 3 / 255f, 2 / 255f, 4 / 255f], Colour.ToArray(colour));
        // The first channel ends up in the highest byte, and FromBigEndian reverses this.
        Assert.Equal(0x01020304, Colour.ToBigEndian(colour));
        Assert.Equal(colour, Colour.FromBigEndian(0x01020304));
        Assert.Equal("127:127:127:255", Colour.ToString(Colour.Grey));
        Assert.Equal("255:0:0:0", Colour.ToString(Colour.WithAlphaI(Colour.Red, 0)));
    }

    /// <summary>
    /// Being online changes only the digging time in Creative, from 0.3 to 2.2; the reach depends
    /// on the game type alone.
    /// </summary>
    [Theory]
    [InlineData(GameType.Survival, false, 0.75f, 6f)]
    [InlineData(GameType.Survival, true, 0.75f, 6f)]
    [InlineData(GameType.Creative, false, 0.3f, 10f)]
    [InlineData(GameType.Creative, true, 2.2f, 10f)]
    public void Digging_time_and_reach_follow_the_mode(GameType type, bool isOnline, float digTime, float reach)
    {
        (GameType, bool) before = (Globals.GameType, Globals.IsMultiplayerMode);
        (Globals.GameType, Globals.IsMultiplayerMode) = (type, isOnline);
        Assert.Equal((digTime, reach), (Globals.DigTime, Globals.InteractionDistance));
        (Globals.GameType, Globals.IsMultiplayerMode) = before;
    }

    /// <summary>
    /// A random source with a constant fraction. Whole numbers are scaled from it and cut off, so
    /// 0.9 with a maximum of 10 gives 9.
    /// </summary>
    private sealed class Fixed(double draw) : Random
    {
        public override double NextDouble() => draw;

        public override float NextSingle() => (float)draw;

        public override int Next(int maxValue) => (int)(draw * maxValue);

        public override int Next(int minValue, int maxValue) => minValue + Next(maxValue - minValue);
    }
}
