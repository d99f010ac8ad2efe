using Art.Drawing;

namespace Art.Interface;

/// <summary>A named picture of the interface, with the borders that keep their size when it is stretched.</summary>
public sealed record Sprite(string Name, Picture Picture, int Left = 0, int Top = 0, int Right = 0, int Bottom = 0);
