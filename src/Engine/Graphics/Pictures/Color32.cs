using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A colour of four bytes, as vertices and pictures store it.</summary>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct Color32(byte R, byte G, byte B, byte A = 255)
{
    public static readonly Color32 White = new(255, 255, 255);

    public static readonly Color32 Clear = new(0, 0, 0, 0);

    public static Color32 Grey(byte value) => new(value, value, value);

    public static implicit operator Color(Color32 color) =>
        new(color.R / 255f, color.G / 255f, color.B / 255f, color.A / 255f);
}
