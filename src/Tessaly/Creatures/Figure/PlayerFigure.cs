/*
 * Builds a jointed body out of six child objects, one for each of head, chest, arms and legs, and
 * moves it with three clips. Build makes the node and the constructor hangs the parts on it, each
 * with a renderer for a mesh that all figures share. The clips find their parts by name, so the
 * names in the constructor and in the tracks must agree. Skin writes one material to the renderers
 * of all six parts.
 */
namespace Tessaly.Creatures;

/// <summary>
/// The whole body of a player, as the preview and other players show it. It stands on its object's origin, looks along +z and
/// is <see cref="Height"/> high.
/// </summary>
public sealed class PlayerFigure : Component
{
    public const string Idle = "Idle";
    public const string Walk = "Walk";

    /// <summary>Moves the right arm alone, over the other two clips.</summary>
    public const string Dig = "Dig";

    public const float Height = 2f;

    /// <summary>
    /// In pixels of the skin, as are the centers and joints below; AddPart and FigureMesh turn them
    /// into the figure's scale.
    /// </summary>
    internal static readonly Vector3 HeadSize = new(16f, 16f, 16f), ChestSize = new(16f, 24f, 8f), LimbSize = new(8f, 24f, 8f);

    // From each part's joint.
    internal static readonly Vector3 HeadCenter = new(0f, 8f, 0f), ChestCenter = new(0f, 12f, 0f);
    /// <summary>
    /// Negative because limbs hang from their joints. A leg's joint is at 24, so its box reaches
    /// from 24 down to 0; an arm's is at 44, so its box reaches from 48 to 24 and turns about a
    /// shoulder 4 pixels below its top.
    /// </summary>
    internal static readonly Vector3 ArmCenter = new(0f, -8f, 0f), LegCenter = new(0f, -12f, 0f);

    /// <summary>
    /// Static fields are set from top to bottom, so this and the boxes above must stay ahead of the
    /// meshes that read them.
    /// </summary>
    private static readonly Vector2 SheetSize = new(512f, 512f);

    // Hair and hats have a second box; horns, ears and plumes stand on two crossed planes.
    private static readonly Mesh HeadMesh = new FigureMesh(SheetSize)
        .Box(HeadCenter, HeadSize, 0f, 0f)
        .Box(HeadCenter, HeadSize, 64f, 0f, grow: 1f)
        .Face(new Vector3(0f, 20f, 0f), -16f * Vector3.UnitX, 8f * Vector3.UnitY, new Rect(48f, 0f, 32f, 16f), 250)
        .Face(new Vector3(0f, 20f, 0f), 8f * Vector3.UnitZ, 8f * Vector3.UnitY, new Rect(0f, 0f, 16f, 16f), 215)
        .ToMesh();

    private static readonly Mesh ChestMesh = new FigureMesh(SheetSize)
        .Box(ChestCenter, ChestSize, 32f, 32f)
        .Face(new Vector3(14f, 20f, -8f), new Vector3(12f, 0f, -4f), 16f * Vector3.UnitY, new Rect(112f, 32f, 16f, 32f), 235)
        .Face(new Vector3(-14f, 20f, -8f), new Vector3(-12f, 0f, -4f), 16f * Vector3.UnitY, new Rect(112f, 32f, 16f, 32f), 235)
        .ToMesh();

    private static readonly Mesh RightArmMesh = new FigureMesh(SheetSize).Box(ArmCenter, LimbSize, 80f, 32f).ToMesh();
    /// <summary>
    /// Takes the same place on the sheet as the right arm, mirrored, so one drawing serves both
    /// sides; the legs do likewise.
    /// </summary>
    private static readonly Mesh LeftArmMesh = new FigureMesh(SheetSize, isMirrored: true).Box(ArmCenter, LimbSize, 80f, 32f).ToMesh();
    private static readonly Mesh RightLegMesh = new FigureMesh(SheetSize).Box(LegCenter, LimbSize, 0f, 32f).ToMesh();
    private static readonly Mesh LeftLegMesh = new FigureMesh(SheetSize, isMirrored: true).Box(LegCenter, LimbSize, 0f, 32f).ToMesh();

    /// <summary>
    /// Each track ends on the pose it began with, so the loop has no jump. The left arm has the
    /// right one's angles with the signs turned.
    /// </summary>
    private static readonly Clip IdleClip = new(Idle, 3f,
    [
        Sway("RightArm", 3f, new Vector3(0f, 0f, 1f), new Vector3(-2f, 0f, 4f)),
        Sway("LeftArm", 3f, new Vector3(0f, 0f, -1f), new Vector3(2f, 0f, -4f)),
    ]);

    /// <summary>
    /// Arm and leg of opposite sides share a sign and so swing together. The 0.7 seconds stand in
    /// Stride too and must change in both places.
    /// </summary>
    private static readonly Clip WalkClip = new(Walk, 0.7f,
        [Stride("RightArm", 32f), Stride("LeftArm", -32f), Stride("RightLeg", -35f), Stride("LeftLeg", 35f)]);

    /// <summary>
    /// The arm goes from -35 to -105 degrees in the first half and is back at the end.
    /// </summary>
    private static readonly Clip DigClip = new(Dig, 0.35f,
        [Sway("RightArm", 0.35f, new Vector3(-35f, 0f, 0f), new Vector3(-105f, -12f, 0f))]);

    /// <summary>
    /// Filled by AddPart in the order of its calls, so the head's renderer is at index 0.
    /// </summary>
    private readonly List<MeshRenderer> _renderers = [];

    private PlayerFigure(SceneObject node)
    {
        // Joints in pixels from the ground: the head starts at 48 and is 16 high, 64 in all. An
        // arm sits at 12, half the chest's width of 16 plus half its own of 8.
        Head = AddPart(node, "Head", HeadMesh, 0f, 48f);
        Chest = AddPart(node, "Chest", ChestMesh, 0f, 24f);
        RightArm = AddPart(node, "RightArm", RightArmMesh, 12f, 44f);
        LeftArm = AddPart(node, "LeftArm", LeftArmMesh, -12f, 44f);
        RightLeg = AddPart(node, "RightLeg", RightLegMesh, 4f, 24f);
        LeftLeg = AddPart(node, "LeftLeg", LeftLegMesh, -4f, 24f);
        Clips = node.Add<ClipPlayer>();
        Clips.Add(IdleClip, isLooped: true);
        Clips.Add(WalkClip, isLooped: true);
        Clips.Add(DigClip, layer: 1);
    }

    public SceneObject Head { get; }

    public SceneObject Chest { get; }

    public SceneObject RightArm { get; }

    public SceneObject LeftArm { get; }

    public SceneObject RightLeg { get; }

    public SceneObject LeftLeg { get; }

    public ClipPlayer Clips { get; }

    public IReadOnlyList<MeshRenderer> SkinRenderers => _renderers;

    /// <summary>Shows one cell of a skin sheet; without it the figure is invisible.</summary>
    public Material? Skin
    {
        // Asks the head alone, which speaks for the rest as long as materials are set through this
        // property.
        get => _renderers[0].Material;
        set => _renderers.ForEach(renderer => renderer.Material = value);
    }

    public static PlayerFigure Build(SceneObject parent)
    {
        // The node is needed twice: the constructor hangs the parts below it, then the figure
        // itself becomes its component.
        var node = new SceneObject("Figure", parent);
        return node.Add(new PlayerFigure(node));
    }

    private SceneObject AddPart(SceneObject node, string name, Mesh mesh, float x, float y)
    {
        var part = new SceneObject(name, node) { LocalPosition = new Vector3(x, y, 0f) * FigureMesh.Pixel };
        _renderers.Add(part.Add(new MeshRenderer(mesh)));
        return part;
    }

    /// <summary>
    /// Three keys: from, to at half time, from again. Seconds should equal the clip's length, or
    /// the sway and the loop fall out of step.
    /// </summary>
    private static ClipTrack Sway(string part, float seconds, Vector3 from, Vector3 to) => new(part,
        [new ClipKey(0f, Vector3.Zero, from), new ClipKey(seconds * 0.5f, Vector3.Zero, to), new ClipKey(seconds, Vector3.Zero, from)]);

    private static ClipTrack Stride(string part, float degrees)
    {
        const int steps = 12;
        // Thirteen keys trace one sine wave, the last closing the loop. For 32 degrees: 32 at step
        // 3 (0.175 s), 0 at step 6, -32 at step 9 and 0 again at step 12.
        return new ClipTrack(part, [.. Enumerable.Range(0, steps + 1).Select(step =>
            new ClipKey(0.7f * step / steps, Vector3.Zero, Vector3.UnitX * degrees * MathF.Sin(MathF.Tau * step / steps)))]);
    }
}
