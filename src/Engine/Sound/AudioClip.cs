using System.Buffers.Binary;

namespace Engine;

/// <summary>A sound, as its samples. Its length counts also where nothing can play it.</summary>
public sealed class AudioClip
{
    /// <summary>A sound of samples from -1 to 1; those of two channels alternate.</summary>
    public AudioClip(string name, int sampleRate, int channels, short[] samples)
    {
        Name = name;
        SampleRate = sampleRate;
        Channels = channels;
        Samples = samples;
    }

    public string Name { get; }

    public int SampleRate { get; }

    public int Channels { get; }

    /// <summary>The length in seconds.</summary>
    public float Length => (float)Samples.Length / Channels / SampleRate;

    internal short[] Samples { get; }

    /// <summary>Reads a WAV file of the game's own data. The clip bears its name without folder and ending.</summary>
    public static AudioClip Load(string path) =>
        FromWav(Path.GetFileNameWithoutExtension(path), File.ReadAllBytes(Application.ContentPath(path)));

    /// <summary>Reads a WAV file of 16-bit samples.</summary>
    public static AudioClip FromWav(string name, ReadOnlySpan<byte> file)
    {
        if (file.Length < 12 || !file.StartsWith("RIFF"u8) || !file[8..].StartsWith("WAVE"u8))
            throw new InvalidDataException($"{name} is not a WAV file.");
        int channels = 0, rate = 0;
        for (int at = 12; at + 8 <= file.Length;)
        {
            ReadOnlySpan<byte> kind = file.Slice(at, 4);
            int length = (int)Math.Min(BinaryPrimitives.ReadUInt32LittleEndian(file[(at + 4)..]), (uint)(file.Length - at - 8));
            ReadOnlySpan<byte> data = file.Slice(at + 8, length);
            if (kind.SequenceEqual("fmt "u8) && length >= 16)
            {
                channels = BinaryPrimitives.ReadUInt16LittleEndian(data[2..]);
                rate = BinaryPrimitives.ReadInt32LittleEndian(data[4..]);
                if (BinaryPrimitives.ReadUInt16LittleEndian(data[14..]) != 16 || channels is < 1 or > 2 || rate <= 0)
                    throw new InvalidDataException($"{name} must have 16-bit samples in one or two channels.");
            }
            else if (kind.SequenceEqual("data"u8) && channels > 0)
            {
                short[] samples = new short[length / 2];
                for (int i = 0; i < samples.Length; i++)
                    samples[i] = BinaryPrimitives.ReadInt16LittleEndian(data[(i * 2)..]);
                return new AudioClip(name, rate, channels, samples);
            }
            at += 8 + length + (length & 1);
        }
        throw new InvalidDataException($"{name} has no samples.");
    }
}
