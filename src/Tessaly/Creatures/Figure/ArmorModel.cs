using Tessaly.Blocks;

namespace Tessaly.Creatures;

/// <summary>A piece of armour around one part of a <see cref="PlayerFigure"/>.</summary>
public sealed class ArmorModel : Component
{
    // Four looks, two by two; the meshes lie in the lower left one.
    private static readonly Vector2 SheetSize = new(256f, 128f);
    private static Material? _materialTemplate;
    private readonly MeshRenderer _renderer;

    private ArmorModel(MeshRenderer renderer) => _renderer = renderer;

    public static Material MaterialTemplate => _materialTemplate ??= new Material(Shaders.Cutout, Texture.Load("skins/armor.png"));

    /// <summary>Puts the pieces of one kind on a figure, hidden.</summary>
    public static ArmorModel[] Build(PlayerFigure figure, ArmorType type) => type switch
    {
        ArmorType.Helmet => [Add(figure.Head, PlayerFigure.HeadCenter, PlayerFigure.HeadSize, 0f, 0f, 1.6f)],
        ArmorType.ChestPlate =>
        [
            Add(figure.Chest, PlayerFigure.ChestCenter, PlayerFigure.ChestSize, 32f, 32f, 1.2f),
            Add(figure.RightArm, PlayerFigure.ArmCenter, PlayerFigure.LimbSize, 80f, 32f, 1f),
            Add(figure.LeftArm, PlayerFigure.ArmCenter, PlayerFigure.LimbSize, 80f, 32f, 1f, isLeft: true),
        ],
        ArmorType.Leggins => AddToLegs(figure, 0f, 32f, 0.5f),
        _ => AddToLegs(figure, 64f, 0f, 1f),
    };

    public void SetMaterial(ArmorMaterialType type)
    {
        Vector2 offset = type switch
        {
            ArmorMaterialType.Leather => new Vector2(0f, 0f),
            ArmorMaterialType.Iron => new Vector2(0.5f, 0f),
            ArmorMaterialType.Gold => new Vector2(0f, 0.5f),
            ArmorMaterialType.Diamond => new Vector2(0.5f, 0.5f),
            _ => throw new ArgumentOutOfRangeException(nameof(type), type, null),
        };
        // Taken only now: most games never show any armour.
        (_renderer.Material ??= MaterialTemplate.Clone()).TextureOffset = offset;
    }

    protected override void OnDestroyed() => _renderer.Mesh?.Destroy();

    // The left piece is a hair larger: where the two overlap they would flicker.
    private static ArmorModel[] AddToLegs(PlayerFigure figure, float left, float top, float grow) =>
    [
        Add(figure.RightLeg, PlayerFigure.LegCenter, PlayerFigure.LimbSize, left, top, grow),
        Add(figure.LeftLeg, PlayerFigure.LegCenter, PlayerFigure.LimbSize, left, top, grow + 0.05f, isLeft: true),
    ];

    private static ArmorModel Add(SceneObject part, Vector3 center, Vector3 size, float left, float top, float grow, bool isLeft = false)
    {
        var node = new SceneObject("Armor", part, isActive: false) { Layer = part.Layer };
        Mesh mesh = new FigureMesh(SheetSize, SheetSize.Y * 0.5f, isLeft).Box(center, size, left, top, grow).ToMesh();
        return node.Add(new ArmorModel(node.Add(new MeshRenderer(mesh))));
    }
}
