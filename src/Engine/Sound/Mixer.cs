namespace Engine;

/// <summary>Adds up the sounds of all sources that play. The device asks for samples on a thread of its own.</summary>
internal sealed class Mixer(int sampleRate, float gain = 1f)
{
    // Two that start within this time sound like one.
    private const double SecondsApart = 0.05;

    // A wave that ends in the middle is a click.
    private const float FadeSeconds = 0.005f;

    private readonly Lock _gate = new();
    private readonly List<Voice> _voices = [];
    private bool _isPaused;

    /// <summary>Starts, changes and ends voices as their sources say; once a frame, on the main thread.</summary>
    public void Follow(IReadOnlyList<AudioSource> sources)
    {
        lock (_gate)
        {
            _isPaused = AudioSource.AreAllPaused;
            foreach (Voice voice in _voices)
                voice.IsWanted = false;
            for (int i = 0; i < sources.Count; i++)
                if (sources[i].IsAudible)
                    Follow(sources[i]);
            // A voice whose source ended by itself plays its last samples; the clock of the frames is ahead of the device.
            for (int i = _voices.Count - 1; i >= 0; i--)
                if (_voices[i].IsDone || (_voices[i].IsCutOff && _voices[i].Seconds == 0d))
                    _voices.RemoveAt(i);
        }
    }

    /// <summary>Writes samples for two channels, from -1 to 1.</summary>
    public void Mix(Span<float> output)
    {
        output.Clear();
        lock (_gate)
        {
            for (int i = 0; i < _voices.Count && !_isPaused; i++)
                _voices[i].AddTo(output, sampleRate);
        }
        foreach (ref float sample in output)
            sample = Math.Clamp(sample * gain, -1f, 1f);
    }

    private void Follow(AudioSource source)
    {
        Voice? voice = null;
        for (int i = 0; i < _voices.Count; i++)
            if (_voices[i].Source == source && _voices[i].Start == source.StartCount)
                voice = _voices[i];
        if (voice == null)
        {
            voice = new Voice(source, source.Clip!, source.StartCount) { IsCovered = !source.Loops && IsJustHeard(source) };
            _voices.Add(voice);
        }
        voice.IsWanted = true;
        voice.Volume = source.Volume;
        voice.Pitch = source.Pitch;
        voice.Loops = source.Loops;
    }

    /// <summary>
    /// Whether the same clip has just started, as loud or louder. Both would be one wave of twice the height, and the things of
    /// a whole bag a bang.
    /// </summary>
    private bool IsJustHeard(AudioSource source) => _voices.Exists(
        voice => !voice.IsCovered && !voice.WasStopped && voice.Clip == source.Clip
            && voice.Seconds < SecondsApart && voice.Volume >= source.Volume);

    private sealed class Voice(AudioSource source, AudioClip clip, int start)
    {
        private double _position;
        private float _presence = 1f;

        public AudioSource Source => source;

        public int Start => start;

        public AudioClip Clip => clip;

        /// <summary>How much of the clip has been played.</summary>
        public double Seconds => _position / clip.SampleRate;

        public float Volume { get; set; }

        public float Pitch { get; set; }

        public bool Loops { get; set; }

        public bool IsWanted { get; set; }

        /// <summary>It runs along in silence.</summary>
        public bool IsCovered { get; init; }

        public bool IsDone { get; private set; }

        /// <summary>True when the source was stopped or started anew meanwhile, not when its clip merely ended.</summary>
        public bool WasStopped => Loops || source.LastCutOff >= start;

        /// <summary>It only fades.</summary>
        public bool IsCutOff => !IsWanted && WasStopped;

        public void AddTo(Span<float> output, int sampleRate)
        {
            short[] samples = clip.Samples;
            int frames = samples.Length / clip.Channels;
            double step = Pitch * clip.SampleRate / sampleRate;
            float volume = IsCovered ? 0f : Volume / 32768f;
            float fade = IsCutOff ? 1f / (FadeSeconds * sampleRate) : 0f;
            int right = clip.Channels - 1;
            IsDone |= frames == 0;
            for (int i = 0; i + 1 < output.Length && !IsDone; i += 2)
            {
                int frame = (int)_position;
                int next = frame + 1 < frames ? frame + 1 : Loops ? 0 : frame;
                float part = (float)(_position - frame);
                int a = frame * clip.Channels;
                int b = next * clip.Channels;
                output[i] += (samples[a] + (samples[b] - samples[a]) * part) * volume * _presence;
                output[i + 1] += (samples[a + right] + (samples[b + right] - samples[a + right]) * part) * volume * _presence;
                _position += step;
                _presence -= fade;
                IsDone = _presence <= 0f;
                if (_position < frames)
                    continue;
                if (Loops)
                    _position %= frames;
                else
                    IsDone = true;
            }
        }
    }
}
