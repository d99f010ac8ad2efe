/*
 * Checks the geometry, shading and light that blocks, the player's arm and items write into
 * MeshData. Most tests place neighbours with Put or Surround, then call Build, which sets the
 * block at Place, reads the cell back from the map and lets the block fill a fresh mesh. Four
 * consecutive vertices form one quad, and the helpers that read greys, boxes and face centres rely
 * on that. The scene mirrors the map's x, so positions in a mesh are compared with (-Place.X,
 * Place.Y, Place.Z).
 */
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.Meshing;
using Tessaly.Settings;
using Tessaly.World;

namespace Tessaly.Tests.Meshing;

/// <summary>Single blocks high above the ground of a test world, by day unless a test says otherwise.</summary>
[Collection(ApplicationCollection.Name)]
public sealed class ShapeTests : IDisposable
{
    private static readonly Vector3i Place = new(5, 100, 7);

    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void A_cube_in_the_air_shows_six_shaded_faces()
    {
        MeshData mesh = Build(BlockSet.STONE_ID);

        Assert.Equal(24, mesh.Vertices.Count);
        Assert.Equal(36, mesh.Indices[0].Count);
        // One grey for each quad, in the order in which the faces were written; the four corners
        // of a face share its shade here.
        Assert.Equal([230, 230, 205, 205, 255, 205], GreyOfEachFace(mesh));
    }

    [Fact]
    public void Neighbours_hide_faces()
    {
        Surround(BlockSet.STONE_ID);
        // With all six faces hidden, Build returns false as well as adding nothing.
        Assert.Empty(Build(BlockSet.STONE_ID, isBuilt: false).Vertices);
        Assert.Empty(Build(BlockSet.GLASS_ID, isBuilt: false).Vertices);

        // Glass joins glass, and lets one see the stone behind it.
        Surround(BlockSet.GLASS_ID);
        Assert.Empty(Build(BlockSet.GLASS_ID, isBuilt: false).Vertices);
        Assert.Equal(24, Build(BlockSet.STONE_ID).Vertices.Count);
        // Ice beside glass keeps its faces: two different blocks that can be seen through don't
        // join as glass joins glass.
        Assert.Equal(24, Build(BlockSet.ICE_ID).Vertices.Count);

        // The toolbox has one kind of water and a ready-made lake the other.
        Surround(BlockSet.STILL_WATER_ID);
        Assert.Empty(Build(BlockSet.WATER_ID, isBuilt: false).Vertices);
        Assert.Equal(24, Build(BlockSet.LAVA_ID).Vertices.Count);
    }

    [Fact]
    public void A_block_smaller_than_its_cell_hides_nothing_that_can_be_seen_past_it()
    {
        var plate = new Plate();
        plate.Init([0, 0]);
        var cell = new BlockData(plate, 0, 15, 1);
        foreach (Vector3i direction in Vector3i.Directions)
            _world.Map.SetBlock(cell, Place + direction);

        // Even the plate above, which lies flat on top of the stone, takes no face away.
        Assert.Equal(24, Build(BlockSet.STONE_ID).Vertices.Count);
        // Plates side by side touch along their whole sides and hide them. The plates above and
        // below are 0.75 away, so top and bottom stay visible.
        Assert.Equal(CubeFaceMask.Top | CubeFaceMask.Bottom, plate.GetVisibleFaces(cell, Place, _world.Map));
    }

    /// <summary>The side of a bed lies just there.</summary>
    [Theory]
    [InlineData(BlockSet.GLASS_ID)]
    [InlineData(BlockSet.ICE_ID)]
    public void No_face_of_glass_or_ice_lies_on_the_border_of_its_cell(byte id)
    {
        List<Vector3> corners = Build(id).Vertices;
        var center = new Vector3(-Place.X, Place.Y, Place.Z);
        // Corners i and i + 2 are opposite, so their midpoint is the centre of the face. A full
        // cube would give 0.5; these faces must be drawn in by 0.001 to 0.01, or they would
        // flicker against a surface on the border.
        for (int i = 0; i < corners.Count; i += 4)
            Assert.InRange(Vector3.Distance((corners[i] + corners[i + 2]) / 2f, center), 0.49f, 0.499f);
    }

    [Fact]
    public void Every_face_turns_its_front_outwards()
    {
        MeshData mesh = Build(BlockSet.STONE_ID);
        var center = new Vector3(-Place.X, Place.Y, Place.Z);
        // Three indices make a triangle, so 36 cover all twelve. Mirroring x also turns the
        // winding round, which is why the order of the corners needs a check of its own.
        for (int i = 0; i < 36; i += 3)
        {
            Vector3[] corners = [.. mesh.Indices[0].GetRange(i, 3).Select(index => mesh.Vertices[index])];
            // In a left-handed space the cross product of clockwise edges points at the viewer.
            Vector3 normal = Vector3.Cross(corners[1] - corners[0], corners[2] - corners[0]);
            Assert.True(Vector3.Dot(normal, corners[0] - center) > 0f);
        }
    }

    /// <summary>
    /// The offset is added to the sky's light before the comparison: 15 - 11 = 4 beats 1 but loses
    /// to 9, and 3 - 11 = -8 loses to 1. In the last row a sky of 0 gives level 0, even with block
    /// light 14.
    /// </summary>
    [Theory]
    [InlineData(0, 15, 1, 15)]
    [InlineData(-11, 15, 1, 4)]
    [InlineData(-11, 15, 9, 9)]
    [InlineData(-11, 3, 1, 1)]
    [InlineData(0, 0, 14, 0)]
    public void Light_is_the_brighter_of_sky_and_blocks(int offset, int sky, int block, int level) =>
        Assert.Equal(level, FaceLight.GetLevel(new BlockData(0).WithLight(sky, block), offset));

    /// <summary>
    /// New colours are laid over an existing mesh by position in the list, so a build of light
    /// alone must yield the same colours in the same order as the whole build, and nothing else.
    /// Each block is tried with all 16 data values beside several neighbours, because hidden faces
    /// must be left out of both builds alike.
    /// </summary>
    [Fact]
    public void Light_alone_gives_the_colours_of_the_whole_shape()
    {
        byte[] neighbours = [0, BlockSet.STONE_ID, BlockSet.GLASS_ID, BlockSet.SLAB_ID, BlockSet.FenceId, BlockSet.BED_ID];
        foreach (byte neighbour in neighbours)
        {
            Surround(neighbour, BlockSet.STONE_ID);
            foreach (Block block in BlockSet.Instance)
                for (int data = 0; data < 16; data++)
                {
                    // Null accepts either result, since some pairs show nothing, such as stone
                    // within stone.
                    MeshData whole = Build(block.Id, (byte)data, isBuilt: null);
                    MeshData light = Build(block.Id, (byte)data, isBuilt: null, onlyLight: true);
                    string name = $"{block} with data {data} beside {neighbour}";
                    Assert.True(whole.Vertices.Count == whole.Colors.Count && whole.UV.Count == whole.Colors.Count, name);
                    Assert.True(whole.Indices.All(list => list.All(index => index < whole.Vertices.Count)), name);
                    Assert.True(whole.Colors.SequenceEqual(light.Colors), name);
                    Assert.True(light.Vertices.Count == 0 && light.UV.Count == 0 && light.Indices.All(list => list.Count == 0), name);
                }
        }
    }

    /// <summary>
    /// The boxes are in scene axes. Data 6 puts the door at the scene's low x, which is the map's
    /// high x. Doors are 0.125 thick and trapdoors 0.1875.
    /// </summary>
    [Fact]
    public void A_door_stands_at_the_side_that_its_data_tells()
    {
        Assert.Equal((new Vector3(-0.5f, -0.5f, -0.5f), new Vector3(0.5f, 0.5f, -0.375f)), BoxOf(BlockSet.CLOSED_WOOD_DOOR_ID, 2));
        Assert.Equal((new Vector3(-0.5f, -0.5f, -0.5f), new Vector3(-0.375f, 0.5f, 0.5f)), BoxOf(BlockSet.CLOSED_WOOD_DOOR_ID, 6));
        Assert.Equal((new Vector3(-0.5f, 0.3125f, -0.5f), new Vector3(0.5f, 0.5f, 0.5f)), BoxOf(BlockSet.WoodenTrapDoorId, 1));
        Assert.Equal((new Vector3(-0.5f, -0.5f, 0.3125f), new Vector3(0.5f, 0.5f, 0.5f)), BoxOf(BlockSet.WoodenTrapDoorId, 5));
    }

    [Fact]
    public void A_fence_grows_rails_towards_what_it_joins()
    {
        Assert.Equal(6 * 4, Build(BlockSet.FenceId).Vertices.Count);

        for (int side = 0; side < 4; side++)
            Put(BlockSet.FenceId, Place + Vector3i.Directions[side]);
        Put(BlockSet.STONE_ID, Place + Vector3i.Down);
        MeshData mesh = Build(BlockSet.FenceId);
        // The stone below hides the bottom of the post, leaving 5 quads, and each of the four
        // joined sides adds 8.
        Assert.Equal((5 + 32) * 4, mesh.Vertices.Count);

        // A rail takes the shading of the upright piece it was made from: its top is the back, or the right side, of that.
        Assert.Equal(230, GreyOfTop(mesh, new Vector3(0f, 0.375f, 0.3f)));
        Assert.Equal(205, GreyOfTop(mesh, new Vector3(0.3f, 0.375f, 0f)));
    }

    [Fact]
    public void The_arm_comes_from_the_chosen_skin()
    {
        OptionsStorage.Skin = 5;
        MeshData arm = HandBuilder.BuildHand();
        // The skin is measured in 64ths of the picture with y running upwards, so 1 - 16/64 is a
        // lower edge 16 pixels below the top.
        Assert.Equal(new Rect(29f / 64f, 1f - 16f / 64f, 1f / 64f, 3f / 64f), HandBuilder.GetFace(CubeFace.Front));
        Assert.Equal([255, 230, 255, 255, 230, 230], GreyOfEachFace(arm));

        var pose = new Quaternion(0.0800f, 0.2594f, -0.9302f, -0.2472f);
        Vector3 corner = Vector3.Transform(new Vector3(-0.25f, -1f, 0.25f), pose);
        // The pose is written with four decimals, so the turned corner matches only to within
        // 0.001.
        Assert.True(Vector3.Distance(corner, arm.Vertices[0]) < 0.001f);
        MeshData.Dispose(arm);
    }

    [Fact]
    public void An_item_has_a_wall_for_each_row_and_column_of_pixels()
    {
        MeshData mesh = ItemBuilder.BuildItem(ItemSet.Instance[BlockSet.STICK_ID]!, Vector3.Zero, Vector3.Zero);
        Assert.Equal(130 * 4, mesh.Vertices.Count);
        // One colour for each corner: 130 * 4 = 520.
        Assert.Equal(520, mesh.Colors.Count);
        Assert.Equal((new Vector3(-0.5f, -0.5f, -0.03125f), new Vector3(0.5f, 0.5f, 0.03125f)), Box(mesh, Vector3.Zero));
    }

    private static List<int> GreyOfEachFace(MeshData mesh) =>
        [.. Enumerable.Range(0, mesh.Colors.Count / 4).Select(face => (int)mesh.Colors[face * 4].R)];

    // The grey of the upward quad that covers a point of the cell.
    [Fact]
    public void A_cube_can_be_held_to_one_face()
    {
        Put(BlockSet.STONE_ID, Place);
        BlockData cell = _world.Map.GetBlockData(Place);
        var mesh = new MeshData();

        // Building at the scene's origin leaves the corners unmoved, so they can be compared
        // directly with the builder's own table.
        cell.Block!.Build(Vector3i.Zero, Place, _world.Map, mesh, onlyLight: false, cell, CubeFace.Top);

        Assert.Equal(CubicBlockBuilder.SimpleCubeVertices[(int)CubeFace.Top], mesh.Vertices);
        Assert.Equal(4, mesh.Colors.Count);
    }

    [Theory]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    public void A_ladder_is_drawn_where_its_box_is(byte data)
    {
        var cell = new BlockData(BlockSet.LADDER_ID, data, 1, 1);
        // Bounds takes half sizes, hence the division by 2. The offset must already be in scene
        // axes, since BoxOf measures the drawn mesh there.
        var box = new Bounds(cell.Block!.GetCenterOffset(cell), cell.Block.GetSize(cell) / 2f);

        Assert.Equal((box.Min, box.Max), BoxOf(cell.Id, data));
    }

    /// <summary>
    /// Finds the first quad whose four corners all lie at the height of the point, within 0.001,
    /// and whose x and z ranges enclose it. The point is relative to the centre of the cell.
    /// Finding none throws, so a missing rail fails the test instead of giving a grey of 0.
    /// </summary>
    private static int GreyOfTop(MeshData mesh, Vector3 point)
    {
        for (int i = 0; i < mesh.Vertices.Count; i += 4)
        {
            Vector3[] corners = [.. mesh.Vertices.GetRange(i, 4).Select(corner => corner - new Vector3(-Place.X, Place.Y, Place.Z))];
            if (corners.All(corner => MathF.Abs(corner.Y - point.Y) < 0.001f)
                && corners.Min(corner => corner.X) <= point.X && corners.Max(corner => corner.X) >= point.X
                && corners.Min(corner => corner.Z) <= point.Z && corners.Max(corner => corner.Z) >= point.Z)
                return mesh.Colors[i].R;
        }
        throw new InvalidOperationException($"Nothing lies at {point}.");
    }

    /// <summary>
    /// Smallest and largest corner relative to the centre. Aggregate has no start value here, so a
    /// mesh without vertices throws.
    /// </summary>
    private static (Vector3 Min, Vector3 Max) Box(MeshData mesh, Vector3 center) => (
        mesh.Vertices.Aggregate(Vector3.Min) - center,
        mesh.Vertices.Aggregate(Vector3.Max) - center);

    private (Vector3 Min, Vector3 Max) BoxOf(byte id, byte data) =>
        Box(Build(id, data), new Vector3(-Place.X, Place.Y, Place.Z));

    /// <summary>
    /// Puts the block at Place, replacing what an earlier call left there, and keeps the
    /// neighbours. The result of the block's Build must equal isBuilt; null compares the result
    /// with itself and so accepts both.
    /// </summary>
    private MeshData Build(byte id, byte data = 0, bool? isBuilt = true, bool onlyLight = false)
    {
        Put(id, Place, data);
        BlockData cell = _world.Map.GetBlockData(Place);
        var mesh = new MeshData();
        bool result = cell.Block!.Build(Place.InvertXCoord(), Place, _world.Map, mesh, onlyLight, cell);
        Assert.Equal(isBuilt ?? result, result);
        return mesh;
    }

    /// <summary>
    /// A below of 0 means the same block as on the other sides, so it can't ask for air under
    /// something else.
    /// </summary>
    private void Surround(byte id, byte below = 0)
    {
        foreach (Vector3i direction in Vector3i.Directions)
            Put(direction == Vector3i.Down && below != 0 ? below : id, Place + direction);
    }

    private void Put(byte id, Vector3i position, byte data = 0) =>
        _world.Map.SetBlock(new BlockData(id, data, 15, 1), position);

    /// <summary>
    /// A block that fills the lowest quarter of its cell: centred at -0.375 and 0.25 high, it
    /// reaches from -0.5 to -0.25.
    /// </summary>
    private sealed class Plate() : Block(83, BlockMaterial.Rock)
    {
        public override Vector3 GetSize(BlockData blockData) => new(1f, 0.25f, 1f);

        public override Vector3 GetCenterOffset(BlockData blockData) => new(0f, -0.375f, 0f);
    }
}
