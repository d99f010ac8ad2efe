/*
 * Checks audio sources in two ways: by the frame clock alone, with no device playing them, and
 * through a Mixer that renders into an array. For the second, a test starts or stops sources,
 * passes AudioSource.AllPlaying to Follow, and only then calls Mix. The output interleaves two
 * channels, so a frame takes two floats and a second takes 96000. MakeTone supplies the sine that
 * the expected peaks, crossings and lengths are worked out from.
 */
namespace Tessaly.Tests.Engine;

[Collection(ApplicationCollection.Name)]
public sealed class SoundTests : IDisposable
{
    private const int Rate = 48000;
    private readonly TestApplication _application = new();

    public void Dispose() => _application.Dispose();

    [Fact]
    public void Without_a_device_a_clip_takes_its_time_and_a_loop_never_ends()
    {
        AudioSource source = new SceneObject("Source").Add<AudioSource>();
        source.Clip = MakeTone(seconds: 1f);
        source.Pitch = 2f;
        // One second at double pitch lasts 0.5 s, and the delay makes it 0.75 s: still playing
        // after 0.7 s, over after 0.9 s. The time scale of 0 shows that sound follows real time.
        source.Play(delay: 0.25f);
        Time.Scale = 0f;
        _application.Step(frames: 7, seconds: 0.1);
        Assert.True(source.IsPlaying);
        _application.Step(frames: 2, seconds: 0.1);
        Assert.False(source.IsPlaying);

        source.Loops = true;
        source.Play();
        _application.Step(frames: 50, seconds: 0.1);
        Assert.True(source.IsPlaying);
        source.SceneObject.SetActive(false);
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void The_mixer_plays_at_the_pitch_and_volume_of_the_source_and_loops_without_a_gap()
    {
        AudioSource source = new SceneObject("Source").Add<AudioSource>();
        // 0.1 s holds 44 whole waves of 440 Hz, so the end of the clip joins its start smoothly
        // when looped.
        source.Clip = MakeTone(seconds: 0.1f);
        source.Loops = true;
        source.Pitch = 2f;
        source.Volume = 0.5f;
        source.Play();
        var mixer = new Mixer(Rate);
        mixer.Follow(AudioSource.AllPlaying);
        float[] output = new float[Rate * 2];
        mixer.Mix(output);

        // 440 Hz at twice the speed crosses zero upwards 880 times in a second.
        int crossings = 0;
        for (int i = 2; i < output.Length; i += 2)
            crossings += output[i - 2] < 0f && output[i] >= 0f ? 1 : 0;
        Assert.InRange(crossings, 878, 881);
        Assert.Equal(0.5f, output.Max(), 0.01f);
        // An 880 Hz sine at volume 0.5 changes by at most 0.5 · 2π · 880 / 48000 ≈ 0.058 between
        // frames, so a larger jump means a break at the loop.
        Assert.True(Enumerable.Range(1, Rate - 1).Max(i => MathF.Abs(output[i * 2] - output[i * 2 - 2])) < 0.06f, "there is a gap");

        source.Stop();
        mixer.Follow(AudioSource.AllPlaying);
        // The last left sample of the old buffer is kept because Mix overwrites the array; the
        // first comparison spans both buffers.
        float last = output[^2];
        mixer.Mix(output);
        foreach (float sample in output.Where(static (_, i) => i % 2 == 0))
        {
            Assert.True(MathF.Abs(sample - last) < 0.06f, "it pops");
            last = sample;
        }
        // The fade after a stop must be over within 960 floats, which is 480 frames or 10 ms.
        Assert.All(output.Skip(Rate / 50), static sample => Assert.Equal(0f, sample));
    }

    [Fact]
    public void A_whole_bag_sounds_like_one_thing()
    {
        AudioClip clip = MakeTone(seconds: 0.1f);
        for (int i = 0; i < 36; i++)
        {
            AudioSource source = new SceneObject("Source").Add(new AudioSource { Clip = clip, Volume = 0.3f });
            source.Play();
        }
        var mixer = new Mixer(Rate);
        mixer.Follow(AudioSource.AllPlaying);
        float[] output = new float[Rate];
        mixer.Mix(output);
        // Thirty-six equal sources added up would peak at 10.8; the mix must stay at the volume of
        // one.
        Assert.Equal(0.3f, output.Max(), 0.01f);
    }

    [Fact]
    public void A_sound_that_starts_again_at_once_is_heard()
    {
        AudioSource source = new SceneObject("Source").Add(new AudioSource { Clip = MakeTone(seconds: 0.1f) });
        var mixer = new Mixer(Rate);
        float[] output = new float[Rate];
        // The second start comes before anything was mixed, and must not silence the sound.
        for (int i = 0; i < 2; i++)
        {
            source.Play();
            mixer.Follow(AudioSource.AllPlaying);
        }
        mixer.Mix(output);
        Assert.Equal(1f, output.Max(), 0.01f);
    }

    [Fact]
    public void A_click_is_heard_to_its_end_when_a_slow_frame_follows()
    {
        AudioSource source = new SceneObject("Source").Add(new AudioSource { Clip = MakeTone(seconds: 0.1f) });
        source.Play();
        var mixer = new Mixer(Rate);
        mixer.Follow(AudioSource.AllPlaying);
        // The frame outlasts the 0.1 s clip, so by the clock the source is over before a sample
        // was mixed.
        _application.Step(seconds: 0.6);
        source.Stop();
        mixer.Follow(AudioSource.AllPlaying);
        float[] output = new float[Rate];
        mixer.Mix(output);
        // Halving turns a float index into a frame; the clip has 4800 frames, and the last audible
        // one must lie at its very end.
        Assert.InRange(Array.FindLastIndex(output, static sample => sample != 0f) / 2, Rate / 10 - 2, Rate / 10);
    }

    private static AudioClip MakeTone(float seconds)
    {
        short[] samples = new short[(int)(Rate * seconds)];
        for (int i = 0; i < samples.Length; i++)
            samples[i] = (short)(MathF.Sin(i * 440f * MathF.Tau / Rate) * 32767f);
        return new AudioClip("tone", Rate, channels: 1, samples);
    }
}
