using System.Text;

namespace Tessaly.Tests.Engine;

[Collection(ApplicationCollection.Name)]
public sealed class PreferencesTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("tessaly-test-").FullName;

    private string Stored => Path.Combine(_folder, "preferences.txt");

    public void Dispose()
    {
        Application.Stop();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void Values_of_every_kind_come_back_after_a_restart()
    {
        Application.Start(_folder);
        Preferences.SetString("a=b [c]", "two\nlines, 100 % = ✓\f");
        Preferences.SetFloat("float", 0.1f);
        Preferences.SetInt("int", int.MinValue);
        Restart();
        Assert.Equal("two\nlines, 100 % = ✓\f", Preferences.GetString("a=b [c]"));
        Assert.Equal((0.1f, int.MinValue, 5), (Preferences.GetFloat("float"), Preferences.GetInt("int"), Preferences.GetInt("other", 5)));
        Assert.False(Preferences.HasLostValues);
    }

    [Fact]
    public void Lines_of_earlier_versions_and_of_an_editor_count_as_they_stand()
    {
        File.WriteAllText(Stored, "PlayerName=Mira [7] = 50%25\r\nWalletCoins=70");
        Application.Start(_folder);
        Assert.Equal(("Mira [7] = 50%", 70), (Preferences.GetString("PlayerName"), Preferences.GetInt("WalletCoins")));
        Application.Stop();
        File.AppendAllText(Stored, "WalletCoins=80\n");
        Application.Start(_folder);
        Assert.Equal(("Mira [7] = 50%", 80), (Preferences.GetString("PlayerName"), Preferences.GetInt("WalletCoins")));
        Assert.False(Preferences.HasLostValues);
    }

    [Fact]
    public void What_damage_spares_is_kept_and_the_rest_is_known_to_be_lost()
    {
        var values = new SortedDictionary<string, string>(StringComparer.Ordinal)
        {
            ["ApplicationIsStarted"] = "0", ["Autojump"] = "1", ["BuildNumber"] = "28", ["ChunkLoadRadius"] = "4", ["Language"] = "German",
            ["ParentPasswordPref"] = "v1$100000$J4mJxQ==$8JtJ*Jpn", ["PlayerName"] = "Mira ✓", ["PurchasesId"] = "compass&skin_12",
            ["SoundValue"] = "0.3", ["WalletCoins"] = "2000",
        };
        byte[] whole = Encoding.UTF8.GetBytes(PreferenceLines.Write(values));
        var luck = new Random(27);
        for (int i = 0; i < 600; i++)
        {
            // The last line end can go without a loss.
            int at = luck.Next(whole.Length - 1);
            (byte[] damaged, int length) = (i % 3) switch
            {
                0 => (Flip(whole, at, luck.Next(8)), 1),
                1 => (Clear(whole, at, luck.Next(1, 200)), 200),
                _ => (whole[..at], whole.Length - at),
            };
            var read = new Dictionary<string, string>();
            Assert.False(PreferenceLines.Read(Encoding.UTF8.GetString(damaged), read), $"Nobody noticed case {i}.");
            int start = 0;
            foreach ((string key, string value) in values)
            {
                int end = Array.IndexOf(whole, (byte)'\n', start) + 1;
                bool isSpared = end < at || start > at + length;
                Assert.True(read.TryGetValue(key, out string? found) ? found == value : !isSpared, $"{key} became \"{found}\" in case {i}.");
                start = end;
            }
        }
    }

    [Fact]
    public void A_damaged_file_is_kept_before_it_is_written_anew()
    {
        byte[] damaged = [.. "good=1\n"u8, 0xFF, 0x00, .. "nonsense"u8];
        File.WriteAllBytes(Stored, damaged);
        Application.Start(_folder);
        Assert.True(Preferences.HasLostValues);
        Restart();
        Assert.Equal((1, false), (Preferences.GetInt("good"), Preferences.HasLostValues));
        Assert.Equal(damaged, File.ReadAllBytes(Assert.Single(Directory.GetFiles(_folder, "*.damaged.*"))));
    }

    [Theory]
    [InlineData("", false, true)]
    [InlineData(null, true, true)]
    [InlineData(null, false, false)]
    public void A_power_cut_may_leave_an_empty_file_or_none(string? stored, bool wasCutOff, bool isLost)
    {
        if (stored != null)
            File.WriteAllText(Stored, stored);
        if (wasCutOff)
            File.WriteAllText(Path.Combine(_folder, "game.lock"), "");
        Application.Start(_folder);
        Assert.Equal(isLost, Preferences.HasLostValues);
    }

    [Fact]
    public void A_renaming_that_was_cut_off_loses_nothing()
    {
        Application.Start(_folder);
        Preferences.SetInt("good", 1);
        Application.Stop();
        File.Move(Stored, Stored + ".new");
        Application.Start(_folder);
        Assert.Equal((1, false), (Preferences.GetInt("good"), Preferences.HasLostValues));
    }

    private static byte[] Flip(byte[] whole, int at, int bit)
    {
        byte[] copy = [.. whole];
        copy[at] ^= (byte)(1 << bit);
        return copy;
    }

    private static byte[] Clear(byte[] whole, int at, int length)
    {
        byte[] copy = [.. whole];
        copy.AsSpan(at, Math.Min(length, whole.Length - at)).Clear();
        return copy;
    }

    private void Restart()
    {
        Application.Stop();
        Application.Start(_folder);
    }
}
