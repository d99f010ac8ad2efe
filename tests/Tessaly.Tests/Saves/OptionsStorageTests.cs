/*
 * Checks how the game's options pass between OptionsStorage, which holds them in static members,
 * and Preferences, which stores them. Most tests put raw values into the store, call Init and look
 * at what was loaded; others set a property and look at what was stored. A new TestApplication is
 * made for each test, and the collection keeps these tests from running beside others that use the
 * same static state. The memory size of the device matters too, as it limits the view radius.
 */
using Tessaly.Settings;
using static Tessaly.Settings.Constants;

namespace Tessaly.Tests.Saves;

[Collection(ApplicationCollection.Name)]
public sealed class OptionsStorageTests : IDisposable
{
    private readonly TestApplication _application = new();
    /// <summary>
    /// The memory size is static, so it is noted before a test changes it and put back in Dispose.
    /// </summary>
    private readonly int _memorySize = Device.MemorySize;

    public void Dispose()
    {
        Device.MemorySize = _memorySize;
        _application.Dispose();
    }

    [Theory]
    [InlineData(4096, 4)]
    [InlineData(256, 2)]
    public void An_empty_store_gets_its_first_values(int memorySize, int radius)
    {
        // The first radius depends on memory, so the size must be set before Reset. A chunk is 16
        // blocks wide, so a radius of 4 puts the end of the fog at 64, and 2 puts it at 32.
        Device.MemorySize = memorySize;
        OptionsStorage.Reset();
        Assert.Equal(radius, Preferences.GetInt(Prefs.ChunkLoadRadius));
        Assert.Equal(28, Preferences.GetInt(Prefs.BuildNumber));
        Assert.Equal(10, Preferences.GetInt(Prefs.RateUsPeriod));
        Assert.Equal(radius * 16f, Fog.End);
        Assert.True(OptionsStorage.Autojump && OptionsStorage.EnableChat && !OptionsStorage.InvertYAxis);
    }

    /// <summary>
    /// The radius is brought into 2 to 6. NaN needs a case of its own because Math.Clamp lets it
    /// through; InRange would notice, as it sorts NaN below 0.
    /// </summary>
    [Theory]
    [InlineData("0", "NaN", 2)]
    [InlineData("99", "1e30", 6)]
    public void Stored_values_that_would_stop_any_world_are_clamped(string radius, string brightness, int expected)
    {
        Device.MemorySize = 4096;
        Preferences.SetString(Prefs.ChunkLoadRadius, radius);
        Preferences.SetString(Prefs.DarkAreaBrightness, brightness);
        OptionsStorage.Init();
        Assert.Equal(expected, OptionsStorage.ChunkletLookRadius);
        Assert.InRange(OptionsStorage.DarkAreaBrightness, 0f, 1f);
    }

    [Fact]
    public void Stored_values_are_loaded_by_their_rules()
    {
        Preferences.SetInt(Prefs.ChunkLoadRadius, 5);
        Preferences.SetFloat(Prefs.SoundVolume, 1f);
        Preferences.SetInt(Prefs.Autojump, 2);
        Preferences.SetInt(Prefs.Coins, 120);
        OptionsStorage.Init();
        // The fog distance follows from the radius: 5 * 16 = 80.
        Assert.Equal((5, 80, 151), (OptionsStorage.ChunkletLookRadius, OptionsStorage.FogDistance, OptionsStorage.MainCameraFarClip));
        // A stored volume of 1 is loaded as 0.3, although the property itself accepts 1.
        Assert.Equal(0.3f, OptionsStorage.SoundVolume);
        Assert.False(OptionsStorage.Autojump);
        Assert.Equal(120, OptionsStorage.Coins);
        // Loading takes the coins out of this key; the amount stays in OptionsStorage.
        Assert.False(Preferences.Has(Prefs.Coins));

        // With little memory the radius in use drops to 2 and the fog to 2 * 16 = 32, but the
        // player's stored 5 is left alone.
        Device.MemorySize = 256;
        OptionsStorage.Init();
        Assert.Equal((2, 32), (OptionsStorage.ChunkletLookRadius, OptionsStorage.FogDistance));
        Assert.Equal(5, Preferences.GetInt(Prefs.ChunkLoadRadius));
    }

    [Fact]
    public void Values_are_kept_within_their_limits()
    {
        OptionsStorage.ChunkletLookRadius = 9;
        Assert.Equal(6, Preferences.GetInt(Prefs.ChunkLoadRadius));
        OptionsStorage.ChunkletLookRadius = 0;
        Assert.Equal(2, Preferences.GetInt(Prefs.ChunkLoadRadius));
        OptionsStorage.SoundVolume = 1.5f;
        Assert.Equal(1f, OptionsStorage.SoundVolume);
        // A negative period is ignored, not clamped: the earlier 3 stays in the property and in
        // the store.
        OptionsStorage.CrossAdsPeriod = 3;
        OptionsStorage.CrossAdsPeriod = -1;
        Assert.Equal((3, 3), (OptionsStorage.CrossAdsPeriod, Preferences.GetInt(Prefs.CrossAdsPeriod)));
    }

    [Fact]
    public void Changes_of_the_profile_are_announced_once_stored()
    {
        var heard = new List<string>();
        // The handler reads the store and not the property, so it hears the new name only if that
        // was stored before the event.
        void OnChanged() => heard.Add(Preferences.GetString(Prefs.PlayerName));
        OptionsStorage.ProfileChanged += OnChanged;
        OptionsStorage.PlayerName = "Mira";
        // This changes the name in memory without storing or announcing it, so LoadPlayerName
        // brings back the stored one.
        OptionsStorage.SetPlayerName("Mira2");
        Assert.Equal("Mira2", OptionsStorage.PlayerName);
        OptionsStorage.LoadPlayerName();
        OptionsStorage.ProfileChanged -= OnChanged;
        Assert.Equal("Mira", OptionsStorage.PlayerName);
        Assert.Equal(["Mira"], heard);
    }

    [Fact]
    public void The_parental_password_cant_be_read_from_the_store()
    {
        Preferences.SetString(Prefs.ParentPassword, "earlier");
        // The plain text has to reach the file first, or its absence after the second SaveNow
        // would prove nothing.
        Preferences.SaveNow();
        OptionsStorage.Init();
        Assert.True(OptionsStorage.IsParentalControlPassword("earlier"));
        Preferences.SaveNow();
        Assert.DoesNotContain("earlier", File.ReadAllText(Path.Combine(_application.DataFolder, "preferences.txt")));

        OptionsStorage.SetParentalControlPassword("abcd");
        Assert.DoesNotContain("abcd", Preferences.GetString(Prefs.ParentPassword));
        // Init reads the password back from the store, so the checks below rest on the stored form
        // and not on what was left in memory.
        OptionsStorage.Init();
        Assert.True(OptionsStorage.IsParentalControlPassword("abcd"));
        Assert.False(OptionsStorage.IsParentalControlPassword("abcD"));
        OptionsStorage.SetParentalControlPassword("");
        Assert.False(OptionsStorage.HasParentalControlPassword || OptionsStorage.IsParentalControlPassword(""));
    }

    [Fact]
    public void The_device_keeps_its_identity()
    {
        // The number is fixed because string.GetHashCode differs from one process to the next.
        // Another algorithm would give other values for the same text.
        Assert.Equal(1099313834, OptionsStorage.Hash("abc"));
        Assert.Equal(OptionsStorage.DeviceId, OptionsStorage.DeviceId);
    }
}
