/*
 * Checks the volume and pitch of block sounds, pausing, and the reuse of sound sources. The static
 * calls of Audio work through the component that each test instance adds to its own scene, and
 * Step lets the clips play out.
 */
using Tessaly.Settings;
using Tessaly.Sounds;

namespace Tessaly.Tests.Gameplay;

[Collection(ApplicationCollection.Name)]
public sealed class AudioTests : IDisposable
{
    private readonly TestApplication _application = new();
    /// <summary>
    /// Must come after the application, whose scene it joins. Its children are the sources that the
    /// last test counts.
    /// </summary>
    private readonly Audio _audio = new SceneObject("Audio").Add<Audio>();

    public void Dispose() => _application.Dispose();

    [Fact]
    public void Steps_are_soft_and_hits_are_low()
    {
        Audio.PlayStep(2);
        Audio.PlayHit(20);
        AudioSource[] sources = [.. AudioSource.AllPlaying];
        Assert.StartsWith("gravel", sources[0].Clip!.Name);
        Assert.StartsWith("glass", sources[1].Clip!.Name);
        // The expected volume is worked out from the current setting, so the test holds whatever
        // that is.
        Assert.Equal((0.2f * OptionsStorage.SoundVolume, 1f), (sources[0].Volume, sources[0].Pitch));
        Assert.Equal(0.65f, sources[1].Pitch);
    }

    [Fact]
    public void Paused_sounds_wait_where_they_are()
    {
        AudioSource voice = new SceneObject("Voice").Add(new AudioSource { Clip = AudioContainer.JumpEnd });
        voice.Play();
        Audio.PauseSounds();
        _application.Step(60);
        // A paused source still counts as playing. The same 60 frames are enough to finish the
        // clip once it is resumed.
        Assert.True(voice.IsPlaying);
        Audio.ResumeSounds();
        _application.Step(60);
        Assert.False(voice.IsPlaying);
    }

    [Fact]
    public void Sources_are_used_again()
    {
        for (int i = 0; i < 11; i++)
            Audio.PlayButtonClick();
        Assert.Equal(11, AudioSource.AllPlaying.Count);
        _application.Step(60);
        Assert.Empty(AudioSource.AllPlaying);
        // Eleven sources played at once, but ten are kept for reuse. Inactive ones are included,
        // because a waiting source may be switched off.
        Assert.Equal(10, _audio.SceneObject.GetAllInChildren<SoundSource>(includeInactive: true).Count);
    }
}
