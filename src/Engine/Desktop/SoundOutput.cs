using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Plays what the sources say through the sound device. Where there is none, nothing happens.</summary>
internal sealed unsafe class SoundOutput : IDisposable
{
    private const int SampleRate = 48000;
    private static Mixer? _mixer;
    private readonly bool _isReady;
    private readonly AudioStream _stream;

    public SoundOutput()
    {
        // A computer without sound is no fault: one plain line replaces the library's warnings.
        Raylib.SetTraceLogLevel(TraceLogLevel.None);
        Raylib.InitAudioDevice();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        _isReady = Raylib.IsAudioDeviceReady();
        if (!_isReady)
        {
            EngineLog.Information("There is no sound device; the game is silent.");
            return;
        }
        _mixer = new Mixer(SampleRate);
        _stream = Raylib.LoadAudioStream(SampleRate, 32, 2);
        Raylib.SetAudioStreamCallback(_stream, &OnSamplesWanted);
        Raylib.PlayAudioStream(_stream);
    }

    /// <summary>Once a frame.</summary>
    public void Step() => _mixer?.Follow(AudioSource.AllPlaying);

    public void Dispose()
    {
        if (_isReady)
        {
            Raylib.UnloadAudioStream(_stream);
            Raylib.CloseAudioDevice();
        }
        _mixer = null;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void OnSamplesWanted(void* buffer, uint frames) =>
        _mixer?.Mix(new Span<float>(buffer, (int)frames * 2));
}
