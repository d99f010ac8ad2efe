/*
 * Plays random stories of building, saving and opening a world while disk steps fail, files are
 * held and dates change, and checks after each opening that the world is one that may be there.
 * Story keeps two things beside the real files: _world, what is built now, and _saves, the states
 * that an opening may show. Save widens or narrows that list, and Open compares against it. OnStep
 * hangs in Disk.BeforeStep and throws where a step is to fail. One Random made from the seed draws
 * the events.
 */
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.Saves;
using Tessaly.World;

namespace Tessaly.Tests.Saves;

/// <summary>
/// Worlds are played, saved and opened, and in between one mishap after the other befalls their files. TESSALY_STORIES says how many, some
/// hundred taking a minute, and TESSALY_SEED with which to begin.
/// </summary>
[Collection(ApplicationCollection.Name)]
public sealed class AnyOrderTests
{
    private const int Events = 40;

    [Fact]
    public void A_world_is_the_last_save_that_was_called_done_or_a_later_one_that_was_tried_as_a_whole()
    {
        int first = ReadSetting("TESSALY_SEED", 1);
        // By default the seeds 1 to 30 are played. A story that failed with seed 17 is played
        // alone with TESSALY_SEED=17 and TESSALY_STORIES=1.
        for (int seed = first; seed < first + ReadSetting("TESSALY_STORIES", 30); seed++)
        {
            using var story = new Story(seed);
            for (int i = 0; i < Events; i++)
                story.GoOn();
            // Whatever the last events did is checked too, even if none of them opened the world.
            story.Open();
        }
    }

    private static int ReadSetting(string name, int usual) =>
        int.TryParse(System.Environment.GetEnvironmentVariable(name), out int given) ? given : usual;

    private sealed class Story : IDisposable
    {
        /// <summary>
        /// These lie in the regions 0 and -1, so a save of both has to change two region files.
        /// </summary>
        private static readonly Vector2i[] Places = [new(0, 0), new(-1, 0)];

        private readonly TestSave _save = new();
        private readonly Random _random;
        private readonly List<string> _events = [];

        /// <summary>The files that other programs hold, and until which event.</summary>
        private readonly Dictionary<string, int> _held = [];

        private SinglePlayerChunkProvider _provider = NewProvider();

        /// <summary>What the player carries, and what stands in two regions.</summary>
        private (int Carried, int East, int West) _world;

        /// <summary>The last save that was called done, and those that were tried since.</summary>
        private List<(int Carried, int East, int West)> _saves = [];

        /// <summary>
        /// How many disk steps still succeed. With 2, two steps pass, and the third and all later
        /// ones fail until the number is set again; int.MaxValue stands for a disk that works.
        /// </summary>
        private int _stepsToFault = int.MaxValue;

        public Story(int seed)
        {
            _random = new Random(seed);
            _events.Add($"TESSALY_SEED={seed}");
            Disk.BeforeStep = OnStep;
            // A chance of 1 marks all three parts, so the first save holds (2, 2, 2): one event is
            // noted so far, and 1 % 60 + 1 is 2. Without this save an early Open would have
            // nothing to compare with.
            Build(chance: 1d);
            Save();
        }

        public void GoOn()
        {
            switch (_random.Next(8))
            {
                case 0 or 1:
                    Build(chance: 0.5);
                    break;
                case 2:
                    Save();
                    break;
                case 3:
                    Save();
                    Open();
                    break;
                case 4:
                    // The disk fails during this save only, and the same world is played on.
                    _stepsToFault = _random.Next(25);
                    Save();
                    _stepsToFault = int.MaxValue;
                    break;
                case 5:
                    // The power fails: nothing more reaches the disk.
                    _stepsToFault = _random.Next(25);
                    // The countdown is not set back here, so what the save leaves of it runs on
                    // into Open.
                    Save();
                    Open();
                    break;
                case 6:
                    string[] files = FindFiles();
                    string file = files[_random.Next(files.Length)];
                    // With 20 events noted and a draw of 5, the file is held while fewer than 25
                    // are noted.
                    _held[file] = _events.Count + _random.Next(2, 10);
                    _events.Add($"{file} is held until event {_held[file]}");
                    break;
                case 7:
                    ChangeDates(_random.Next(-1, 2));
                    break;
            }
        }

        public void Dispose()
        {
            // The hook is static and would otherwise strike the cleaning up and the tests that
            // follow.
            Disk.BeforeStep = null;
            _save.Dispose();
        }

        private static SinglePlayerChunkProvider NewProvider() => new(
            new MapGenerator(MapGenerator.GeneratorType.Flat, 5, isChanged: false, mobGenerator: null), FileProcessor.Instance);

        private string[] FindFiles() => Directory.GetFiles(_save.Folder, "*", SearchOption.AllDirectories);

        private void Build(double chance)
        {
            // From 1 to 60 and never 0, so a mark can't be taken for a block without data.
            int mark = _events.Count % 60 + 1;
            if (_random.NextDouble() < chance)
                _world.Carried = mark;
            if (_random.NextDouble() < chance)
                Mark(Places[0], _world.East = mark);
            if (_random.NextDouble() < chance)
                Mark(Places[1], _world.West = mark);
            _events.Add($"{_world} is built");
        }

        private void Mark(Vector2i place, int mark) =>
            _provider.GetChunk(place)!.SetBlock(new BlockData(BlockSet.GLASS_ID, (byte)mark, 1, 1), 1, 100, 1);

        private int Read(Vector2i place) => _provider.GetChunk(place)!.GetBlock(1, 100, 1).Data;

        private void Save()
        {
            _save.Game.Player.Inventory.MainInventory[0] = new ItemStack(BlockSet.STONE_ID, (byte)_world.Carried);
            TimeController.Instance!.Ticks++;
            // Added before the attempt, because a save that breaks off may still have reached the
            // disk as a whole. Only success drops the older states.
            _saves.Add(_world);
            try
            {
                FileProcessor.Instance.Save([.. _provider.LiveChunks.Where(static chunk => chunk.NeedsSaving)]);
                _saves = [_world];
                _events.Add($"{_world} is saved");
            }
            catch (IOException error)
            {
                _events.Add($"{_world} can't be saved: {error.Message}");
            }
        }

        public void Open()
        {
            // The power may fail again, and a file that is held keeps the world closed.
            if (_stepsToFault < 0)
                _stepsToFault = _random.Next(10);
            // Each refusal notes an event and mends the disk. Holds end by the number of events,
            // so the loop comes to an end even when a file is held.
            while (Record.Exception(_save.Restart) is { } refusal)
            {
                Assert.IsType<IOException>(refusal);
                _events.Add($"it can't be opened: {refusal.Message}");
                _stepsToFault = int.MaxValue;
            }
            _stepsToFault = int.MaxValue;
            _provider = NewProvider();
            _world = (_save.Level.MainInventory![0]!.StackSize, Read(Places[0]), Read(Places[1]));
            // The three parts are compared together. After (5, 5, 5) was saved and (9, 5, 12)
            // tried, both are allowed, but (9, 5, 5) is a mixture and fails.
            Assert.True(_saves.Contains(_world), $"{_world} is none of {string.Join(", ", _saves)}:\n{string.Join('\n', _events)}");
            _saves = [_world];
            _events.Add($"{_world} is opened");
        }

        /// <summary>The clock is set by an hour, or the world is copied.</summary>
        private void ChangeDates(int hours)
        {
            // With 0 each file gets a date of its own within the next 100 milliseconds, so their
            // order in time is lost; an hour shifts all alike and keeps it.
            foreach (string file in FindFiles())
                File.SetLastWriteTimeUtc(file, hours == 0
                    ? DateTime.UtcNow.AddMilliseconds(_random.Next(100))
                    : File.GetLastWriteTimeUtc(file).AddHours(hours));
            _events.Add(hours == 0 ? "it is copied" : "the clock is set");
        }

        private void OnStep(string step, string path)
        {
            string name = Path.GetFileName(path);
            // Where a file of this name belongs in the world. A rename is refused when the file it
            // would replace there is held, not only when its source is.
            string place = RegionFile.IsRegionName(name) ? Path.Combine(_save.Folder, "region", name) : Path.Combine(_save.Folder, name);
            bool isHeld = step != "sync" && (IsHeld(path) || (step == "rename" && IsHeld(place)));
            // The countdown goes down at held steps too, as it comes first in the condition.
            if (--_stepsToFault >= 0 && !isHeld)
                return;
            // A folder goes file by file.
            if (step == "delete" && Directory.Exists(path))
                foreach (string file in Directory.GetFiles(path).Where(file => !IsHeld(file) && _random.Next(2) == 0))
                    File.Delete(file);
            throw new IOException(isHeld ? $"{path} is held" : "the disk has failed");
        }

        /// <summary>
        /// Compared by beginning, so a folder counts as held while a file in it is.
        /// </summary>
        private bool IsHeld(string path) =>
            _held.Any(file => file.Value > _events.Count && file.Key.StartsWith(path, StringComparison.Ordinal) && File.Exists(file.Key));
    }
}
