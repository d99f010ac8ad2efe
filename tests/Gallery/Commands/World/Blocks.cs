/*
 * Lays out every distinct block shape in a grid, each with its name beneath. Build prepares the
 * textures, map and camera and hands ShowAll to a Stage as a callback. ShowAll then puts each
 * block with each data value into one cell of a nearly empty map, builds its mesh there and shows
 * the meshes that differ.
 */
using Engine.Widgets;
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.Meshing;
using Tessaly.Settings;
using Tessaly.World;
using GameMap = Tessaly.World.Map;

namespace Gallery;

/// <summary>Every block on one screen, with every data value that changes its shape or its pictures.</summary>
public sealed class Blocks : ScreenCommand
{
    private const int Columns = 21;
    private const float CellWidth = 53.5f;
    private const float CellHeight = 49f;
    private const float BlockSize = 22f;
    /// <summary>
    /// The one map cell that all blocks are built in, each overwriting the last.
    /// </summary>
    private static readonly Vector3i Place = new(8, 100, 8);

    public override string Description => "every block in every shape; names a texture pack: classic, medieval, modern, technology";

    protected override void Build(IReadOnlyList<string> arguments)
    {
        // A word that names no pack leaves the stored setting as it is.
        if (arguments.Count > 0 && Enum.TryParse(arguments[0], ignoreCase: true, out AtlasTypeEnum pack))
            OptionsStorage.TexturePack = pack;
        var scene = new SceneObject("Blocks");
        TexturePacks.Create(scene);
        scene.Add<ScriptHost>();
        GameMap map = scene.Add<GameMap>();
        AddCamera(scene);
        scene.Add(new Stage(() => ShowAll(scene, map)));
    }

    private static void ShowAll(SceneObject scene, GameMap map)
    {
        map.Init(new Bounds2i(Vector2i.Zero, Vector2i.Zero), Bounds2i.Infinite, seed: 0);
        map.SetChunk(new Chunk(Vector2i.Zero));
        // Serves as the grid index while shapes are shown and as the total afterwards.
        int count = 0;
        foreach (Block block in BlockSet.Instance)
            foreach ((byte data, MeshData shape) in GetShapes(map, block))
                Show(scene, $"{block.Name}{(data == 0 ? "" : $" {data}")}", shape, count++);
        Console.WriteLine($"{count} shapes");
    }

    private static void AddCamera(SceneObject scene)
    {
        Camera camera = new SceneObject("Camera", scene) { LocalPosition = new Vector3(0f, 0f, -200f) }.Add<Camera>();
        // Half the interface height makes one scene unit equal one interface unit, so Show can
        // place blocks and labels with the same numbers.
        camera.FlatHalfHeight = Interface.Height / 2f;
        camera.ClearColor = new Color(0.36f, 0.4f, 0.46f);
    }

    /// <summary>
    /// Runs lazily: the map cell changes while the caller loops, so each shape is built just before
    /// it is shown.
    /// </summary>
    private static IEnumerable<(byte Data, MeshData Shape)> GetShapes(GameMap map, Block block)
    {
        var seen = new HashSet<string>();
        for (int data = 0; data < 16; data++)
        {
            map.SetBlock(new BlockData(block.Id, (byte)data, 15, 1), Place);
            // The cell is read back, so that Build gets the data as the map holds it.
            BlockData cell = map.GetBlockData(Place);
            var shape = new MeshData();
            block.Build(Vector3i.Zero, Place, map, shape, false, cell);
            // Vertices and UVs joined as text form the key, so a data value that changes neither
            // is dropped. Data 0 comes first and is always kept, which is why Show's caller leaves
            // that number out of the name.
            if (seen.Add(string.Join(' ', shape.Vertices) + string.Join(' ', shape.UV)))
                yield return ((byte)data, shape);
        }
    }

    private static void Show(SceneObject scene, string name, MeshData shape, int index)
    {
        // Columns are centred on zero: index 0 gives -10 × 53.5 = -535 and index 20 gives 535.
        float x = (index % Columns - (Columns - 1) / 2f) * CellWidth;
        // The integer division comes first and yields the row, so index 21 starts the second row,
        // 49 lower.
        float y = Interface.Height / 2f - 20f - index / Columns * CellHeight;
        var node = new SceneObject(name, scene)
        {
            LocalPosition = new Vector3(x, y, 0f),
            LocalScale = new Vector3(BlockSize),
            LocalRotation = Rotations.FromEuler(-25f, 0f, 0f) * Rotations.FromEuler(0f, 35f, 0f),
        };
        node.Add(new MeshRenderer(shape.ToMesh(), AtlasResources.Instance!.GetBlockMaterials()));

        Label label = new SceneObject("Name", scene) { LocalPosition = new Vector3(x, y - 25f, 0f) }.Add<Label>();
        label.FontSize = 9;
        label.Fit = TextFit.Shrink;
        label.SetSize((int)CellWidth, 10);
        label.Text = name;
    }
}
