/*
 * Checks that preferences survive restarts, edits by hand, damage and saves that were cut off.
 * Each test has a temporary folder. Application.Start reads the file there, Application.Stop
 * writes it, and Restart does both, so that what is read afterwards comes from the disk. Between
 * the two a test can change the file, and through the static hook Disk.BeforeStep it can hold up a
 * save or make it fail. HasLostValues tells whether the last start found something missing or
 * damaged.
 */
using System.Text;

namespace Tessaly.Tests.Engine;

[Collection(ApplicationCollection.Name)]
public sealed class PreferencesTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("tessaly-test-").FullName;

    /// <summary>
    /// A save is first written beside this file, with ".new" added to its name, and then renamed to
    /// it.
    /// </summary>
    private string Stored => Path.Combine(_folder, "preferences.txt");

    public void Dispose()
    {
        // Stopping still saves into the folder, so it comes before the deletion.
        Application.Stop();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void Values_of_every_kind_come_back_after_a_restart()
    {
        Application.Start(_folder);
        // The key and the value contain what has a meaning in the file: the equals sign, the
        // percent sign and line breaks.
        Preferences.SetString("a=b [c]", "two\nlines, 100 % = ✓\f");
        // Half of a surrogate pair can't be written as UTF-8. It comes back as the replacement
        // character, which doesn't count as a loss.
        Preferences.SetString("half a letter", "Max \uD83D");
        Preferences.SetFloat("float", 0.1f);
        Preferences.SetInt("int", int.MinValue);
        Restart();
        Assert.Equal(("two\nlines, 100 % = ✓\f", "Max \uFFFD"), (Preferences.GetString("a=b [c]"), Preferences.GetString("half a letter")));
        Assert.Equal((0.1f, int.MinValue, 5), (Preferences.GetFloat("float"), Preferences.GetInt("int"), Preferences.GetInt("other", 5)));
        Assert.False(Preferences.HasLostValues);
    }

    [Theory]
    [InlineData("PlayerName=Mira [7] = 50%25\r\nWalletCoins=70")]
    [InlineData("\uFEFFPlayerName=Mira [7] = 50%25\n\nWalletCoins=70\n")]
    [InlineData("Other=Max \uFFFD\nPlayerName=Mira [7] = 50%25\nWalletCoins=70\n")]
    public void Lines_of_earlier_versions_and_of_an_editor_count_as_they_stand(string text)
    {
        File.WriteAllText(Stored, text);
        Application.Start(_folder);
        // The first start reads the old lines, and the restart reads what was made of them, so
        // both ways are tested at once.
        Restart();
        Assert.Equal(("Mira [7] = 50%", 70), (Preferences.GetString("PlayerName"), Preferences.GetInt("WalletCoins")));
        Assert.False(Preferences.HasLostValues);
    }

    [Fact]
    public void An_earlier_version_reads_the_file_and_may_write_it_anew()
    {
        Application.Start(_folder);
        Preferences.SetInt("WalletCoins", 70);
        Preferences.SetString("PlayerName", "a = b");
        Application.Stop();
        // It knows nothing but a key and a value in each line, and sorts them.
        string[] lines = File.ReadAllLines(Stored);
        // Just one equals sign per line means that the one in the value "a = b" is escaped, and
        // that the line with the sum has the same form.
        Assert.All(lines, static line => Assert.Equal(2, line.Split('=').Length));
        Assert.Contains("WalletCoins=70", lines);
        // The value changes here and the lines are put in order, yet no loss is reported. The next
        // test makes the same change but leaves the rest of the file as it was, and there it is.
        File.WriteAllLines(Stored, lines.Select(static line => line.Replace("=70", "=80")).Order(StringComparer.Ordinal));
        Application.Start(_folder);
        Assert.Equal((80, "a = b"), (Preferences.GetInt("WalletCoins"), Preferences.GetString("PlayerName")));
        Assert.False(Preferences.HasLostValues);
    }

    [Fact]
    public void A_line_that_was_changed_by_hand_counts_though_the_sum_is_wrong()
    {
        Application.Start(_folder);
        Preferences.SetInt("WalletCoins", 70);
        Application.Stop();
        File.WriteAllText(Stored, File.ReadAllText(Stored).Replace("=70", "=80"));
        Application.Start(_folder);
        Assert.Equal((80, true), (Preferences.GetInt("WalletCoins"), Preferences.HasLostValues));
    }

    [Fact]
    public void What_damage_spares_is_kept_and_the_player_is_told_of_the_rest()
    {
        // The loop below walks through keys and lines side by side, so the keys must be in the
        // order in which they are written.
        var values = new SortedDictionary<string, string>(StringComparer.Ordinal)
        {
            ["ApplicationIsStarted"] = "0", ["Autojump"] = "1", ["BuildNumber"] = "28", ["ChunkLoadRadius"] = "4", ["Language"] = "German",
            ["ParentPasswordPref"] = "v1$100000$J4mJxQ==$8JtJ*Jpn", ["PlayerName"] = "Mira ✓", ["PurchasesId"] = "compass&skin_12",
            ["SoundValue"] = "0.3", ["WalletCoins"] = "2000",
        };
        byte[] whole = Encoding.UTF8.GetBytes(PreferenceLines.Write(values));
        // The first line holds the sum and no value, so damage that stays within it costs nothing.
        int sumEnd = Array.IndexOf(whole, (byte)'\n') + 1;
        // The fixed seed makes a case that fails come back under the same number.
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
            bool isWhole = PreferenceLines.Read(damaged, read);
            // Damage may go unnoticed only if it ends within the line of the sum.
            Assert.True(!isWhole || at + length <= sumEnd, $"Nobody noticed case {i}.");
            int start = sumEnd;
            foreach ((string key, string value) in values)
            {
                int end = Array.IndexOf(whole, (byte)'\n', start) + 1;
                // The line right behind the damage isn't spared, since its border may be gone. If
                // the line end at 99 is hit, at + length is 100, and the next line, which starts
                // at 100, may have merged with the one before.
                bool isSpared = end <= at || start > at + length;
                // Only a flipped bit can make another value of one.
                if (isSpared || (length > 1 && read.ContainsKey(key)))
                    Assert.True(read.GetValueOrDefault(key) == value, $"{key} became \"{read.GetValueOrDefault(key)}\" in case {i}.");
                start = end;
            }
        }
    }

    [Fact]
    public void A_damaged_file_is_kept_before_it_is_written_anew()
    {
        // One good line stands before bytes that can't be UTF-8, so the test sees both the value
        // that is saved and the loss.
        byte[] damaged = [.. "good=1\n"u8, 0xFF, 0x00, .. "nonsense"u8];
        File.WriteAllBytes(Stored, damaged);
        Application.Start(_folder);
        Assert.True(Preferences.HasLostValues);
        Restart();
        Assert.Equal((1, false), (Preferences.GetInt("good"), Preferences.HasLostValues));
        // There must be exactly one copy, byte for byte as the file was, although the file itself
        // has been written anew and reads as whole.
        Assert.Equal(damaged, File.ReadAllBytes(Assert.Single(Directory.GetFiles(_folder, "*.damaged.*"))));
    }

    [Theory]
    [InlineData("", true)]
    [InlineData(null, false)]
    public void An_emptied_file_is_a_loss_and_a_missing_one_a_fresh_start(string? stored, bool isLost)
    {
        // With null there is no file at all. The empty ".new" file lies there in both cases and
        // must not turn a fresh start into a loss.
        if (stored != null)
            File.WriteAllText(Stored, stored);
        // A full disk or a kill may have cut off the first save.
        File.WriteAllText(Stored + ".new", "");
        Application.Start(_folder);
        Assert.Equal(isLost, Preferences.HasLostValues);
    }

    [Fact]
    public void A_renaming_that_was_cut_off_loses_nothing()
    {
        Application.Start(_folder);
        Preferences.SetInt("good", 1);
        Application.Stop();
        // This is the state after the old file has gone and before the new one has got its name.
        File.Move(Stored, Stored + ".new");
        Application.Start(_folder);
        Assert.Equal((1, false), (Preferences.GetInt("good"), Preferences.HasLostValues));
    }

    [Theory]
    [InlineData("", 2)]
    [InlineData("a half", 1)]
    [InlineData("an edit", 1)]
    [InlineData("a clock set back", 2)]
    public void What_could_not_take_its_place_when_the_game_closed_counts_unless_it_is_a_half_or_older(string fate, int expected)
    {
        const int sharingViolation = unchecked((int)0x80070020);
        Application.Start(_folder);
        Preferences.SetInt("coins", 1);
        // Now 1 is in the file itself. The 2 set next gets no further than the ".new" file,
        // because its renaming fails.
        Restart();
        Preferences.SetInt("coins", 2);
        // This has to happen before the save, which then dates itself later than the file despite
        // the clock. So 2 still counts as the newer value.
        if (fate == "a clock set back")
            File.SetLastWriteTimeUtc(Stored, DateTime.UtcNow.AddHours(1));
        Disk.BeforeStep = static (step, _) =>
        {
            if (step == "rename")
                throw new IOException("It is being scanned.", sharingViolation);
        };
        Application.Stop();
        // The hook is static and would also stop the renaming at the next start.
        Disk.BeforeStep = null;
        if (fate == "a half")
            File.WriteAllBytes(Stored + ".new", File.ReadAllBytes(Stored + ".new")[..^2]);
        else if (fate == "an edit")
            File.SetLastWriteTimeUtc(Stored, DateTime.UtcNow.AddMinutes(1));

        Application.Start(_folder);
        Assert.Equal((expected, false), (Preferences.GetInt("coins"), Preferences.HasLostValues));
        // The second restart shows that the choice was written down and that no ".new" file is
        // left to be weighed again.
        Restart();
        Assert.Equal(expected, Preferences.GetInt("coins"));
        Assert.False(File.Exists(Stored + ".new"));
    }

    [Fact]
    public void Each_save_is_dated_later_than_the_last_although_the_clock_was_set_back()
    {
        Application.Start(_folder);
        Preferences.SaveNow();
        // The dates decide between the file and a ".new" one, so a save dated by a clock that was
        // set back would lose to an older file.
        DateTime last = DateTime.UtcNow.AddHours(1);
        File.SetLastWriteTimeUtc(Stored, last);
        Preferences.SaveNow();
        Assert.True(File.GetLastWriteTimeUtc(Stored) > last);
    }

    [Fact]
    public void Nobody_waits_for_a_save_that_is_being_scanned()
    {
        Application.Start(_folder);
        using var scanned = new ManualResetEventSlim();
        // The save hangs here until the test releases it. The limit of 5 seconds keeps a failed
        // test from hanging forever.
        Disk.BeforeStep = (_, _) => scanned.Wait(TimeSpan.FromSeconds(5));
        Preferences.SetInt("coins", 1);
        Task save = Preferences.Save();
        // Reading and writing go on while the save waits. The 2 comes too late for it, so the save
        // on stopping has to store it.
        Preferences.SetInt("coins", Preferences.GetInt("coins") + 1);
        Assert.False(save.IsCompleted);
        // The hook goes before the release, so that no later step calls an event that is disposed
        // at the end of the test.
        Disk.BeforeStep = null;
        scanned.Set();
        Restart();
        Assert.Equal(2, Preferences.GetInt("coins"));
    }

    private static byte[] Flip(byte[] whole, int at, int bit)
    {
        // The copy leaves the whole file untouched for the cases that follow.
        byte[] copy = [.. whole];
        copy[at] ^= (byte)(1 << bit);
        return copy;
    }

    private static byte[] Clear(byte[] whole, int at, int length)
    {
        byte[] copy = [.. whole];
        // Near the end fewer bytes are left than asked for, and only those are set to zero.
        copy.AsSpan(at, Math.Min(length, whole.Length - at)).Clear();
        return copy;
    }

    private void Restart()
    {
        Application.Stop();
        Application.Start(_folder);
    }
}
