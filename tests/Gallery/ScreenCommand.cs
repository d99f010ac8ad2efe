using Engine.Desktop;
using Engine.Widgets;
using Tessaly.Settings;
using Tessaly.UI;

namespace Gallery;

/// <summary>A command that shows something in a window. With --shot FILE.png it saves a picture after some frames and leaves.</summary>
public abstract class ScreenCommand : Command
{
    public sealed override int Run(StartOptions options) => Launcher.Run($"Gallery: {Name}", options, () =>
    {
        OptionsStorage.Init();
        Scenes.Register(Name, () => Build(options.Rest));
        Scenes.Load(Name);
    });

    /// <summary>Makes the scene: its objects, with a camera where it shows more than widgets.</summary>
    protected abstract void Build(IReadOnlyList<string> arguments);

    /// <summary>The root of an interface, on a plain ground.</summary>
    protected static SceneObject AddInterface()
    {
        var ui = new SceneObject("UI");
        Sprite back = Look.Sprite(ui, "Back", "white", 0f, 0f, 10, 10, -1000);
        back.Color = new Color(0.36f, 0.55f, 0.68f);
        back.SceneObject.Add<ScreenCover>();
        return ui;
    }
}
