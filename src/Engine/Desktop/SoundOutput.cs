using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>Plays what the sources say through the sound device. Where there is none, it waits for one.</summary>
internal sealed unsafe class SoundOutput : IDisposable
{
    private const int SampleRate = 48000;
    private const int Channels = 2;
    private const int SamplesAtOnce = 512 * Channels;

    // The game's volumes suit a phone in the hand. Beside what else a computer plays they are soft.
    private const float Gain = 2.25f;

    private static Mixer? _mixer;
    private SDL_AudioStream* _stream;

    public SoundOutput()
    {
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO) || !TryOpen(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK))
            EngineLog.Information("There is no sound device; the game is silent.");
    }

    /// <summary>A silent game is heard as soon as a device is plugged in. Later the system chooses among them.</summary>
    public void OnDeviceAdded(SDL_AudioDeviceID device)
    {
        // Not every system makes the first one the one to use.
        if (_stream == null && !TryOpen(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK))
            TryOpen(device);
    }

    /// <summary>Sound that the system doesn't lead to another device by itself is opened anew.</summary>
    public void OnDeviceRemoved(SDL_AudioDeviceID device)
    {
        if (_stream == null || SDL_GetAudioStreamDevice(_stream) != device)
            return;
        SDL_DestroyAudioStream(_stream);
        _stream = null;
        _mixer = null;
        TryOpen(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK);
    }

    /// <summary>Once a frame.</summary>
    public void Step() => _mixer?.Follow(AudioSource.AllPlaying);

    public void Dispose()
    {
        if (_stream != null)
            SDL_DestroyAudioStream(_stream);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        _mixer = null;
    }

    private bool TryOpen(SDL_AudioDeviceID device)
    {
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = Channels, freq = SampleRate };
        _stream = SDL_OpenAudioDeviceStream(device, &format, &OnSamplesWanted, 0);
        if (_stream == null)
            return false;
        _mixer = new Mixer(SampleRate, Gain);
        return SDL_ResumeAudioStreamDevice(_stream);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void OnSamplesWanted(nint user, SDL_AudioStream* stream, int bytes, int totalBytes)
    {
        float* samples = stackalloc float[SamplesAtOnce];
        for (; bytes > 0; bytes -= SamplesAtOnce * sizeof(float))
        {
            _mixer?.Mix(new Span<float>(samples, SamplesAtOnce));
            SDL_PutAudioStreamData(stream, (nint)samples, SamplesAtOnce * sizeof(float));
        }
    }
}
