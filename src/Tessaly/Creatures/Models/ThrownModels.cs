using Engine.Models;

namespace Tessaly.Creatures;

/// <summary>The models of things that fly.</summary>
public static class ThrownModels
{
    private const string Thrower = "PumpkinHead";
    private static readonly Clip Tumble = new("Tumble", 0.5f, [new ClipTrack("", [default, new(0.5f, Vector3.Zero, new Vector3(360f, 0f, 0f))], IsEased: false)]);

    /// <summary>Adds a model that is empty until <see cref="GeneratedModel.ShowItem"/> fills it.</summary>
    public static GeneratedModel AddItem(SceneObject root)
    {
        var shown = new SceneObject("Model", root);
        shown.Add<MeshRenderer>();
        shown.Add<ClipPlayer>();
        return root.Add<GeneratedModel>();
    }

    /// <summary>Adds the very head that a pumpkin head wears, grinning and tumbling.</summary>
    public static GeneratedModel AddPumpkinHead(SceneObject root)
    {
        GeneratedModel model = AddItem(root);
        model.SetMesh(BuildHead(), [MaterialsLibrary.Of(Thrower)[0]]);
        ClipPlayer clips = root.GetInChildren<ClipPlayer>(includeInactive: true)!;
        clips.Add(Tumble, isLooped: true);
        clips.Play(Tumble.Name);
        return model;
    }

    private static Mesh BuildHead()
    {
        BoxModel shape = CreatureModels.GetShape(Thrower);
        int head = shape.FindJoint(CreatureRig.HeadJoint);
        Box[] boxes = Array.FindAll(shape.Boxes, box => box.Joint == head);
        Matrix4x4 centring = Matrix4x4.CreateTranslation(-boxes[0].Place.Translation);
        return BoxMesher.Build(shape, boxes.Select(box => box with { Place = box.Place * centring }));
    }
}
