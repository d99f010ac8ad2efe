namespace Engine;

/// <summary>A picture to draw with, named by its file in the data folder.</summary>
public sealed class Texture(string file, int width, int height)
{
    public string File => file;

    public int Width => width;

    public int Height => height;
}
