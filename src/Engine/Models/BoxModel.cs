namespace Engine.Models;

/// <summary>A figure of boxes on a tree of joints, with its clips. It faces +z and stands on y = 0. docs/models.md explains its file.</summary>
public sealed class BoxModel
{
    /// <summary>The length of a model unit in the scene: as much as a pixel of a block.</summary>
    public const float Unit = 1f / 32f;

    public required Joint[] Joints { get; init; }

    public required Box[] Boxes { get; init; }

    /// <summary>The clips, whose tracks name joints, each with the layer it plays on.</summary>
    public required (Clip Clip, int Layer)[] Clips { get; init; }

    /// <summary>The names of the pictures that it can wear.</summary>
    public required string[] Skins { get; init; }

    /// <summary>The height of those pictures; their width is <see cref="SkinLayout.Width"/>.</summary>
    public required int SkinHeight { get; init; }

    /// <summary>How far one round of its walk takes it, in model units.</summary>
    public required float Stride { get; init; }

    /// <summary>Reads the file of that name, with ".txt" added, in a folder. Models that it is like lie beside it.</summary>
    public static BoxModel Load(string folder, string name) =>
        Read(name, file => File.ReadAllLines(Path.Combine(folder, $"{file}.txt")));

    /// <exception cref="InvalidDataException">A line is wrong; the message says which and why.</exception>
    public static BoxModel Read(string name, Func<string, string[]> getLines) => new BoxModelReader(getLines).Read(name);

    /// <summary>The index of the joint of that name, or -1.</summary>
    public int FindJoint(string name) => Array.FindIndex(Joints, joint => joint.Name == name);
}
