namespace Engine.Models;

/// <summary>A clip as a model file writes it: for a joint and a way to move, values at even steps from the start to the end.</summary>
internal sealed class ClipDraft(string name, float length, int layer)
{
    private const int KeysPerStep = 6;

    // Turns in degrees, then offsets in model units, each in the order x, y, z.
    private static readonly string[] Channels = ["pitch", "yaw", "roll", "right", "up", "ahead"];
    private static readonly float[] Mirror = [1f, -1f, -1f, -1f, 1f, 1f];

    private readonly OrderedDictionary<string, float[]?[]> _joints = [];

    public void Add(string joint, string channelName, float[] values, bool isMirrored)
    {
        int channel = Array.IndexOf(Channels, channelName);
        if (channel < 0)
            throw new FormatException($"\"{channelName}\" is none of {string.Join(", ", Channels)}.");
        _joints.TryAdd(joint, new float[Channels.Length][]);
        _joints[joint][channel] = isMirrored ? Array.ConvertAll(values, value => value * Mirror[channel]) : values;
    }

    /// <param name="unit">The length in the scene of an offset of 1.</param>
    public (Clip Clip, int Layer) Finish(float unit) =>
        (new Clip(name, length, [.. _joints.Select(joint => new ClipTrack(joint.Key, GetKeys(joint.Value, unit), IsEased: false))]), layer);

    private ClipKey[] GetKeys(float[]?[] channels, float unit)
    {
        int steps = Math.Max(1, channels.Max(values => values?.Length ?? 0) - 1) * KeysPerStep;
        var keys = new ClipKey[steps + 1];
        for (int i = 0; i <= steps; i++)
        {
            float share = i / (float)steps;
            Vector3 At(int first) => new(Sample(channels[first], share), Sample(channels[first + 1], share), Sample(channels[first + 2], share));
            keys[i] = new ClipKey(share * length, At(3) * unit, At(0));
        }
        return keys;
    }

    /// <summary>A smooth curve through the values that never swings beyond them.</summary>
    private static float Sample(float[]? values, float share)
    {
        if (values is not { Length: > 1 })
            return values?[0] ?? 0f;
        float place = share * (values.Length - 1);
        int from = Math.Min((int)place, values.Length - 2);
        float t = place - from, rise = values[from + 1] - values[from];
        float start = GetSlope(values, from), end = GetSlope(values, from + 1);
        return values[from] + t * (start + t * (3f * rise - 2f * start - end + t * (start + end - 2f * rise)));
    }

    private static float GetSlope(float[] values, int index)
    {
        int last = values.Length - 1;
        bool isEnd = index == 0 || index == last;
        // What ends where it began may be played in a loop, and has to pass that point without stopping.
        if (isEnd && values[0] != values[last])
            return 0f;
        float before = values[index] - values[isEnd ? last - 1 : index - 1];
        float after = values[isEnd ? 1 : index + 1] - values[index];
        return before * after <= 0f ? 0f : MathF.CopySign(1.5f * MathF.Min(MathF.Abs(before), MathF.Abs(after)), after);
    }
}
