/*
 * Builds a flying head from the boxes on the head joint of the pumpkin head's shape, and lights it
 * through its material's colour. Add puts the renderer and the looping clip on a child node before
 * it attaches the model, whose OnCreated looks for that clip player.
 */
using Engine.Models;
using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>The very head that a pumpkin head wears, grinning and tumbling. All that fly share one mesh.</summary>
public sealed class ThrownHeadModel : ModelBase
{
    private const string Thrower = "PumpkinHead";
    private static readonly Clip Tumble =
        new("Tumble", 0.5f, [new ClipTrack("", [default, new(0.5f, Vector3.Zero, new Vector3(360f, 0f, 0f))], IsEased: false)]);

    /// <summary>
    /// Built at first use and shared, so no single head may destroy or alter it.
    /// </summary>
    internal static readonly Lazy<Mesh> Shape = new(BuildHead);

    private readonly MeshRenderer _renderer;

    private ThrownHeadModel(MeshRenderer renderer) => _renderer = renderer;

    public override Material Skin
    {
        get => _renderer.Material!;
        // Cloned because SetLight writes to the colour, which would otherwise tint everything that
        // wears this skin.
        set => _renderer.Material = value.Clone();
    }

    public override IEnumerable<(SceneObject Node, Mesh Mesh)> Mesh => [(_renderer.SceneObject, Shape.Value)];

    public static ThrownHeadModel Add(SceneObject root)
    {
        var shown = new SceneObject("Model", root);
        MeshRenderer renderer = shown.Add(new MeshRenderer(Shape.Value, MaterialsLibrary.Of(Thrower)[0].Clone()));
        ClipPlayer clips = shown.Add<ClipPlayer>();
        clips.Add(Tumble, isLooped: true);
        clips.Play(Tumble.Name);
        return root.Add(new ThrownHeadModel(renderer));
    }

    public override void SetLight(byte level)
    {
        LightLevel = level;
        Skin.Color = LightComputer.LightLevelToColor(level);
    }

    private static Mesh BuildHead()
    {
        BoxModel shape = CreatureModels.GetShape(Thrower);
        int head = shape.FindJoint(CreatureRig.HeadJoint);
        Box[] boxes = Array.FindAll(shape.Boxes, box => box.Joint == head);
        // Brings the first head box to the origin, about which the node turns. With that box at
        // height 1.5, another at 1.7 ends at 0.2.
        Matrix4x4 centring = Matrix4x4.CreateTranslation(-boxes[0].Place.Translation);
        return BoxMesher.Build(shape, boxes.Select(box => box with { Place = box.Place * centring }));
    }
}
