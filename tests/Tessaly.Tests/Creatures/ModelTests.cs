/*
 * Builds creature models by kind and checks their clips, skins, voices and movement without a
 * camera. Make adds a model to a new scene object; the tests then play clips, advance time with
 * Application.Step or Pass, and read joints, skins or the vertices that Bake returns. The
 * TestApplication must exist before a model is made, which is why it is a field that lives as long
 * as the case. Kinds feeds the theories that have to hold for each kind in CreatureModels.
 */
using Engine.Models;
using Tessaly.Creatures;
using Tessaly.Sounds;
using Tessaly.World;

namespace Tessaly.Tests.Creatures;

[Collection(ApplicationCollection.Name)]
public sealed class ModelTests : IDisposable
{
    private const string Eat = "EatBegin EatDo EatEnd";
    private const string Idle = "IdleBegin IdleDo IdleEnd";
    private const double Frame = 1d / 60d;
    private readonly TestApplication _application = new();

    /// <summary>
    /// Static, because MemberData reads it without an instance of the class, before a
    /// TestApplication is made.
    /// </summary>
    public static TheoryData<string> Kinds => [.. CreatureModels.Kinds];

    public void Dispose() => _application.Dispose();

    /// <summary>
    /// Kinds and clips are lists separated by spaces. Walk and Jump are needed by every kind and
    /// are therefore not listed, which leaves the Piglet with an empty list.
    /// </summary>
    [Theory]
    [InlineData("Pig Cat Dog", Idle, 3)]
    [InlineData("Piglet", "", 3)]
    [InlineData("Sheep Horse Foal", $"Idle {Eat}", 3)]
    [InlineData("Lamb", Eat, 3)]
    [InlineData("Cow Calf", $"Idle1 Idle2 {Eat}", 3)]
    [InlineData("Chicken Chick", "Fly", 3)]
    [InlineData("Turkey", "Idle FlyBegin Fly FlyEnd", 3)]
    [InlineData("Wolf", "Idle Idle2 Idle3Begin Idle3Do Idle3End Attack", 1)]
    [InlineData("Spider", "Attack", 1)]
    [InlineData("Zombie", $"{Idle} Attack", 1)]
    [InlineData("PumpkinHead", "Idle1 Idle2 Idle3 AttackBegin AttackMiddle AttackEnd", 1)]
    public void Each_kind_has_the_clips_skins_and_sounds_that_it_needs(string kinds, string clips, int leastSkins)
    {
        foreach (string kind in kinds.Split(' '))
        {
            ImportedModel model = Make(kind);
            // Trim matters for an empty list: "Walk Jump " would otherwise split into a third,
            // empty clip name. A clip counts as present when Play returns more than zero.
            Assert.All($"Walk Jump {clips}".Trim().Split(' '), clip => Assert.True(model.Play(clip) > 0f, $"{kind} {clip}"));
            Assert.InRange(MaterialsLibrary.Of(kind).Length, leastSkins, 9);
            // A model that was edited needs its skins painted again.
            Assert.All(MaterialsLibrary.Of(kind), skin => Assert.Equal(CreatureModels.GetShape(kind).SkinHeight, skin.Texture!.Height));
            Voice voice = Voices.Of(kind);
            Assert.All([voice.Idle, voice.Hurt, voice.Death], Assert.NotEmpty);
            // Contains looks for a part of the text, so AttackBegin counts as well. A row without
            // any attack clip demands that the voice has no attack sounds either.
            Assert.Equal(clips.Contains("Attack"), voice.Attack.Length > 0);
        }
    }

    [Theory]
    [MemberData(nameof(Kinds))]
    public void From_afar_no_side_glows_that_is_not_painted_to(string kind)
    {
        const int level = SkinLayout.Mipmaps;
        foreach (Texture skin in MaterialsLibrary.Of(kind).Select(material => material.Texture!))
        {
            // The far picture is the last and smallest mipmap. A pixel finds its place there by
            // shifting both coordinates: with a level of 2, pixel 13 would fall on 13 >> 2 = 3.
            Color32[] near = skin.Pixels.ToArray(), far = skin.TakeMipmaps()[^1];
            // Shrinking blends neighbouring pixels, so a glowing patch could spill into an opaque
            // one beside it. Only patches that are opaque in every pixel up close are checked,
            // since the others are meant to shine.
            foreach (SkinPatch patch in CreatureModels.GetShape(kind).Boxes.SelectMany(box => box.Patches))
            {
                (int X, int Y)[] pixels =
                    [.. from x in Enumerable.Range(patch.X, patch.Width) from y in Enumerable.Range(patch.Y, patch.Height) select (x, y)];
                // The shader lets whatever is not quite opaque shine by itself.
                if (pixels.All(pixel => near[pixel.Y * skin.Width + pixel.X].A == 255))
                    Assert.DoesNotContain(pixels, pixel => far[(pixel.Y >> level) * (skin.Width >> level) + (pixel.X >> level)].A < 255);
            }
        }
    }

    [Theory]
    [MemberData(nameof(Kinds))]
    public void No_clip_sinks_into_the_ground_and_grazers_reach_it(string kind)
    {
        BoxModel shape = CreatureModels.GetShape(kind);
        ImportedModel model = Make(kind);
        // Switched off so that Play alone decides which clip is sampled, although the model stands
        // still.
        model.SceneObject.Get<Gait>()!.IsEnabled = false;
        Mesh rest = CreatureModels.GetMesh(kind);
        // The resting mesh tells by Bones which joint each vertex hangs on. This works for the
        // baked points too, because both lists have the same order.
        int head = shape.FindJoint("Head");
        var faults = new List<string>();
        foreach ((Clip clip, _) in shape.Clips.Where(entry => entry.Clip.Name != "Jump"))
        {
            model.Stop();
            model.Play(clip.Name);
            // Skips the first 0.15 seconds, then takes seven samples an eighth of the rest apart.
            // A clip of 0.95 seconds is looked at from 0.25 to 0.85 in steps of 0.1. A clip must
            // be longer than 0.15 seconds, or the steps would not go forward.
            Application.Step(0.15);
            float lowest = float.MaxValue, mouth = float.MaxValue;
            for (int i = 0; i < 7; i++)
            {
                Application.Step((clip.Length - 0.15) / 8);
                Vector3[] points = Bake(model).Vertices.ToArray();
                lowest = MathF.Min(lowest, points.Min(point => point.Y));
                mouth = MathF.Min(mouth, points.Where((_, index) => rest.Bones[index] == head).Min(point => point.Y));
            }
            // Feet may dip 0.06 into the ground. Only EatDo has to bring the mouth down to 0.12,
            // so kinds that don't graze pass without it. Faults are gathered, so that one run
            // names every bad clip.
            if (lowest < -0.06f || (clip.Name == "EatDo" && mouth > 0.12f))
                faults.Add($"{clip.Name}: lowest {lowest:F2}, mouth {mouth:F2}");
        }
        Assert.True(faults.Count == 0, string.Join("; ", faults));
    }

    [Theory]
    [InlineData(1f)]
    [InlineData(2.5f)]
    public void Legs_keep_step_with_the_body_and_stop_with_it(float speed)
    {
        ImportedModel cow = Make("Cow");
        SceneObject leg = cow.SceneObject.Find("RenderersContainer/Body/LegFrontRight")!;
        cow.Play("Walk");
        int rounds = 0;
        // The way is the same at both speeds, only the number of frames differs: about 900 at
        // speed 1 and 360 at 2.5. The count of rounds must therefore not depend on the speed.
        for (float way = 0f; way < 15f; way += speed * (float)Frame)
        {
            float before = leg.LocalRotation.X;
            cow.SceneObject.Parent!.LocalPosition = new Vector3(0f, 0f, way);
            Application.Step(Frame);
            // A round ends where the swing passes from positive to zero or below, which happens
            // once in a full swing.
            rounds += before > 0f && leg.LocalRotation.X <= 0f ? 1 : 0;
        }
        // One round covers one stride. The tolerance of 1 is for a round that is cut off at the
        // start or the end.
        Assert.Equal(15f / (CreatureModels.GetShape("Cow").Stride * BoxModel.Unit), rounds, tolerance: 1f);

        // The parent is no longer moved, so the walk must end by itself and leave the leg exactly
        // at rest.
        Pass(1f);
        Assert.False(cow.IsPlaying("Walk"));
        Assert.Equal(Quaternion.Identity, leg.LocalRotation);
    }

    [Fact]
    public void A_blow_is_struck_although_the_walk_begins_in_the_same_tick()
    {
        ImportedModel zombie = Make("Zombie");
        zombie.Play(new AttackSimpleAnimation().GetAnimation());
        // Starting the walk must not replace the attack: both clips have to run side by side.
        zombie.Play("Walk");
        Pass(0.1f);
        Assert.True(zombie.IsPlaying("Attack") && zombie.IsPlaying("Walk"));
    }

    [Fact]
    public void A_head_turns_its_face_where_its_minus_x_points()
    {
        ImportedModel pig = Make("Pig");
        Assert.Equal(1f, Vector3.Dot(-pig.Head.Right, Vector3.UnitZ), 4);
        // The vertex furthest along Z at rest is the tip of the snout. Its index is kept, since
        // the same vertex is looked up again after the head has turned.
        int snout = Bake(pig).Vertices.ToArray().Index().MaxBy(point => point.Item.Z).Index;

        pig.Head.LocalEulerAngles = new Vector3(0f, 70f, 0f);

        // A dot product above 0.9 allows about 25 degrees between the snout and the direction of
        // the face.
        Assert.True(Vector3.Dot(Vector3.Normalize(Bake(pig).Vertices[snout] - pig.Head.Position), -pig.Head.Right) > 0.9f);
    }

    [Fact]
    public void A_sheep_that_is_shorn_before_it_gets_its_skin_is_thin_lit_and_of_that_skin()
    {
        var sheep = (SheepModel)Make("Sheep");
        int woolly = Bake(sheep).GetIndices(0).Length;
        // Light and shearing are set before the skin on purpose: a skin that comes later has to
        // take over both.
        sheep.SetLight(5);

        sheep.IsShaved = true;
        sheep.Skin = MaterialsLibrary.Sheep[2];

        Assert.Equal($"{MaterialsLibrary.Sheep[2].Name}Shaved", sheep.Skin.Name);
        Assert.Equal(LightComputer.LightLevelToColor(5), sheep.Skin.Color);
        // Shorn, the sheep draws fewer triangles. Growing the wool back must restore the full
        // count and the unshorn texture.
        Assert.True(Bake(sheep).GetIndices(0).Length < woolly);
        sheep.IsShaved = false;
        Assert.Same(MaterialsLibrary.Sheep[2].Texture, sheep.Skin.Texture);
        Assert.Equal(woolly, Bake(sheep).GetIndices(0).Length);
    }

    [Fact]
    public void A_hit_reddens_one_creature_and_fades_to_the_light_that_it_has_run_into()
    {
        // The second pig shows that the red colour stays with the one that was hit, although both
        // are of the same kind.
        ImportedModel hit = Make("Pig"), other = Make("Pig");
        Pass(0.1f);
        hit.SetLight(15);
        other.SetLight(15);

        hit.ShowBlood(0.1f);

        Assert.Equal(new Color(1f, 0.5f, 0.5f), hit.Skin.Color);
        Assert.Equal(Color.White, other.Skin.Color);
        // The light changes while the red fades. The fade must end at level 6 and not at the level
        // 15 that held when the blow fell.
        hit.SetLight(6);
        Pass(1.1f);
        Assert.Equal(LightComputer.LightLevelToColor(6), hit.Skin.Color);
    }

    [Fact]
    public void The_dead_fall_on_their_side_give_up_a_soul_and_fade()
    {
        ImportedModel cow = Make("Cow");
        // PlayDie returns the length of the fall. Afterwards the model's up axis lies along X, to
        // either side.
        Pass(cow.PlayDie() + 0.05f);
        Assert.Equal(1f, MathF.Abs(cow.SceneObject.Up.X), 3);

        Assert.Equal(5f, SoulFx.ShowSoul(cow));
        // Halfway through the 5 seconds the soul has risen by 1 and the body is still opaque. At
        // 5.1 seconds the soul is destroyed together with its mesh, and the body is invisible.
        Pass(2.5f);
        MeshRenderer soul = Drawable.All.OfType<MeshRenderer>().First();
        Assert.Equal(cow.SceneObject.Position.Y + 1f, soul.SceneObject.Position.Y, 0.05f);
        Assert.Equal(1f, cow.Skin.Color.A);

        Pass(2.6f);
        Assert.True(soul.IsDestroyed && soul.Mesh!.IsDestroyed);
        Assert.Equal(0f, cow.Skin.Color.A, 0.01f);
    }

    [Fact]
    public void Grazing_takes_one_to_five_bites()
    {
        var eating = new EatAnimation();
        // The distinct sequences of 500 draws, ordered by length, must be exactly those with one
        // to five bites. Two bites read "EatBegin EatDo EatDo EatEnd".
        IEnumerable<string> seen = Enumerable.Range(0, 500).Select(_ => string.Join(' ', eating.GetAnimation())).Distinct();
        Assert.Equal(Enumerable.Range(1, 5).Select(bites => $"EatBegin {string.Concat(Enumerable.Repeat("EatDo ", bites))}EatEnd"),
            seen.OrderBy(text => text.Length));
    }

    /// <summary>A model that moves although no camera looks at it.</summary>
    private static ImportedModel Make(string kind)
    {
        ImportedModel model = CreatureModels.Add(new SceneObject(kind), kind);
        model.SceneObject.GetInChildren<ClipPlayer>()!.Shown = null;
        return model;
    }

    /// <summary>
    /// Single throws unless the model has exactly one entry.
    /// </summary>
    private static Mesh Bake(ImportedModel model) => model.Mesh.Single().Mesh;

    /// <summary>
    /// Runs whole frames until at least the given time has passed, so it may overshoot by up to a
    /// frame. Pass(0.1f) takes seven: after six, the sum is still just below the float 0.1, which
    /// is slightly more than a tenth.
    /// </summary>
    private static void Pass(float seconds)
    {
        for (double passed = 0d; passed < seconds; passed += Frame)
            Application.Step(Frame);
    }
}
