using System.Runtime.InteropServices;

namespace Engine;

/// <summary>One corner of a quad on an <see cref="ICanvas"/>; 28 bytes.</summary>
/// <param name="Position">Screen pixels from the bottom left.</param>
/// <param name="UV">Place in the picture, from its bottom left.</param>
/// <param name="Color">Multiplies the picture.</param>
/// <param name="FieldRange">
/// For letters, whose picture is a distance field: how many screen pixels the field spans. 0 for ordinary pictures.
/// </param>
/// <param name="FieldGrow">How many screen pixels a letter is grown by, which makes its outline.</param>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct CanvasVertex(Vector2 Position, Vector2 UV, Color32 Color, float FieldRange, float FieldGrow);
