/*
 * Builds a furnished camp on generated land and keeps flames and crumbs going in it. Build sets up
 * the map, camera, sky and particle objects, and leaves the world itself to Start, which a Stage
 * receives as a callback. Start generates the land, lets Site level and furnish a square, and only
 * then shows the result. Life works beside it on the same map and repeats its effects in a
 * routine.
 */
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.Meshing;
using Tessaly.World;
using Environment = Tessaly.World.Environment;
using GameMap = Tessaly.World.Map;

namespace Gallery;

/// <summary>A small camp that a player could have built: glass, water, torches, doors, fences and a field.</summary>
public sealed class Camp : ScreenCommand
{
    private const int Seed = 5;
    private const int Radius = 4;

    public override string Description => "[TIME]: a hut with glass and water, lit by torches";

    protected override void Build(IReadOnlyList<string> arguments)
    {
        // Without an argument it is 21:00, when the torches have something to light. Text that is
        // no time makes Parse throw.
        TimeOnly time = arguments.Count > 0 ? TimeOnly.Parse(arguments[0]) : new TimeOnly(21, 0);
        var scene = new SceneObject("Camp");
        GameMap map = SeededWorld.AddTo(scene);
        Camera camera = new SceneObject("Player camera", scene).Add<Camera>();
        camera.Mask = Layers.Mask(Layers.World);
        Environment environment = SkyRig.Create(scene, camera, map);
        new SceneObject("Particles", scene).Add<ParticleGenerator>();
        BlockCrushParticles crumbs = BlockCrushParticles.Create(scene);
        scene.Add(new Stage(() => Start(map, environment, camera.SceneObject, time)));
        scene.Add(new Life(map, crumbs));
    }

    private static void Start(GameMap map, Environment environment, SceneObject camera, TimeOnly time)
    {
        SeededWorld.Generate(map, Seed, Vector2i.Zero, Radius);
        // Must be read after Generate and before Site builds, since the hut will cover this
        // column. The height becomes level 0 of the site and the base for the camera.
        int ground = map.GetChunk(Vector2i.Zero).GetHeight(8, 8);
        new Site(map, new Vector3i(0, ground, 0)).Furnish();
        // Comes after the furnishing, so that what is shown includes the camp.
        SeededWorld.Show(map, environment, time);
        camera.Position = new Vector3(-9f, ground + 3.6f, -4f);
        camera.Rotation = Rotations.FromEuler(13f, 10f, 0f);
    }

    /// <summary>Flames rise, and somebody hacks at the hut all the time.</summary>
    private sealed class Life(GameMap map, BlockCrushParticles crumbs) : Component
    {
        protected override void OnFirstFrame() => StartRoutine(Run());

        private IEnumerator<Wait?> Run()
        {
            while (true)
            {
                yield return Wait.Seconds(0.4);
                // Column (6, 0) holds only what Level leaves there, whereas (8, 8), which Start
                // measured, now lies under the hut's wall and roof.
                int ground = map.GetChunk(Vector2i.Zero).GetHeight(6, 0);
                // Scene x is the map's x negated: the torch that Furnish puts at (11, 1, 2) burns
                // at x -11, and its flame sits 0.38 above the cell's own height. Whoever moves a
                // torch or the furnace in Furnish must move its particles here too.
                ParticleGenerator.Instance!.GenerateParticle(
                    EnumParticleType.TorchParticle, map, new Vector3(-11f, ground + 1.38f, 2f), 0f);
                ParticleGenerator.Instance!.GenerateParticle(EnumParticleType.TorchParticle, map, new Vector3(-4f, ground + 0.38f, 6f), 0f);
                ParticleGenerator.Instance!.GenerateParticle(
                    EnumParticleType.FurnaceParticle, map, new Vector3(-9f, ground - 0.16f, 3.55f), 180f);
                // This is a map position, so x keeps its sign here. The planks are passed in as
                // data, so the cell itself need not hold any.
                var broken = new Vector3i(6, ground, 6);
                crumbs.ShowCrashParticles(broken, new BlockData(BlockSet.WOODEN_PLANKS_ID, 0, 15, 1), 0.8f);
            }
        }
    }

    /// <summary>A levelled place of 16 × 16 cells, furnished in coordinates of its own.</summary>
    private sealed class Site(GameMap map, Vector3i corner)
    {
        public void Furnish()
        {
            // Levelling has to come first, because it clears levels 0 to 6 and would take away all
            // that stands there.
            Level();
            BuildHut();
            // The pond replaces the grass at level -1, with sand under it at -2, so its surface
            // lies within the ground instead of on top.
            Fill(1, -1, 1, 3, -1, 5, BlockSet.STILL_WATER_ID);
            Fill(1, -2, 1, 3, -2, 5, BlockSet.SAND_ID);
            // The fences form an L along z = 2 and x = 11, and the field fills the 4 × 4 cells
            // inside it.
            for (int x = 11; x < 16; x++)
                Put(x, 0, 2, BlockSet.FenceId);
            for (int z = 3; z < 7; z++)
                Put(11, 0, z, BlockSet.FenceId);
            Fill(12, -1, 3, 15, -1, 6, BlockSet.FARMLAND_ID, 7);
            // The plants stand at level 0 on the farmland just laid. Rows 3 and 4 get crops, rows
            // 5 and 6 carrots.
            for (int z = 3; z < 7; z++)
                for (int x = 12; x < 16; x++)
                    Put(x, 0, z, z < 5 ? BlockSet.CROPS_BLOCK_ID : BlockSet.CARROT_BLOCK_ID, 7);
            // Level 1 is right: this torch stands on the corner post of the fence.
            Put(11, 1, 2, BlockSet.TORCH_ID, 5);
            Put(4, 0, 6, BlockSet.TORCH_ID, 5);
            Put(9, 0, 4, BlockSet.FURNACE_ACTIVE_ID, 4);
            Put(10, 0, 4, BlockSet.WORK_BENCH_ID);
            Put(8, 0, 4, BlockSet.CHEST_ID, 4);
            Put(0, 0, 3, BlockSet.PumpkinLantern, 4);
        }

        private void Level()
        {
            for (int x = 0; x < 16; x++)
                for (int z = 0; z < 16; z++)
                {
                    for (int y = 6; y >= 0; y--)
                        map.RemoveBlock(corner + new Vector3i(x, y, z));
                    // Grass goes one below the cleared cells, so level 0 is the first free one all
                    // over the site.
                    Put(x, -1, z, BlockSet.DIRT_WITH_GRASS_ID);
                }
        }

        private void BuildHut()
        {
            for (int y = 0; y < 4; y++)
            {
                // Planks at the bottom and top with two layers of glass between. The rear wall at
                // z = 13 is cobble at all heights.
                byte wall = y is 1 or 2 ? BlockSet.GLASS_ID : BlockSet.WOODEN_PLANKS_ID;
                Fill(4, y, 8, 10, y, 8, wall);
                Fill(4, y, 13, 10, y, 13, BlockSet.COBBLE_ID);
                Fill(4, y, 9, 4, y, 12, wall);
                Fill(10, y, 9, 10, y, 12, wall);
                // The corner posts come after the walls, whose corner cells they overwrite.
                foreach ((int x, int z) in ((int, int)[])[(4, 8), (10, 8), (4, 13), (10, 13)])
                    Put(x, y, z, BlockSet.WOOD_ID);
            }
            Fill(4, 4, 8, 10, 4, 13, BlockSet.SLAB_ID, 2);
            // The door needs the finished wall, as it replaces the planks at level 0 and the glass
            // at level 1. Planks then replace the glass above it.
            Put(7, 0, 8, BlockSet.CLOSED_WOOD_DOOR_ID, 2);
            Put(7, 1, 8, BlockSet.CLOSED_WOOD_DOOR_ID, 10);
            Put(7, 2, 8, BlockSet.WOODEN_PLANKS_ID);
            Put(5, 0, 11, BlockSet.BED_ID, 2);
            Put(5, 0, 12, BlockSet.BED_ID, 10);
            Put(8, 2, 12, BlockSet.TORCH_ID, 4);
        }

        /// <summary>
        /// Both ends are included, so 1 to 3 by 1 to 5 on one level sets 15 cells. The lower bound
        /// must come first, or nothing is set.
        /// </summary>
        private void Fill(int x1, int y1, int z1, int x2, int y2, int z2, byte id, byte data = 0)
        {
            for (int x = x1; x <= x2; x++)
                for (int y = y1; y <= y2; y++)
                    for (int z = z1; z <= z2; z++)
                        Put(x, y, z, id, data);
        }

        /// <summary>
        /// All building goes through here, which turns the site's coordinates into map coordinates
        /// by adding the corner.
        /// </summary>
        private void Put(int x, int y, int z, byte id, byte data = 0) =>
            map.SetBlockAndRecompute(new BlockData(id, data, 1, 1), corner + new Vector3i(x, y, z), invokeEvent: false);
    }
}
