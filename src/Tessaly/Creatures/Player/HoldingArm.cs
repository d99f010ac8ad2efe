using Tessaly.Blocks;
using Tessaly.Meshing;

namespace Tessaly.Creatures;

/// <summary>The arm under what the player holds. It puts each thing into its fist, at a size that leaves the world to be seen.</summary>
public sealed class HoldingArm : Component
{
    /// <summary>The turn that the meshes of the hand are made for.</summary>
    private static readonly Quaternion Turn = Rotations.FromEuler(0f, -45f, 0f);

    private static readonly Grip Bare = new(Vector3.Zero, Turn, 1f);
    private static readonly Grip OfArm = new(new Vector3(0.12f, -0.72f, -0.15f), Turn, 1.15f);
    private static readonly Grip OfTool = new(new Vector3(0.22f, 0.03f, 0.55f), Turn, 1.35f);

    // These two say where the middle of the underside goes.
    private static readonly Grip OfCube = new(new Vector3(0.12f, -0.08f, 1.1f), Rotations.FromEuler(-8f, -40f, 0f), 0.82f);
    private static readonly Grip OfSlimBlock = new(new Vector3(0.02f, 0.08f, 0.6f), Rotations.FromEuler(0f, -30f, 8f), 1.15f);
    private readonly Mesh _mesh = new();
    private readonly Material _skin = new(Shaders.Opaque);
    private float _light = 1f;

    /// <summary>Shows the arm in a skin, and moves the mesh of an item into its fist.</summary>
    public void Hold(Item item, MeshRenderer held, Material skin)
    {
        MeshData arm = HandBuilder.BuildHand();
        arm.ToMesh(_mesh);
        MeshData.Dispose(arm);
        _skin.CopyFrom(skin);
        SetLight(_light);
        SceneObject.Get<MeshRenderer>()!.IsEnabled = true;
        FindGrip(item, held.Mesh!.Bounds).Place(held.SceneObject);
    }

    /// <summary>An empty hand is shown in place of the item, so this one goes.</summary>
    public void LetGo(MeshRenderer bareArm)
    {
        SceneObject.Get<MeshRenderer>()!.IsEnabled = false;
        Bare.Place(bareArm.SceneObject);
    }

    /// <summary>The light is a brightness from 0 to 1.</summary>
    public void SetLight(float light)
    {
        _light = light;
        _skin.Color = new Color(light, light, light);
    }

    protected override void OnCreated()
    {
        MeshRenderer renderer = SceneObject.Get<MeshRenderer>()!;
        renderer.Mesh = _mesh;
        renderer.Material = _skin;
        OfArm.Place(SceneObject);
        AtEnd(_mesh.Destroy);
    }

    private static Grip FindGrip(Item item, Bounds shape)
    {
        if (!item.IsBlock)
            return OfTool;
        Grip grip = item.BlockType == BlockType.Cube ? OfCube : OfSlimBlock;
        Vector3 underside = shape.Center with { Y = shape.Min.Y };
        return grip with { Position = grip.Position - Vector3.Transform(underside * grip.Scale, grip.Rotation) };
    }

    private readonly record struct Grip(Vector3 Position, Quaternion Rotation, float Scale)
    {
        public void Place(SceneObject node)
        {
            node.LocalPosition = Position;
            node.LocalRotation = Rotation;
            node.LocalScale = new Vector3(Scale);
        }
    }
}
