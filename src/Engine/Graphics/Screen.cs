namespace Engine;

/// <summary>The window's drawing area in pixels. Without a window it has the size that a test gives it.</summary>
public static class Screen
{
    internal const float UsualDpi = 96f;

    /// <summary>The area got another size; whatever depends on it lays itself out again.</summary>
    public static event Action? Resized;

    public static int Width { get; private set; } = 1280;

    public static int Height { get; private set; } = 720;

    /// <summary>Pixels in an inch.</summary>
    public static float Dpi { get; private set; } = UsualDpi;

    /// <summary>While true the screen neither dims nor sleeps, however long the player touches nothing.</summary>
    public static bool StaysAwake { get; set; }

    /// <summary>Null without a window.</summary>
    public static IDisplay? Display { get; set; }

    public static Vector2 Size => new(Width, Height);

    public static void SetSize(int width, int height, float dpi = UsualDpi)
    {
        if (width <= 0 || height <= 0 || (width == Width && height == Height && dpi == Dpi))
            return;
        Width = width;
        Height = height;
        Dpi = dpi;
        Resized?.Invoke();
    }
}
