using Engine.Models;

namespace Tessaly.Creatures;

/// <summary>The nodes of one creature, as its model file lays them out, with what moves and what draws them.</summary>
internal sealed class CreatureRig
{
    public const string HeadJoint = "Head";
    private const float ChangeSeconds = 0.15f;
    private static readonly Quaternion QuarterTurn = Rotations.FromEuler(0f, 90f, 0f);

    public CreatureRig(SceneObject parent, BoxModel shape, Mesh mesh)
    {
        var container = new SceneObject("RenderersContainer", parent);
        Clips = container.Add(new ClipPlayer { ChangeSeconds = ChangeSeconds });
        Bones = new SceneObject[shape.Joints.Length];
        for (int i = 0; i < Bones.Length; i++)
        {
            (string name, int above, Vector3 pivot) = shape.Joints[i];
            Vector3 origin = above < 0 ? Vector3.Zero : shape.Joints[above].Pivot;
            Bones[i] = new SceneObject(name, above < 0 ? container : Bones[above]) { LocalPosition = (pivot - origin) * BoxModel.Unit };
            Clips.AddNode(name, Bones[i]);
            if (name != HeadJoint)
                continue;
            // Clips move the joint; looks turn a node of their own beneath it, on the axes that the watching task works in.
            Head = new SceneObject("Look", new SceneObject("LookAxes", Bones[i]) { LocalRotation = QuarterTurn });
            Bones[i] = new SceneObject("Face", Head) { LocalRotation = Quaternion.Inverse(QuarterTurn) };
        }
        if (Head == null)
            throw new InvalidDataException($"A creature needs a joint {HeadJoint}.");
        foreach ((Clip clip, int layer) in shape.Clips)
            Clips.Add(clip, layer);
        Clips.Shown = Renderer = container.Add(new SkinnedMeshRenderer(mesh, container, Bones));

        Box trunk = shape.Boxes[0];
        FlankHeight = Vector3.TransformNormal(trunk.Size * Vector3.UnitX, trunk.Place).Length() / 2f * BoxModel.Unit;
    }

    public ClipPlayer Clips { get; }

    public SkinnedMeshRenderer Renderer { get; }

    public SceneObject[] Bones { get; }

    public SceneObject Head { get; }

    /// <summary>How high the spine is above the ground when the creature lies on its side.</summary>
    public float FlankHeight { get; }
}
