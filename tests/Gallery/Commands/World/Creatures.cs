/*
 * Shows creature models on titled stands and lets them act. Build sorts the arguments into kinds,
 * a clip and the word "far", and picks one of three layouts. ShowAll and ShowEach set the zoom
 * first, because AddStand uses it to turn interface places into world positions. All layouts end
 * in Show, which adds the model and an Exhibit that plays the act and turns it by key.
 */
using Engine.Widgets;
using Tessaly.Creatures;

namespace Gallery;

/// <summary>The creatures, named, playing their clips. The left and right keys turn them.</summary>
public sealed class Creatures : ScreenCommand
{
    private const float FarDistance = 15f;
    private static readonly Color Meadow = new(0.47f, 0.64f, 0.42f);

    public override string Description =>
        "all creatures playing a clip (Walk, Eat, Idle, Attack, ... or Hurt, Love, Shorn, Die); "
        + "with far, at 15 blocks; a kind's name shows its skins and clips";

    protected override void Build(IReadOnlyList<string> arguments)
    {
        // Names must match exactly. They keep the order of the arguments, and repeats are dropped.
        string[] kinds = [.. arguments.Intersect(CreatureModels.Kinds)];
        // The first word that is neither a kind nor "far" is the clip, and further ones are
        // ignored.
        string clip = arguments.Except([.. kinds, "far"]).FirstOrDefault() ?? "";
        Camera camera = new SceneObject("Camera").Add<Camera>();
        camera.ClearColor = Meadow;
        // Far takes precedence: kinds named beside it have no effect.
        if (arguments.Contains("far"))
        {
            ShowFar(camera, clip);
            return;
        }
        // The tilt must be set before any stand is added, since AddStand places stands relative to
        // the camera.
        camera.SceneObject.LocalEulerAngles = new Vector3(12f, 0f, 0f);
        if (kinds.Length == 0)
            ShowAll(camera, clip);
        else
            ShowEach(camera, [.. kinds.SelectMany(kind => clip == "" ? GetSkinsAndClips(kind) : [(kind, kind, 0, clip)])]);
    }

    private static void ShowFar(Camera camera, string clip)
    {
        camera.SceneObject.LocalPosition = new Vector3(0f, 1.8f, -FarDistance);
        for (int i = 0; i < CreatureModels.Kinds.Count; i++)
        {
            // The integer division puts the middle kind at x = 0. Ten kinds would reach from -8.5
            // to 6.8.
            var place = new Vector3((i - CreatureModels.Kinds.Count / 2) * 1.7f, 0f, 0f);
            Show(new SceneObject("Stand") { LocalPosition = place }, CreatureModels.Kinds[i], 0, clip);
        }
    }

    /// <summary>All at one scale, from the smallest.</summary>
    private static void ShowAll(Camera camera, string clip)
    {
        Zoom(camera, 125f);
        // Two rows by size, the larger creatures in the lower one. A lookup has no empty groups,
        // so the sum that divides below has at least one creature in it.
        ILookup<bool, string> rows = CreatureModels.Kinds.ToLookup(kind => GetSize(kind) > 1.45f);
        foreach (IGrouping<bool, string> row in rows)
        {
            // Each creature gets a share of the 1120 units in proportion to its width. Widths 1
            // and 3 give a gap of 280, and stands at -420 and 140.
            float x = -560f, gap = 1120f / row.Sum(GetWidth);
            foreach (string kind in row)
            {
                Show(AddStand(camera, kind, new Vector2(x + GetWidth(kind) * gap / 2f, row.Key ? -250f : 90f)), kind, 0, clip);
                x += GetWidth(kind) * gap;
            }
        }

        static float GetWidth(string kind) => Measure(kind).X + Measure(kind).Z;
    }

    private static void ShowEach(Camera camera, (string Title, string Kind, int Skin, string Clip)[] exhibits)
    {
        // Aims at about twice as many columns as rows, and rounds up so that all fit: 18 exhibits
        // give 3 rows and 6 columns.
        int rows = (int)MathF.Ceiling(MathF.Sqrt(exhibits.Length / 2f)), columns = (exhibits.Length + rows - 1) / rows;
        var cell = new Vector2(1120f / columns, Interface.Height / rows);
        // One scale for all, chosen so that the largest creature still fits its cell with a little
        // room to spare.
        Zoom(camera, MathF.Min(cell.X, cell.Y * 0.8f) * 0.95f / exhibits.Max(exhibit => GetSize(exhibit.Kind)));
        for (int i = 0; i < exhibits.Length; i++)
        {
            (string title, string kind, int skin, string clip) = exhibits[i];
            // Stands are centred across the cell and 78% of the way down it, which leaves room for
            // the title below.
            var place = new Vector2((i % columns + 0.5f) * cell.X - 560f, Interface.Height / 2f - (i / columns + 0.78f) * cell.Y);
            Show(AddStand(camera, title, place), kind, skin, clip);
        }
    }

    /// <summary>
    /// Skins come first and have no clip, so they stand still. Clips follow, all in the first skin.
    /// </summary>
    private static IEnumerable<(string Title, string Kind, int Skin, string Clip)> GetSkinsAndClips(string kind) =>
    [
        .. MaterialsLibrary.Of(kind).Select((skin, index) => (skin.Name, kind, index, "")),
        .. CreatureModels.GetShape(kind).Clips.Select(entry => (entry.Clip.Name, kind, 0, entry.Clip.Name)),
    ];

    /// <summary>
    /// Afterwards one block covers blockSize units of the interface.
    /// </summary>
    private static void Zoom(Camera camera, float blockSize) => camera.FlatHalfHeight = Interface.Height / 2f / blockSize;

    /// <summary>An object that is seen at a place of the interface, with a title beneath it.</summary>
    private static SceneObject AddStand(Camera camera, string title, Vector2 place)
    {
        Label label = new SceneObject("Name") { LocalPosition = new Vector3(place.X, place.Y - 26f, 0f) }.Add<Label>();
        label.FontSize = 16;
        label.SetSize(200, 18);
        label.Text = title;
        // Converts interface units to blocks at the current zoom: at 125 units a block, x = 250
        // becomes 2.
        Vector2 seenAt = place * camera.FlatHalfHeight / (Interface.Height / 2f);
        return new SceneObject(title) { LocalPosition = camera.SceneObject.ToWorld(new Vector3(seenAt, FarDistance)) };
    }

    private static void Show(SceneObject stand, string kind, int skin, string clip)
    {
        var root = new SceneObject(kind, stand) { LocalEulerAngles = new Vector3(0f, 218f, 0f) };
        ImportedModel model = CreatureModels.Add(root, kind);
        model.Skin = MaterialsLibrary.Of(kind)[skin];
        // They walk on the spot here, which would stop their legs.
        model.SceneObject.Get<Gait>()!.IsEnabled = false;
        string[] clips = [.. CreatureModels.GetShape(kind).Clips.Select(entry => entry.Clip.Name)];
        // A prefix selects the clips, so one word can match several. An empty word selects none,
        // as every name would start with it.
        root.Add(new Exhibit(model, clip, clip == "" ? [] : Array.FindAll(clips, name => name.StartsWith(clip, StringComparison.Ordinal))));
    }

    private static Vector3 Measure(string kind) => CreatureModels.GetMesh(kind).Bounds.Size;

    /// <summary>
    /// The larger of the height and 85% of the footprint's diagonal. A footprint of 3 by 4 counts
    /// as 4.25.
    /// </summary>
    private static float GetSize(string kind) => MathF.Max(Measure(kind).Y, new Vector2(Measure(kind).X, Measure(kind).Z).Length() * 0.85f);

    private sealed class Exhibit(ImportedModel model, string act, string[] clips) : Component
    {
        protected override void OnFirstFrame() => StartRoutine(Perform());

        /// <summary>
        /// Turns by 90 degrees a second whatever the frame rate, and both keys together cancel out.
        /// </summary>
        protected override void OnFrame() =>
            SceneObject.LocalRotation *= Rotations.FromEuler(
                0f, ((Input.IsDown(Key.Left) ? 90f : 0f) - (Input.IsDown(Key.Right) ? 90f : 0f)) * Time.Delta, 0f);

        /// <summary>
        /// The special acts run first and then fall through to the clips, except Hurt, whose loop
        /// does not end. With no matching clip the routine is over after the act.
        /// </summary>
        private IEnumerator<Wait?> Perform()
        {
            if (act == "Love")
                model.Hearts.Play();
            if (act == "Shorn" && model is SheepModel sheep)
                sheep.IsShaved = true;
            if (act == "Die")
            {
                // PlayDie's result is used as the waiting time, so the soul appears after it.
                yield return Wait.Seconds(model.PlayDie());
                SoulFx.ShowSoul(model);
            }
            while (act == "Hurt")
            {
                model.ShowBlood(0.7f);
                yield return Wait.Seconds(1.5f);
            }
            while (clips.Length > 0)
                yield return Wait.Seconds(model.Play(clips));
        }
    }
}
