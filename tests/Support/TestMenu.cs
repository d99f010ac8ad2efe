/*
 * Loads the menu scene and gives derived tests the means to work it. The constructor builds the
 * game, stores a preference and then shows the menu, so a test begins with the scene already up.
 * Clicks and keys go in through Fingers and Input, and Game.Step runs the frames in which the menu
 * answers them. MakeWorld and WriteSettings put files into the game's folder, and Dispose ends the
 * game.
 */
using Tessaly.Foundation;
using Tessaly.Menus;
using Tessaly.Saves;
using Tessaly.Texts;
using Tessaly.UI;
using Xunit.Abstractions;

namespace Tessaly.Tests;

/// <summary>The menu scene without a window, worked by scripted fingers and keys.</summary>
[Collection(ApplicationCollection.Name)]
public abstract class TestMenu : IDisposable
{
    private protected TestMenu(ITestOutputHelper output)
    {
        Game = new TestGame(output);
        // Stored before the scene loads, so that the menu finds it from its first frame on.
        Preferences.SetInt("FirstTime", 0);
        ShowMenu();
    }

    private protected TestGame Game { get; }

    /// <summary>
    /// Looked up anew on each access, so it still fits after ShowMenu has loaded the scene again.
    /// </summary>
    private protected static MainMenu Menu => Scenes.FindOnly<MainMenu>();

    /// <summary>What the message window on top says.</summary>
    private protected static string? Message => (WindowStack.Top as MessageWnd)?.TextLabel.Text;

    public virtual void Dispose()
    {
        Game.Dispose();
        GC.SuppressFinalize(this);
    }

    private protected void ShowMenu()
    {
        Scenes.Load(MenuScene.Name);
        Game.Step(3);
    }

    private protected void WriteSettings(string text) => File.WriteAllText(Path.Combine(Game.Folder, "settings.txt"), text);

    /// <summary>Clicks the texts of keys, one after the other, at a player's pace.</summary>
    private protected void Click(params string[] keys)
    {
        foreach (string key in keys)
            ClickText(Language.Get(key));
    }

    private protected void ClickText(string text)
    {
        Vector2? point = OnScreen.FindTouchable(text);
        Assert.True(point != null, $"nothing to click says {text}");
        ClickAt(point.Value);
        Game.Step(25);
    }

    private protected void ClickAt(Vector2 point)
    {
        // The finger goes down and up in separate frames; without the step between them no frame
        // would run while it is down.
        Fingers.Press(Fingers.Main, point);
        Game.Step();
        Fingers.Lift(Fingers.Main);
        Game.Step();
    }

    private protected void Press(params Key[] keys)
    {
        foreach (Key key in keys)
        {
            Input.Press(key);
            Game.Step();
            Input.Release(key);
            Game.Step(8);
        }
    }

    /// <summary>Writes over the selected field, and presses Enter.</summary>
    private protected void Answer(string text)
    {
        OnScreen.Field!.Value = text;
        Press(Key.Enter);
    }

    /// <summary>A world's folder as far as the menus look into it.</summary>
    private protected string MakeWorld(string path, GameType mode, int minute = 0)
    {
        string folder = Path.Combine(Game.Folder, path);
        Directory.CreateDirectory(Path.Combine(folder, "region"));
        var level = new NbtFile();
        level.RootTag.Add(new NbtCompound("Data") { new NbtInt("GameType", (int)mode) });
        new NbtFileProcessor().SaveCompressedFile(Path.Combine(folder, "level.dat"), level);
        // Set after the save, which would otherwise leave the current time on the file. A minute
        // of 5 gives 13:05, so worlds made with different minutes have a known order by age.
        File.SetLastWriteTime(Path.Combine(folder, "level.dat"), new DateTime(2026, 3, 4, 13, 0, 0).AddMinutes(minute));
        return folder;
    }
}
