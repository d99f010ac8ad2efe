/*
 * Plays the .wav files of the sounds folder in ordinal order of their paths, then quits the
 * application. Build only places a Player, whose routine starts on creation and handles one file
 * at a time.
 */
using Tessaly.Settings;

namespace Gallery;

/// <summary>Plays the sounds of the game, one after the other.</summary>
public sealed class Sounds : ScreenCommand
{
    public override string Description => "[NAME ...]: plays the game's sounds, or those whose names begin so";

    protected override void Build(IReadOnlyList<string> arguments) => new SceneObject("Player").Add(new Player(arguments));

    private sealed class Player(IReadOnlyList<string> names) : Component
    {
        protected override void OnCreated() => StartRoutine(Play(SceneObject.Add<AudioSource>()));

        private IEnumerator<Wait?> Play(AudioSource source)
        {
            source.Volume = OptionsStorage.SoundVolume;
            foreach (string file in Directory.GetFiles(Application.ContentPath("sounds"), "*.wav").Order(StringComparer.Ordinal))
            {
                string name = Path.GetFileName(file);
                // Without names every file plays. Otherwise one matching prefix is enough: "do"
                // would let "door.wav" through.
                if (names.Count > 0 && !names.Any(name.StartsWith))
                    continue;
                source.Clip = AudioClip.Load($"sounds/{name}");
                source.Play();
                Console.WriteLine($"{name}: {source.Clip.Length:0.00} s");
                // The source is shared by all the clips, so the next one is loaded only after this
                // one has ended.
                yield return Wait.Until(() => !source.IsPlaying);
                yield return Wait.RealSeconds(0.2);
            }
            Application.Quit();
        }
    }
}
