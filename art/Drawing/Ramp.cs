namespace Art.Drawing;

/// <summary>The few related colours of one material, from shadow to light.</summary>
public sealed class Ramp
{
    private const int Steps = 5;

    private readonly Colour[] _colours = new Colour[2 * Steps + 1];

    /// <param name="colour">the colour of tone 0</param>
    /// <param name="contrast">how much lighter tone 1 is</param>
    public Ramp(Colour colour, float contrast = 0.16f)
    {
        Base = colour;
        for (int i = 0; i < _colours.Length; i++)
            _colours[i] = colour.Shade((i - Steps) * contrast / Steps * 1.25f);
    }

    public Ramp(string hex, float contrast = 0.16f) : this(Colour.Hex(hex), contrast) { }

    public Colour Base { get; }

    /// <summary>The nearest of the ramp's colours; tones run from -1 to 1.</summary>
    public Colour At(float tone) => _colours[Math.Clamp((int)MathF.Round(tone * Steps), -Steps, Steps) + Steps];
}
