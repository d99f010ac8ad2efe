namespace Tessaly.Tests.Engine;

[Collection(ApplicationCollection.Name)]
public sealed class PreferencesTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("tessaly-test-").FullName;

    public void Dispose()
    {
        Application.Stop();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void Values_of_every_kind_come_back_after_a_restart()
    {
        Application.Start(_folder);
        Preferences.SetString("a=b", "two\nlines, 100 % = ✓");
        Preferences.SetFloat("float", 0.1f);
        Preferences.SetInt("int", int.MinValue);
        Application.Stop();
        Application.Start(_folder);
        Assert.Equal("two\nlines, 100 % = ✓", Preferences.GetString("a=b"));
        Assert.Equal((0.1f, int.MinValue, 5), (Preferences.GetFloat("float"), Preferences.GetInt("int"), Preferences.GetInt("other", 5)));
    }

    [Fact]
    public void A_corrupt_file_is_kept_logged_once_and_replaced_by_defaults()
    {
        byte[] corrupt = [.. "good=1\n"u8, 0xFF, 0x00, .. "nonsense"u8];
        File.WriteAllBytes(Path.Combine(_folder, "preferences.txt"), corrupt);
        var lines = new List<string>();
        Action<string, string, LogKind> record = (text, _, _) => lines.Add(text);
        EngineLog.Written += record;
        Application.Start(_folder);
        EngineLog.Written -= record;

        Assert.Single(lines);
        Assert.False(Preferences.Has("good"));
        Preferences.SetInt("good", 2);
        Preferences.Save();
        Assert.Equal(corrupt, File.ReadAllBytes(Path.Combine(_folder, "preferences.txt.damaged")));
        Assert.Equal("good=2\n", File.ReadAllText(Path.Combine(_folder, "preferences.txt")));
    }
}
