using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>Plays what the sources say through the sound device. Where there is none, nothing happens.</summary>
internal sealed unsafe class SoundOutput : IDisposable
{
    private const int SampleRate = 48000;
    private const int Channels = 2;
    private const int SamplesAtOnce = 512 * Channels;
    private static Mixer? _mixer;
    private readonly SDL_AudioStream* _stream;

    public SoundOutput()
    {
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = Channels, freq = SampleRate };
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            _stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &OnSamplesWanted, 0);
        if (_stream == null)
        {
            EngineLog.Information("There is no sound device; the game is silent.");
            return;
        }
        _mixer = new Mixer(SampleRate);
        SDL_ResumeAudioStreamDevice(_stream);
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
