using Engine.Desktop;
using Tessaly.Settings;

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
}
