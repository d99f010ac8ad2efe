using Tessaly.Ads;
using Tessaly.Foundation;
using Tessaly.Gameplay;
using Tessaly.Menus;
using Tessaly.Saves;
using Tessaly.Settings;

namespace Bench;

/// <summary>The game with a caught mouse, in a data folder of its own and without the menus.</summary>
internal sealed class Worlds : IDisposable
{
    public Worlds(int lookRadius)
    {
        Application.Start(Folder);
        OptionsStorage.Init();
        OptionsStorage.ChunkletLookRadius = lookRadius;
        OptionsStorage.IsSplitControlMode = true;
        AdLayer.Start();
        Scenes.Register(GameScene.Name, GameScene.Build);
        Scenes.Register(MenuScene.Name, static () => { });
    }

    public string Folder { get; } = Directory.CreateTempSubdirectory("tessaly-bench-").FullName;

    /// <summary>The game scene plays this world when it is loaded next.</summary>
    public void Choose(string title, GameType gameType, MapType mapType)
    {
        Globals.GameType = gameType;
        Globals.MapType = mapType;
        Globals.IsMultiplayerMode = false;
        Globals.WorldName = title;
        Globals.SavedGame = new SavedGame(Path.Combine(Folder, title), title);
    }

    public void Dispose()
    {
        Application.Stop();
        Directory.Delete(Folder, recursive: true);
    }
}
