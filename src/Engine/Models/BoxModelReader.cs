/*
 * Turns the lines of a model file into joints, boxes and clips, and these into one BoxModel. Read
 * goes through ReadFile, and ReadLine picks the handler by a line's first word. A "like" line
 * calls ReadFile again, so the other file fills the same lists and the lines after it change what
 * it left there. Order therefore matters: a parent comes before its joint, a joint before its box,
 * a clip before its movements. The lists are not cleared between calls, so each Read needs a new
 * reader.
 */
namespace Engine.Models;

/// <summary>Reads one model file, and the file that it is like.</summary>
internal sealed class BoxModelReader(Func<string, string[]> getLines)
{
    private const string Right = "Right", Left = "Left";
    private static readonly Vector3 Mirror = new(-1f, 1f, 1f);
    /// <summary>
    /// A reflection in x keeps a turn about the x axis and reverses those about y and z.
    /// </summary>
    private static readonly Vector3 MirrorTurn = new(1f, -1f, -1f);

    private readonly List<Joint> _joints = [];
    private readonly List<Box> _boxes = [];
    /// <summary>
    /// A clip that is defined again under its name replaces the earlier one whole, but keeps its
    /// place in the order.
    /// </summary>
    private readonly OrderedDictionary<string, ClipDraft> _clips = [];
    private readonly HashSet<string> _files = [];
    /// <summary>
    /// The joints of the latest "joint" or "pair" line, which the boxes below it hang on: one, or
    /// the right one and then the left.
    /// </summary>
    private int[] _carriers = [];
    private ClipDraft? _clip;
    private string[] _skins = [];
    private int _skinHeight;
    private float _stride = 1f;
    /// <summary>
    /// Gathers the height factors of scaled joints that have no parent, for the offsets in clips.
    /// </summary>
    private float _scale = 1f;

    public BoxModel Read(string name)
    {
        ReadFile(name);
        // Has to wait for the last line, because scaling and removing boxes can change which point
        // is lowest.
        Stand();
        return new BoxModel
        {
            Joints = [.. _joints], Boxes = [.. _boxes], Skins = _skins, SkinHeight = _skinHeight, Stride = _stride,
            Clips = [.. _clips.Values.Select(clip => clip.Finish(BoxModel.Unit * _scale))],
        };
    }

    private void ReadFile(string name)
    {
        if (!_files.Add(name))
            throw new FormatException($"{name} can't be like itself.");
        Words.ReadLines(name, getLines(name), ReadLine);
        // Stand takes a minimum over the boxes, which would throw on an empty list.
        if (_boxes.Count == 0)
            throw new InvalidDataException($"{name} has no boxes.");
        // The first file that ends lays the skin out: a model that is like it wears the same ones.
        if (_skinHeight == 0)
            _skinHeight = SkinLayout.Arrange(_boxes);
        // Without this, movements after a "like" line would go on filling the last clip of the
        // file it named.
        _clip = null;
    }

    private void ReadLine(Words words)
    {
        switch (words.Next())
        {
            case "skins": _skins = words.Rest(); break;
            case "stride": _stride = words.Positive(); break;
            case "joint": ReadJoint(words, isPair: false); break;
            case "pair": ReadJoint(words, isPair: true); break;
            case "box": ReadBox(words, isRod: false); break;
            case "rod": ReadBox(words, isRod: true); break;
            case "like": ReadFile(words.Next()); break;
            case "scale": ReadScale(words); break;
            case "without": Array.ForEach(words.Rest(), Remove); break;
            case "clip": ReadClip(words); break;
            // Any other word is taken for joint names, so a misspelt keyword ends up in the errors
            // of ReadMovement.
            case var joints: ReadMovement(joints, words); break;
        }
    }

    private void ReadJoint(Words words, bool isPair)
    {
        string name = words.Next(), parentName = words.Next();
        Vector3 pivot = words.Vector();
        // With a pair as parent, the right joint goes on the right one and the left on the left;
        // with a single parent both ends of the array are the same joint.
        int[] parents = parentName == "-" ? [-1] : FindJoints(parentName);
        _carriers = isPair
            ? [AddJoint(name + Right, parents[0], pivot), AddJoint(name + Left, parents[^1], pivot * Mirror)]
            : [AddJoint(name, parents[0], pivot)];
    }

    private int AddJoint(string name, int parent, Vector3 pivot)
    {
        if (_joints.Exists(joint => joint.Name == name))
            throw new FormatException($"There is a joint {name} already.");
        if (_joints.Count == SkinnedMeshRenderer.MaxBones)
            throw new FormatException($"A model can have {SkinnedMeshRenderer.MaxBones} joints.");
        _joints.Add(new Joint(name, parent, pivot));
        return _joints.Count - 1;
    }

    private void ReadBox(Words words, bool isRod)
    {
        // Once the skin has a height its patches are dealt out, and a further box would get none.
        if (_carriers.Length == 0 || _skinHeight > 0)
            throw new FormatException("A box needs a joint above it, and can't be added to a model that is like another.");
        string name = words.Next();
        (Vector3 centre, Vector3 size, Quaternion turn) = isRod ? ReadRod(words) : (words.Vector(), ReadSize(words), Quaternion.Identity);
        var box = new Box(name, _carriers[0], size, Matrix4x4.Identity);
        bool isTwice = _carriers.Length > 1;
        while (words.HasMore)
        {
            switch (words.Next())
            {
                // Edges can't be rounder than half the shortest side: a box of 4 by 6 by 2 with
                // "round 3" gets 1.
                case "round": box = box with { Round = MathF.Min(words.Positive(), MathF.Min(size.X, MathF.Min(size.Y, size.Z)) / 2f) }; break;
                case "taper": box = box with { TaperAxis = ReadAxis(words), Taper = words.Positive() }; break;
                // The new turn stands on the left and so acts after the earlier one, such as that
                // which lays a rod between its ends.
                case "turn": turn = Rotations.FromEuler(words.Vector()) * turn; break;
                case "fine": box = box with { IsFine = true }; break;
                case "twice": isTwice = true; break;
                case var other: throw new FormatException($"\"{other}\" is none of round, taper, turn, fine, twice.");
            }
        }
        AddBox(box, _carriers[0], centre, turn);
        // Under a pair the twin goes on the left joint, under a single joint on that same one. A
        // centre of (3, 2, 0) becomes (-3, 2, 0).
        if (isTwice)
            AddBox(box, _carriers[^1], centre * Mirror, new Quaternion(new Vector3(turn.X, turn.Y, turn.Z) * MirrorTurn, turn.W));
    }

    /// <summary>
    /// Each box needs its own Patches array: "with" copies only the reference, and
    /// SkinLayout.Arrange would write a twin's patches over the first box's.
    /// </summary>
    private void AddBox(Box shape, int joint, Vector3 centre, Quaternion turn) =>
        _boxes.Add(shape with
        {
            Joint = joint, Place = Matrix4x4.CreateFromQuaternion(turn) * Matrix4x4.CreateTranslation(centre), Patches = [.. shape.Patches],
        });

    private static Vector3 ReadSize(Words words) => new(words.Positive(), words.Positive(), words.Positive());

    /// <summary>A box from one point to another, with its y axis between them.</summary>
    private static (Vector3 Centre, Vector3 Size, Quaternion Turn) ReadRod(Words words)
    {
        Vector3 from = words.Vector(), to = words.Vector();
        if (from == to)
            throw new FormatException("A rod needs two different ends.");
        return ((from + to) / 2f, new Vector3(words.Positive(), Vector3.Distance(from, to), words.Positive()), Rotations.FromTo(Vector3.UnitY, to - from));
    }

    private static Vector3 ReadAxis(Words words) => words.Next() switch
    {
        "y" => Vector3.UnitY,
        "-y" => -Vector3.UnitY,
        "z" => Vector3.UnitZ,
        "-z" => -Vector3.UnitZ,
        var other => throw new FormatException($"\"{other}\" is none of y, -y, z, -z."),
    };

    private void ReadScale(Words words)
    {
        string names = words.Next();
        float first = words.Positive();
        Vector3 scale = words.HasMore ? new Vector3(first, words.Positive(), words.Positive()) : new Vector3(first);
        foreach (int root in names.Split(',').SelectMany(FindJoints))
        {
            // Scaling about the joint's own pivot leaves that point where it is, while everything
            // beneath it moves towards or away from it.
            Transform(joint => IsUnder(joint, root), Matrix4x4.CreateScale(scale, _joints[root].Pivot));
            // Clip offsets are finished after all lines, so this reaches clips read earlier too:
            // at 0.5, an offset of 2 units comes out as 1.
            if (_joints[root].Parent < 0)
                _scale *= scale.Y;
        }
    }

    private void Remove(string name)
    {
        // Twins share a name, so both go. Patches that are already laid out stay where they are.
        if (_boxes.RemoveAll(box => box.Name == name) == 0)
            throw new FormatException($"There is no box {name}.");
    }

    private void ReadClip(Words words)
    {
        string name = words.Next();
        _clips[name] = _clip = new ClipDraft(name, words.Positive(), words.HasNumber ? (int)words.Number() : 0);
    }

    private void ReadMovement(string joints, Words words)
    {
        if (_clip == null)
            throw new FormatException($"\"{joints}\" means nothing outside a clip.");
        string channel = words.Next();
        float[] values = words.Numbers();
        // Only the second joint found, the left of a pair, is mirrored: "arm yaw 0 20" gives
        // armRight 0 and 20, armLeft 0 and -20. A left joint called by its full name takes the
        // values as written.
        foreach (int[] found in joints.Split(',').Select(FindJoints))
            for (int i = 0; i < found.Length; i++)
                _clip.Add(_joints[found[i]].Name, channel, values, isMirrored: i == 1);
    }

    /// <summary>The joint of that name, or the right and the left one of a pair.</summary>
    private int[] FindJoints(string name)
    {
        int Find(string fullName) => _joints.FindIndex(joint => joint.Name == fullName);
        int[] found = Find(name) >= 0 ? [Find(name)] : [Find(name + Right), Find(name + Left)];
        return found.Contains(-1) ? throw new FormatException($"There is no joint {name}.") : found;
    }

    /// <summary>
    /// Ends because a parent is always added before its children, so the indices fall until they
    /// reach the root or -1.
    /// </summary>
    private bool IsUnder(int joint, int root) => joint >= 0 && (joint == root || IsUnder(_joints[joint].Parent, root));

    /// <summary>Puts the lowest point on the ground, so that shorter legs need no new numbers for all that is above them.</summary>
    private void Stand()
    {
        float lowest = _boxes.Min(box => BoxMesher.GetPoints(box).Min(point => point.Y));
        Transform(_ => true, Matrix4x4.CreateTranslation(0f, -lowest, 0f));
    }

    private void Transform(Func<int, bool> isMoved, Matrix4x4 change)
    {
        for (int i = 0; i < _joints.Count; i++)
            if (isMoved(i))
                _joints[i] = _joints[i] with { Pivot = Vector3.Transform(_joints[i].Pivot, change) };
        // The change is multiplied on the right, so it acts on the box where it already lies in
        // the model, just as it does on the pivots.
        for (int i = 0; i < _boxes.Count; i++)
            if (isMoved(_boxes[i].Joint))
                _boxes[i] = _boxes[i] with { Place = _boxes[i].Place * change };
    }
}
