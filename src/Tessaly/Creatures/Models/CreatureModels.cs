using System.Collections.Concurrent;
using Engine.Models;
using Tessaly.Sounds;

namespace Tessaly.Creatures;

/// <summary>Gives creatures their models, from the files in data/creatures. All of one kind share one mesh.</summary>
public static class CreatureModels
{
    internal const string Folder = "creatures";

    private static readonly ConcurrentDictionary<string, BoxModel> Shapes = new();
    private static readonly ConcurrentDictionary<string, Mesh> Meshes = new();
    private static readonly Lazy<Material> Heart = new(static () => LoadParticle("Heart"));

    /// <summary>The ids of all kinds that have a model, the young after their parents.</summary>
    public static IReadOnlyList<string> Kinds { get; } =
    [
        "Chicken", "Chick", "Turkey", "Pig", "Piglet", "Sheep", "Lamb", "Cow", "Calf", "Horse", "Foal",
        "Cat", "Dog", "Wolf", "Spider", "Zombie", "PumpkinHead",
    ];

    /// <summary>Builds the model of a kind, by its entity id, beneath an entity's object. It wears the kind's first skin.</summary>
    public static ImportedModel Add(SceneObject root, string kind)
    {
        BoxModel shape = GetShape(kind);
        Mesh mesh = GetMesh(kind);
        var node = new SceneObject("Model", root);
        var rig = new CreatureRig(node, shape, mesh);
        node.Add(new Gait(rig.Clips, shape.Stride * BoxModel.Unit));
        Material skin = MaterialsLibrary.Of(kind)[0];
        ParticleSystem hearts = AddHearts(node, mesh.Bounds);
        return node.Add(kind is "Sheep" or "Lamb" ? new SheepModel(rig, skin, hearts) : new ImportedModel(rig, skin, hearts));
    }

    /// <summary>
    /// Reads all models, skins and voices while there is time, so that the first creature of a game doesn't wait for them.
    /// </summary>
    public static void LoadAhead() => Task.Run(static () =>
    {
        foreach (string kind in Kinds)
        {
            GetMesh(kind);
            MaterialsLibrary.Of(kind);
            Voices.Of(kind);
        }
        _ = (Heart.Value, SoulFx.Spark.Value, ThrownHeadModel.Shape.Value);
    });

    internal static BoxModel GetShape(string kind) =>
        Shapes.GetOrAdd(kind, static kind => BoxModel.Load(Application.ContentPath(Folder), kind));

    internal static Material LoadParticle(string name) => new(Shaders.Blended, Texture.Load($"{Folder}/{name}.png"));

    internal static Mesh GetMesh(string kind) => Meshes.GetOrAdd(kind, static kind => BoxMesher.Build(GetShape(kind)));

    private static ParticleSystem AddHearts(SceneObject model, Bounds body) =>
        new SceneObject("Hearts", model) { LocalPosition = body.Center with { Y = body.Max.Y } }.Add(new ParticleSystem
        {
            Material = Heart.Value, Rate = 3f, Lifetime = (1f, 1.5f), Speed = (0.4f, 0.7f), Size = (0.18f, 0.3f), FadesOut = true,
            Direction = Vector3.UnitY, Area = body.Extents with { Y = 0.1f },
        });
}
